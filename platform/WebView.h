#pragma once

#include "platform/Timer.h"
#include "platform/View.h"

#include <QUrl>

/// What a page wants to know or tell before it goes on: alert() and confirm().
struct PageQuestion
{
    QString host, text;
    bool mayRefuse = false;
    std::function<void(bool agreed)> answer;
};

/// A web page inside a screen. Certificates are always checked.
/// The browser is loaded with the first page. Where it can't be, every load fails and says so.
class WebView : public View
{
public:
    explicit WebView(const QRectF &frame = {});
    ~WebView() override;

    void load(const QUrl &address);
    void loadHtml(const QString &html);
    void stop();
    /// Runs in the page that shows now.
    void runScript(const QString &script);
    /// Makes a page that is wider than the view as wide as the view.
    void setScalesToFit(bool scales);
    /// Where the page is now, after redirects and taps on links.
    QUrl address() const;

    void onStart(std::function<void()> action) { start_ = std::move(action); }
    /// Also where a load was stopped or led to a refused address: what shows then stays. So each start has one end.
    void onFinish(std::function<void()> action) { finish_ = std::move(action); }
    void onFail(std::function<void(const QString &reason)> action) { fail_ = std::move(action); }
    /// Asked before every navigation, the first included; of those in an inner frame only before what would lead out of
    /// the web, such as a link back into the app. False refuses it, which is no failure.
    void onNavigate(std::function<bool(const QUrl &address)> allows) { allows_ = std::move(allows); }

    QString readableText() const override;

    /// Who puts the questions of all pages to a person. Without anybody each gets a yes.
    static void onQuestion(std::function<void(const PageQuestion &)> ask);

    /// Pages that open from now on don't know who was here before: he is signed in nowhere, and left no cookies.
    static void forgetVisitor();

    /// Call it before the application object is made.
    static void prepare();
    /// Takes the browser's place, in tests: gives the HTML at an address, or nothing where loading fails.
    /// Its pages show as plain text, and follow() taps a link.
    using Site = std::function<std::optional<QString>(const QUrl &address)>;
    static void standIn(Site site);
    void follow(const QUrl &link);

protected:
    void layoutSubviews() override;
    bool hostsNativeItem() const override { return true; }
    bool wantsFingers() const override { return true; }
    bool isControl() const override { return true; }

private:
    class Browser;
    class Chromium;
    class StandIn;

    Browser &browser();
    void open(std::function<void(Browser &)> load);
    bool allows(const QUrl &address) const;
    void started();
    void finished();
    void failed(const QString &reason);

    std::unique_ptr<Browser> browser_;
    Timer opening_;
    bool scales_ = false;
    std::function<void()> start_, finish_;
    std::function<void(const QString &)> fail_;
    std::function<bool(const QUrl &)> allows_;
};
