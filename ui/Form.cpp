#include "ui/Form.h"

#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/DesignScale.h"

class Form::Rows : public TableSource
{
public:
    std::vector<FormSection> sections;

    int numberOfSections() override { return int(sections.size()); }
    int numberOfRows(int section) override { return int(sections[section].rows.size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override
    {
        return sections[path.section].rows[path.row];
    }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    QString headerTitle(int section) override { return sections[section].title; }
    qreal headerHeight(int section) override
    {
        constexpr qreal gap = 15;
        return sections[section].title.isEmpty() ? gap : automatic;
    }
    qreal footerHeight(int) override { return 0; }
};

Form::Form(const QRectF &frame) : TableView(frame, TableStyle::Grouped), rows_(std::make_unique<Rows>())
{
    setRowHeight(DesignScale::ofScreen().y(44));
    setSource(rows_.get());
}

Form::~Form() = default;

void Form::setSections(std::vector<FormSection> sections)
{
    rows_->sections = std::move(sections);
    reloadData();
}

std::shared_ptr<Button> Form::setSubmit(const QString &title, std::function<void()> action, const QString &hint)
{
    const auto footer = make<SubmitFooter>(width(), title, std::move(action), hint);
    setFooter(footer);
    return footer->button();
}

SubmitFooter::SubmitFooter(qreal width, const QString &title, std::function<void()> action, const QString &hint)
    : View({0, 0, width, 0})
{
    constexpr qreal side = 10, above = 15, icon = 15, gap = 5;
    qreal top = above;
    if (!hint.isEmpty()) {
        add<ImageView>(QRectF(above, top, icon, icon), Image::named("warning"))->setContentMode(ContentMode::AspectFit);
        const qreal left = above + icon + gap;
        const auto label = add<Label>(QRectF(left, top, width - left - above, 0), hint);
        label->setFont(systemFont(12));
        label->setTextColor(midBlackColor());
        label->setMaxLines(0);
        label->sizeToFit();
        top = label->bottom() + above;
    }
    button_ = blueButton({side, top, width - 2 * side, DesignScale::ofScreen().y(40)}, title, std::move(action));
    addSubview(button_);
    setHeight(button_->bottom() + above);
}

QString firstFault(std::initializer_list<std::pair<bool, QString>> faults)
{
    const auto first = std::ranges::find(faults, true, &std::pair<bool, QString>::first);
    return first == faults.end() ? QString() : first->second;
}
