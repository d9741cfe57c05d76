#pragma once

#include "ui/BaseViewController.h"
#include "ui/Form.h"

struct FactsPage
{
    QString title;
    std::vector<FormSection> sections;
    std::function<void(BaseViewController &page)> next = {}; // where "下一步" leads, if there is such a button
    std::size_t screensKept = 0; // how many the way back leaves open, from the root; 0: all below this one
};

/// Facts to read before or after a business.
class FactsController : public BaseViewController
{
public:
    explicit FactsController(FactsPage page);
    void back() override;

protected:
    void viewDidLoad() override;

private:
    const FactsPage page_;
};
