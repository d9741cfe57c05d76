#include "features/home/home.h"

#include "features/home/HomepageViewController.h"
#include "features/home/HotMessageViewController.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"

std::shared_ptr<ViewController> makeHomepageViewController()
{
    return make<HomepageViewController>();
}

std::shared_ptr<ViewController> makeHotMessageViewController()
{
    return make<HotMessageViewController>();
}

bool knowsBindings()
{
    const bool known = SecurityAuth::shared().knowsBindings;
    if (!known)
        confirm("尚未获取到您的机动车和驾驶证信息，是否重新加载？",
                [] { NotificationCenter::shared().post("kReloadHomeDataAnimate"); });
    return known;
}

void reloadHomepage(ViewController &homepage)
{
    auto &page = static_cast<HomepageViewController &>(homepage);
    page.loadData();
    page.addBarButtonItems();
}
