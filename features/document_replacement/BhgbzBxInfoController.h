#pragma once

#include "features/document_replacement/BhphBusinessModel.h"
#include "features/document_replacement/document_replacement.h"
#include "ui/BaseViewController.h"

class PhotoRow;
class ValueRow;

/// A sticker is given out only for a vehicle that is insured: from when to when, and the invoice.
class BhgbzBxInfoController : public BaseViewController
{
public:
    explicit BhgbzBxInfoController(const Replacement &replacement);

protected:
    void viewDidLoad() override;

private:
    void chooseStart();
    void nextStep();
    QString fault() const;

    const Replacement replacement_;
    std::shared_ptr<ValueRow> start_, end_;
    std::shared_ptr<PhotoRow> photo_;
};
