#include "ui/Business.h"

#include "platform/NavigationController.h"
#include "ui/BaseViewController.h"

const Business &businessOf(BusinessStyle style)
{
    static const Business businesses[] = {
        {"1001", "预选号牌", "1"},
        {"1002", "补换号牌", "1"},
        {"1004", "补换行驶证", "1"},
        {"1005", "补合格标志", "1"},
        {"1007", "检验预约", "1"},
        {"2016", "考试预约"},
        {"2015", "取消预约"},
        {"2021", "考试预约"},
        {"2001", "期满换证", "2"},
        {"2003", "遗失补证", "2"},
        {"2013", "损毁换证", "2"},
        {"2002", "超龄换证", "2"},
        {"2004", "延期换证", "2"},
        {"2012", "延期审验", "2"},
        {"2006", "延期提交身体证明", "2"},
        {"3001", "电子监控处理", {}, "电子监控处理业务规则"},
        {"3002", "罚款缴纳"},
        {"1011", "机动车变更联系方式", "1"},
        {"2011", "驾驶证变更联系方式", "2"},
        {"9020", "修改手机号"},
    };
    return businesses[int(style)];
}

void returnToBusinesses(NavigationController &navigation)
{
    const auto begins = [](const std::shared_ptr<ViewController> &screen) {
        const auto *found = dynamic_cast<const BaseViewController *>(screen.get());
        return found && found->beginsBusinesses();
    };
    const auto &stack = navigation.viewControllers();
    const auto found = std::ranges::find_if(stack, begins);
    navigation.popTo(found == stack.end() ? *stack.front() : **found);
}
