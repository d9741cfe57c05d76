#include "ui/PopTimeSelectView.h"

#include "platform/DatePicker.h"
#include "platform/Screen.h"
#include "ui/Card.h"
#include "ui/Panel.h"

namespace {

class PopTimeSelectView : public Card
{
public:
    PopTimeSelectView(const DateChoice &choice, std::function<void(const QDate &)> chosen)
        : Card(choice.title, Screen::main().points().width() - 20)
    {
        const auto picker = make<DatePicker>(QRectF(0, 0, width() - 20, 164),
                                             choice.date.isValid() ? choice.date : QDate::currentDate());
        picker->setLimits(choice.earliest, choice.latest);
        setButtons({"取消", "确定"}, [this, picker = picker.get(), chosen = std::move(chosen)](int index) {
            if (index == 1)
                chosen(picker->date());
            closePanel(*this);
        });
        setContent(picker);
    }
};

} // namespace

void chooseDate(const DateChoice &choice, std::function<void(const QDate &)> chosen)
{
    showPanel(make<PopTimeSelectView>(choice, std::move(chosen)));
}
