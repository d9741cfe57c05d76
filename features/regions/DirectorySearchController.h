#pragma once

#include "features/regions/HistoryView.h"
#include "features/regions/OfficeList.h"
#include "ui/BaseViewController.h"
#include "ui/SearchField.h"

/// Offices of an area by a word of their names. What was searched for before shows until the first search.
class DirectorySearchController : public BaseViewController
{
public:
    explicit DirectorySearchController(const QString &fzjg) : fzjg_(fzjg) {}

protected:
    void viewDidLoad() override;

private:
    void addSearchField();
    void searchMe();
    void loadData(const QString &keyWord);

    QString fzjg_;
    std::shared_ptr<SearchField> searchTf_;
    std::unique_ptr<OfficeList> offices_;
    std::shared_ptr<HistoryView> historyView_;
};
