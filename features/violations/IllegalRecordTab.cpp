#include "features/violations/IllegalRecordTab.h"

#include "features/violations/IllegalDetailViewController.h"
#include "features/violations/IllegalManager.h"
#include "features/violations/ViolationLines.h"
#include "ui/Alert.h"

namespace {

class DWIllegalCell : public LinesRow
{
public:
    DWIllegalCell()
    {
        setSelectionStyle(SelectionStyle::None);
        camera_->setImage(Image::named("camera"));
        setAccessoryView(camera_);
    }

    void setIllegal(const IllegalRecordModel &record, bool selected)
    {
        setLines(violationLines(record));
        const char *mark = record.onlyAtCounter() ? "wfwarn" : selected ? "wfselect" : "unwfselect";
        imageView()->setImage(Image::named(mark));
    }
    void onCamera(std::function<void()> action) { camera_->onTap(std::move(action)); }

private:
    const std::shared_ptr<Button> camera_ = make<Button>(QRectF(0, 0, 40, 40));
};

auto isSameAs(const IllegalRecordModel &record)
{
    return [xh = record.xh](const IllegalRecordModel &other) { return other.xh == xh; };
}

} // namespace

IllegalRecordTab::IllegalRecordTab(BaseViewController &screen, const QRectF &frame, const IllegalCarModel &car,
                                   bool isLocal, std::function<void()> changed)
    : screen_(screen), car_(car), isLocal_(isLocal), changed_(std::move(changed)), table_(screen.add<TableView>(frame))
{
    constexpr int pageSize = 10;
    table_->setSeparatorInset(0);
    table_->setSource(this);
    records_.start(screen_, table_, "您好，您没有违法记录", [this](const auto &page) {
        auto show = page.answer([this, isFirst = page.number == 1](const IllegalRecordListModel &list) {
            if (isFirst)
                rule_ = {.score = integerValue(list.score), .oneAtATime = list.sfdtcl == u"0"};
            hasMore_ = list.surveils.size() == pageSize;
            return list.surveils;
        });
        IllegalManager::shared().getIllegalRecordsByCar(car_, page.number, pageSize, isLocal_,
                                                        screen_.whileOpen([this, show](const auto &reply) mutable {
                                                            show(reply);
                                                            if (reply.codeIndex == ResultCodeList::NoData)
                                                                hasMore_ = false;
                                                            keepSelectable();
                                                        }));
    });
}

std::shared_ptr<TableCell> IllegalRecordTab::cellForRow(const IndexPath &path)
{
    const auto cell = table_->dequeue<DWIllegalCell>("DWIllegalCell");
    const IllegalRecordModel &record = records_.rows()[path.row];
    cell->setIllegal(record, isSelected(record));
    cell->onCamera([this, record] { screen_.open(make<IllegalDetailViewController>(record, car_)); });
    return cell;
}

void IllegalRecordTab::didSelectRow(const IndexPath &path)
{
    const IllegalRecordModel record = records_.rows()[path.row];
    if (record.onlyAtCounter())
        offerOutlets(record);
    else
        toggle(record);
}

bool IllegalRecordTab::isSelected(const IllegalRecordModel &record) const
{
    return std::ranges::any_of(selected_, isSameAs(record));
}

void IllegalRecordTab::toggle(const IllegalRecordModel &record)
{
    if (selected_.removeIf(isSameAs(record)) > 0)
        return selectionChanged();
    if (const QString reason = refusal(record); !reason.isEmpty())
        return screen_.makeToast(reason);
    select(record);
    selectionChanged();
}

QString IllegalRecordTab::refusal(const IllegalRecordModel &record) const
{
    return isLocal_ ? rule_.refusal(selected_, record) : QString(); // what other regions allow, only they know
}

void IllegalRecordTab::select(const IllegalRecordModel &record)
{
    if (isLocal_ && rule_.oneAtATime)
        selected_.clear();
    selected_.append(record);
}

void IllegalRecordTab::offerOutlets(const IllegalRecordModel &record)
{
    showAlert({.text = "您好，该条违法需要去窗口处理。",
               .buttons = {"取消", "去交警大队处理"},
               .answer = screen_.whileOpen([this, office = record.fsjg](int button) {
                   if (button == 1)
                       openOutlets(screen_, Outlets::Handling, office);
               })});
}

/// What was handled elsewhere meanwhile is no longer listed, and its points may leave no room for the rest. What was
/// chosen on a later page stays until that has come.
void IllegalRecordTab::keepSelectable()
{
    const QList<IllegalRecordModel> &rows = records_.rows();
    for (const IllegalRecordModel &record : std::exchange(selected_, {})) {
        const auto row = std::ranges::find_if(rows, isSameAs(record));
        const bool isListed = row != rows.end();
        const IllegalRecordModel &now = isListed ? *row : record;
        if ((isListed || (hasMore_ && !rows.isEmpty())) && !now.onlyAtCounter() && refusal(now).isEmpty())
            select(now);
    }
    selectionChanged();
}

void IllegalRecordTab::reload()
{
    records_.setOutdated();
    clearSelection();
}

void IllegalRecordTab::clearSelection()
{
    selected_.clear();
    selectionChanged();
}

void IllegalRecordTab::selectionChanged()
{
    table_->reloadData();
    changed_();
}
