#include "ui/ChoiceListController.h"

#include "platform/NavigationController.h"
#include "ui/Colors.h"

ChoiceListController::ChoiceListController(ChoiceList list) : list_(std::move(list))
{
    setTitle(list_.title);
}

void ChoiceListController::viewDidLoad()
{
    table_ = add<TableView>(view()->bounds());
    table_->setSource(this);
}

std::shared_ptr<TableCell> ChoiceListController::cellForRow(const IndexPath &path)
{
    const QString &text = list_.texts[path.row];
    const auto cell = table_->dequeue<TableCell>("choice");
    cell->textLabel()->setText(text);
    cell->textLabel()->setFont(systemFont(15));
    cell->textLabel()->setMaxLines(0);
    cell->textLabel()->setTextColor(text == list_.current ? orangeColor() : darkBlackColor());
    return cell;
}

void ChoiceListController::didSelectRow(const IndexPath &path)
{
    list_.current = list_.texts[path.row]; // for who comes back from a narrower choice
    table_->reloadData();
    list_.chosen(path.row);
    if (auto *navigation = navigationController(); navigation && &navigation->top() == this)
        back();
}
