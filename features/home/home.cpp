#include "features/home/home.h"

#include "features/home/HomepageViewController.h"
#include "features/home/HotMessageViewController.h"
#include "features/home/PushLibrary.h"
#include "platform/NotificationCenter.h"

std::shared_ptr<ViewController> makeHomepageViewController()
{
    return make<HomepageViewController>();
}

std::shared_ptr<ViewController> makeHotMessageViewController()
{
    return make<HotMessageViewController>();
}

void loadSummary(Answer<Nothing> result)
{
    HomeManager::shared().home(true, std::move(result));
}

void renewSummary()
{
    HomeManager::shared().forgetSummary();
    NotificationCenter::shared().post("kReloadHomeData");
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
