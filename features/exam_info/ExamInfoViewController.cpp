#include "features/exam_info/ExamInfoViewController.h"

#include "features/exam_info/PlanListController.h"
#include "features/exam_info/PublicationListController.h"
#include "ui/Colors.h"

namespace {

struct Entry
{
    const char *icon, *title;
    std::shared_ptr<ViewController> (*screen)();
};

template<const Publication &publication>
std::shared_ptr<ViewController> list()
{
    return make<PublicationListController>(publication);
}

template<bool isYd>
std::shared_ptr<ViewController> plans()
{
    return make<PlanListController>(isYd);
}

constexpr Entry functionArray[] = {
    {"icon_name_user", "考试员信息", list<Publication::examiners>},
    {"drivingPlace", "考试场地信息", list<Publication::sites>},
    {"routeUser", "自学直考路线信息", list<Publication::routes>},
    {"examPlan", "考试计划公布", plans<false>},
    {"ydExamPlan", "异地考试计划公布", plans<true>},
};

} // namespace

void ExamInfoViewController::viewDidLoad()
{
    table_ = add<TableView>(view()->bounds());
    table_->setSeparatorInset(0);
    table_->setSource(this);
}

int ExamInfoViewController::numberOfRows(int)
{
    return int(std::size(functionArray));
}

std::shared_ptr<TableCell> ExamInfoViewController::cellForRow(const IndexPath &path)
{
    const Entry &entry = functionArray[path.row];
    const auto cell = table_->dequeue<TableCell>("entry");
    cell->imageView()->setImage(Image::named(entry.icon));
    cell->textLabel()->setText(entry.title);
    cell->textLabel()->setFont(systemFont(15));
    cell->textLabel()->setTextColor(darkBlackColor());
    cell->setAccessory(Accessory::Disclosure);
    return cell;
}

void ExamInfoViewController::didSelectRow(const IndexPath &path)
{
    open(functionArray[path.row].screen());
}
