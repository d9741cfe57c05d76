#include "features/regions/HistoryView.h"

#include "core/LocalKey.h"
#include "core/RememberMe.h"
#include "core/SecurityAuth.h"
#include "ui/Colors.h"

/// Each user finds his own words, guests those of all guests.
static QString key()
{
    return "com.qiro.searched." + keyedName(SecurityAuth::shared().username);
}

static void store(const QStringList &words)
{
    RememberMe::setObjectToRememberMeWithValue(words.join('\n'), key());
}

HistoryView::HistoryView(const QRectF &frame) : View(frame), historyTableView_(add<TableView>(bounds()))
{
    historyTableView_->setSeparatorColor(PwdGrayColor());
    historyTableView_->setSource(this);
}

QStringList HistoryView::records()
{
    return RememberMe::getObjectFromRememberMeByKey(key()).toString().split('\n', Qt::SkipEmptyParts);
}

void HistoryView::remember(const QString &keyWord)
{
    QStringList words = records();
    if (!words.contains(keyWord))
        store(words << keyWord);
}

std::shared_ptr<TableCell> HistoryView::cellForRow(const IndexPath &path)
{
    const bool isTitle = path.row == 0, clears = path.row > historyRecords_.size();
    const auto cell = historyTableView_->dequeue<TableCell>("Cell");
    cell->setSelectionStyle(isTitle ? SelectionStyle::None : SelectionStyle::Gray);
    const auto &label = cell->textLabel();
    label->setText(isTitle ? "历史记录" : clears ? "清空全部历史记录" : historyRecords_[path.row - 1]);
    label->setFont(systemFont(isTitle || clears ? 14 : 15));
    label->setTextColor(isTitle ? midBlackColor() : clears ? qiroBlueColor() : QColor(Qt::black));
    label->setAlignment(clears ? Qt::AlignHCenter : Qt::AlignLeft);
    return cell;
}

void HistoryView::didSelectRow(const IndexPath &path)
{
    if (path.row == 0)
        return;
    if (path.row <= historyRecords_.size())
        return select_(QString(historyRecords_[path.row - 1]));
    store({});
    historyRecords_ = records();
    historyTableView_->reloadData();
}
