#pragma once

#include "platform/Button.h"
#include "platform/Timer.h"
#include "platform/WebView.h"
#include "ui/BaseViewController.h"
#include "ui/BusinessNotes.h"

/// What stands between choosing a business and its first screen. The style names the notice.
struct BusinessNotice
{
    BusinessStyle businessStyle = {};
    /// The office whose notice is read: that of the vehicle, of the licence, or of the first chosen fine.
    QString fzjg;
    /// Runs when the person has read and agreed. It may ask the server first, with the page's own messages, and then
    /// pushes the first screen of the business.
    std::function<void(BaseViewController &page)> agreed;
    /// In place of the title that goes with the style.
    QString title = {};
    /// In place of the function id that goes with the style: cancelling an out-of-town booking is a business of its
    /// own.
    QString gnid = {};
};

/// Shows the notice of a business. Agreeing is possible once there was time to read it.
class CljyXzViewController : public BaseViewController
{
public:
    explicit CljyXzViewController(BusinessNotice notice);

protected:
    void viewDidLoad() override;

private:
    void load();
    void show(const Reply<BusinessNotesModel> &reply);
    void showFailure(const QString &message);
    void countDown();

    BusinessNotice notice_;
    std::shared_ptr<WebView> page_;
    std::shared_ptr<Button> agree_;
    Timer countdown_;
    int secondsLeft_ = 0;
};
