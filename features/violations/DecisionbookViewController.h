#pragma once

#include "features/violations/IllegalRecords.h"
#include "ui/BaseViewController.h"

class ScrollView;

/// A penalty decision, laid out as the document that it is.
class DecisionbookViewController : public BaseViewController
{
public:
    DecisionbookViewController(const QString &ddh, const QString &jdsbh);

protected:
    void viewDidLoad() override;

private:
    void show(const IllegalJDSData &decision);
    void showCode(const QImage &code);
    /// Below what is on the page already.
    void append(const std::shared_ptr<View> &part, qreal gap);

    QString ddh_, jdsbh_;
    std::shared_ptr<ScrollView> page_;
};
