#include "features/home/home.h"

#include "features/home/HomepageViewController.h"
#include "features/home/HotMessageViewController.h"
#include "features/home/PushLibrary.h"

std::shared_ptr<ViewController> makeHomepageViewController()
{
    return make<HomepageViewController>();
}

std::shared_ptr<ViewController> makeHotMessageViewController()
{
    return make<HotMessageViewController>();
}

void receiveMessages()
{
    PushLibrary::configPushSetting();
}

void reloadHomepage(ViewController &homepage)
{
    auto &page = static_cast<HomepageViewController &>(homepage);
    page.loadData();
    page.addBarButtonItems();
}
