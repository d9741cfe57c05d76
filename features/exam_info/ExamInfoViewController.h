#pragma once

#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// What there is to know about driving tests, for guests too.
class ExamInfoViewController : public BaseViewController, private TableSource
{
public:
    ExamInfoViewController() { setTitle("考试信息公布"); }

protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override;
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    std::shared_ptr<TableView> table_;
};
