#pragma once

#include "features/exam_booking/ExamModel.h"
#include "ui/BaseViewController.h"

class Form;
class ValueRow;

/// Which subject, and where: at one site, or at any of an area.
class ATOneViewController : public BaseViewController
{
public:
    explicit ATOneViewController(ExamModel booking);

protected:
    void viewDidLoad() override;

private:
    void chooseSubject(int index);
    void choosePlace();
    void show();
    void next();

    ExamModel applyTestM_;
    std::shared_ptr<Form> form_;
    std::shared_ptr<ValueRow> subject_, mode_, place_, dates_;
};
