#pragma once

#include "platform/Button.h"
#include "platform/TableView.h"

struct FormSection
{
    std::vector<std::shared_ptr<TableCell>> rows;
    /// Stands above the rows; without one there is a gap.
    QString title = {};
};

/// A table that is given its rows instead of being asked for them, and finds their heights. The screen keeps those that
/// it reads from, and gives rows that react their onTap():
///
///     number_ = make<FieldRow>("证件号码", "请输入证件号码", FieldKind::IdentityNumber);
///     form_ = add<Form>(view()->bounds());
///     form_->setSections({{.rows = {number_, code_}}});
///     form_->setSubmit("下一步", [this] { nextStep(); });
class Form : public TableView
{
public:
    explicit Form(const QRectF &frame);
    ~Form() override;

    /// Call it again when rows come or go: those that stay keep what was typed, and the keyboard.
    void setSections(std::vector<FormSection> sections);
    /// A button below the rows, under a hint if there is one.
    std::shared_ptr<Button> setSubmit(const QString &title, std::function<void()> action, const QString &hint = {});

private:
    class Rows;
    std::unique_ptr<Rows> rows_;
};

/// The same for other tables: `table->setFooter(make<SubmitFooter>(table->width(), "确定", action))`. Added to the
/// screen, below a table that is lower by its height, it stays in reach of a long list.
class SubmitFooter : public View
{
public:
    SubmitFooter(qreal width, const QString &title, std::function<void()> action, const QString &hint = {});
    const std::shared_ptr<Button> &button() const { return button_; }

private:
    std::shared_ptr<Button> button_;
};

/// What to toast in place of sending a form: the text of the first fault that it has, or nothing.
QString firstFault(std::initializer_list<std::pair<bool, QString>> faults);
