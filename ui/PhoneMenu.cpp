#include "ui/PhoneMenu.h"

#include "platform/ActionSheet.h"
#include "platform/OpenUrl.h"
#include "ui/Toast.h"

static void call(const QString &number)
{
    if (!openUrl("telprompt://" + number))
        makeToastOnKeyWindow("设备不支持拨打电话");
}

void callOneOf(const QStringList &numbers)
{
    if (numbers.size() == 1)
        call(numbers.front());
    else if (!numbers.isEmpty())
        ActionSheet::show({}, numbers, [numbers](int row) { call(numbers[row]); });
}
