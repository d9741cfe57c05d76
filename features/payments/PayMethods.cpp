#include "features/payments/PayMethods.h"

#include "ui/Colors.h"
#include "ui/Text.h"

namespace {

class PayMethodCell : public TableCell
{
public:
    PayMethodCell(const QString &name, const QString &icon)
    {
        setSelectionStyle(SelectionStyle::None);
        textLabel()->setText(filterValidStr(name));
        textLabel()->setFont(systemFont(15));
        textLabel()->setTextColor(darkBlackColor());
        imageView()->setUrl(filterValidStr(icon));
        setAccessoryView(mark_);
        setChosen(false);
    }

    void setChosen(bool chosen) { mark_->setImage(Image::named(chosen ? "choose_05" : "registe_normal")); }

private:
    const std::shared_ptr<ImageView> mark_ = make<ImageView>(QRectF(0, 0, 22, 22));
};

} // namespace

void PayMethodRows::add(const QString &name, const QString &icon)
{
    const auto row = make<PayMethodCell>(name, icon);
    row->onTap([this, index = int(rows_.size())] { choose(index); });
    rows_.push_back(row);
}

void PayMethodRows::choose(int index)
{
    chosen_ = index;
    for (int i = 0; const auto &row : rows_)
        static_cast<PayMethodCell &>(*row).setChosen(i++ == index);
}

std::vector<TextRun> amountRuns(Money amount)
{
    return {{.text = amount.number(), .color = qiroRedColor()}, {.text = "元"}};
}

std::vector<TextRun> amountRuns(const QString &yuan)
{
    return isValid(yuan) ? amountRuns(Money::fromYuan(yuan)) : std::vector<TextRun>{{.text = "元"}};
}

std::vector<TextRun> amountRuns(const QString &caption, Money amount)
{
    auto runs = amountRuns(amount);
    runs.insert(runs.begin(), {.text = caption});
    return runs;
}
