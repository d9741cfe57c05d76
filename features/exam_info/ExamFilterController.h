#pragma once

#include "features/exam_info/ExamPlace.h"
#include "ui/BaseViewController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"

/// A filter in the side panel, and its row for the city. It edits a copy: only "确定" hands that to the list.
class ExamFilterController : public BaseViewController
{
protected:
    ExamFilterController();
    void viewDidLoad() override;

    virtual void cityChosen(const ExamPlace &place) = 0;
    virtual void confirm() = 0;

    std::shared_ptr<Form> form_;
    std::shared_ptr<ValueRow> city_;
};
