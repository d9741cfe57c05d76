// Lists that come from the server page by page.
#pragma once

#include "core/Reply.h"
#include "platform/ListView.h"
#include "ui/BaseViewController.h"

/// What they all do, whatever their rows are. Screens have a PagedList.
class Paging
{
public:
    Paging(const Paging &) = delete;
    Paging &operator=(const Paging &) = delete;

    /// Asks for the first page. It takes the place of all rows when it comes, and shows from its top; until then the
    /// list is out of date.
    void refresh();
    /// The rows may no longer be right, after a payment perhaps. They stay until as many pages have come, which are
    /// asked for as soon as the list is in sight. The list doesn't move.
    void setOutdated();
    /// Runs after each answer that counts. For a list that hasn't started: an answer may come at once.
    void onAnswer(Answer<Nothing> action) { answered_ = std::move(action); }
    /// For a list that comes into sight on its screen. Where a person comes back to the screen it happens by itself.
    void refreshIfOutdated();

protected:
    Paging() = default;
    virtual ~Paging() = default;

    void start(BaseViewController &screen, std::shared_ptr<ListView> list, const QString &empty,
               const QString &activity);
    virtual void request(int page, int question) = 0;
    BaseViewController &screen() const { return *screen_; }
    ListView &list() const { return *list_; }

    /// An answer is here. False when nobody waits for it any more: a later question has taken its place.
    bool accepts(int question);
    void failed(const QString &message, bool isEmpty);
    struct Arrival
    {
        int page;
        qsizetype rows, rowsSoFar;
        int total; // on all pages of the server; -1 where it doesn't tell
        bool isLast() const { return total >= 0 ? rowsSoFar >= total : rows == 0; }
    };
    /// Whether the pages under way replace all rows, instead of adding some.
    bool isReplacing() const { return replaced_ > 0; }
    /// Asks for the next page where several take the place of as many, and all have to be there first.
    bool awaitsMore(const Arrival &arrival);
    void succeeded(const Arrival &arrival);
    void emptied();

private:
    void askAnew();
    void ask(int page);

    BaseViewController *screen_ = nullptr;
    std::shared_ptr<ListView> list_;
    QString empty_, activity_;
    Answer<Nothing> answered_;
    int pages_ = 0;    // that have come
    int replaced_ = 0; // that are being asked for again
    int question_ = 0;
    bool isOutdated_ = true, isAwaited_ = false;
    bool isNew_ = true; // what is asked for isn't what shows
};

/// The rows of a list in pages: a member of the screen that shows them. A page counts once it has come; what fails is
/// toasted and changes nothing. An empty list then offers to load again.
///
///     fines_.start(*this, table_, "暂无罚款缴纳信息", [](const auto &page) {
///         FineManager::shared().fines(page.number, page.answer([](const FineList &list) { return list.fines; }));
///     });
template<class Record>
class PagedList : public Paging
{
    struct NotTold
    {
        int operator()(const auto &) const { return -1; }
    };

public:
    class Page
    {
    public:
        const int number; // from 1

        /// The answer to give to the request. Without arguments the server sends all rows at once. `rowsOf` takes the
        /// rows out of its data, `totalOf` the number of rows on all pages; where the server doesn't tell that, the
        /// list ends with an empty page.
        auto answer() const
        {
            const auto whole = [](const QList<Record> &rows) { return rows; };
            return answer(whole, [](const QList<Record> &rows) { return int(rows.size()); });
        }
        template<class RowsOf, class TotalOf = NotTold>
        auto answer(RowsOf rowsOf, TotalOf totalOf = {}) const
        {
            return list_.screen().whileOpen([=, *this](const auto &reply) {
                if (!list_.accepts(question_))
                    return;
                const bool nothing = list_.isReplacing() && reply.codeIndex == ResultCodeList::NoData;
                if (!reply.ok() && !nothing)
                    return list_.failed(reply.message, list_.rows_.isEmpty());
                list_.take(number, nothing ? QList<Record>() : rowsOf(reply.data), nothing ? 0 : totalOf(reply.data));
            });
        }

    private:
        friend class PagedList;
        Page(int page, int question, PagedList &list) : number(page), question_(question), list_(list) {}

        int question_;
        PagedList &list_;
    };
    using Request = std::function<void(const Page &page)>;

    /// Asks for the first page at once. `empty` is what the list says once the server has said that there is nothing.
    void start(BaseViewController &screen, std::shared_ptr<ListView> list, const QString &empty, Request request,
               const QString &activity = "加载中...")
    {
        request_ = std::move(request);
        Paging::start(screen, std::move(list), empty, activity);
    }
    /// Another question, from a filter perhaps: the rows that answered the last one go at once.
    void restart()
    {
        clear();
        refresh();
    }
    void clear()
    {
        rows_.clear();
        emptied();
    }

    /// What the user chose has been paid or handled, so that nothing stays ticked.
    void endChoice()
    {
        for (Record &row : rows_)
            row.isSelected = false;
        list().reloadData();
        setOutdated();
    }

    const QList<Record> &rows() const { return rows_; }
    /// For marks in the records. A reload of the list shows them.
    QList<Record> &rows() { return rows_; }

private:
    void request(int page, int question) override { request_(Page(page, question, *this)); }
    void take(int page, const QList<Record> &rows, int total)
    {
        const QList<Record> before = page == 1 ? QList<Record>() : isReplacing() ? arriving_ : rows_;
        arriving_ = before + rows;
        const Arrival arrival{page, rows.size(), arriving_.size(), total};
        if (awaitsMore(arrival))
            return;
        rows_ = std::exchange(arriving_, {});
        succeeded(arrival);
    }

    QList<Record> rows_, arriving_;
    Request request_;
};
