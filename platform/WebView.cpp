#include "platform/WebView.h"

#include "platform/Label.h"
#include "platform/Qml.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QOpenGLContext>
#include <QQuickWindow>
#include <QTextDocumentFragment>

#ifdef Q_OS_UNIX
#include <unistd.h>
#endif

// Qt's own word for its browser, without which that would not load.
Q_GUI_EXPORT void qt_gl_set_global_share_context(QOpenGLContext *context);

namespace {

constexpr char source[] = R"(
import QtQuick
import QtWebEngine
WebEngineView {
    id: page
    property bool allowed
    property bool refused
    property bool scalesToFit
    property bool pending
    property var question
    signal asked(url address, bool innerFrame)
    signal questioned(string text, bool mayRefuse)
    signal started()
    signal finished()
    signal failed(string reason)

    // All other schemes come to onNavigationRequested too, which lets none through to the desktop.
    settings.unknownUrlSchemePolicy: WebEngineSettings.AllowAllUnknownUrlSchemes
    settings.showScrollBars: false
    settings.errorPageEnabled: false // the app has its own words

    // The ends of a marked text. Qt's own ones crash where nothing else has loaded them.
    touchHandleDelegate: Rectangle { radius: width / 2; color: "#2c66a8" }

    onNavigationRequested: request => {
        asked(request.url, !request.isMainFrame)
        if (request.isMainFrame)
            refused = !allowed
        if (!allowed)
            request.reject()
    }
    onLoadingChanged: info => {
        if (info.status === WebEngineView.LoadStartedStatus) {
            if (!refused) {
                pending = true
                started()
            }
        } else if (info.status === WebEngineView.LoadFailedStatus && !refused) {
            pending = false
            failed(info.errorString)
        } else if (pending) {
            // Also where the load was stopped or led to a refused address: what shows then stays.
            pending = false
            finished()
            fit()
        }
    }
    function fit() {
        if (scalesToFit)
            runJavaScript("document.documentElement.scrollWidth", wide => {
                if (wide > page.width)
                    page.zoomFactor = Math.max(0.25, page.width / wide)
            })
    }
    onJavaScriptDialogRequested: request => {
        request.accepted = true
        question = request
        if (request.type === JavaScriptDialogRequest.DialogTypePrompt)
            answer(false)
        else if (request.type === JavaScriptDialogRequest.DialogTypeBeforeUnload)
            answer(true)
        else
            questioned(request.message, request.type === JavaScriptDialogRequest.DialogTypeConfirm)
    }
    function answer(agreed) {
        if (agreed)
            question.dialogAccept()
        else
            question.dialogReject()
        question = null
    }
    // A phone has one window: what asks for another one opens in this, with all that was sent there. Scripts that ask for
    // an empty one get their own: writing into another crashes Qt's browser.
    onNewWindowRequested: request => {
        asked(request.requestedUrl, false)
        if (allowed && !String(request.requestedUrl).startsWith("about:"))
            request.openIn(page)
    }
    Component.onCompleted: userScripts.collection = [{
        name: "window",
        injectionPoint: WebEngineScript.DocumentCreation,
        worldId: WebEngineScript.MainWorld,
        runsOnSubFrames: true,
        sourceCode: `{
            const open = window.open
            window.open = (address, ...more) =>
                !address || /^about:/.test(address) ? window : open.call(window, address, ...more)
        }`
    }]
    onRenderProcessTerminated: failed("The page's process has ended")
    onContextMenuRequested: request => { request.accepted = true }
})";

/// What pages keep of the person who visits them. It is never written to the disk.
constexpr char visitorSource[] = R"(
import QtQuick
import QtWebEngine
Item {
    readonly property WebEngineProfile profile: WebEngineProfile { offTheRecord: true }
})";

std::shared_ptr<QmlItem> visitor;

std::shared_ptr<QmlItem> currentVisitor()
{
    if (!visitor) {
        visitor = std::make_shared<QmlItem>(visitorSource, nullptr);
        qAddPostRoutine([] { visitor.reset(); }); // the browser ends with the application
    }
    return visitor;
}

WebView::Site site;
std::function<void(const PageQuestion &)> askPerson = [](const PageQuestion &question) { question.answer(true); };

bool prepared = false;

/// Everything stands still while the first page brings the browser in: its screen arrives before that.
constexpr double arrivalSeconds = 0.4;
bool browserIsLoaded = false;

bool drawsInSoftware()
{
    return QQuickWindow::sceneGraphBackend() == "software";
}

/// The browser insists on a graphics context that it shares with the app. Where both draw in software an empty one
/// does: a real one would cost every start of the app more than all the rest.
bool shareGraphics()
{
    if (!prepared)
        return false;
    if (!QOpenGLContext::globalShareContext() && drawsInSoftware())
        qt_gl_set_global_share_context(new QOpenGLContext(QCoreApplication::instance()));
    return QOpenGLContext::globalShareContext();
}

/// What a page may lead to. Other schemes would start programs of the desktop, or read its files.
bool belongsToTheWeb(const QUrl &address)
{
    static const QStringList schemes{"http", "https", "about", "data", "blob"};
    return schemes.contains(address.scheme());
}

} // namespace

class WebView::Browser
{
public:
    virtual ~Browser() = default;
    virtual void load(const QUrl &address) = 0;
    virtual void loadHtml(const QString &html) = 0;
    virtual void stop() = 0;
    virtual void run(const QString &script) = 0;
    virtual QUrl address() const = 0;
    virtual QString text() const { return {}; }
    virtual void resize(const QSizeF &size, bool fits) = 0;
};

class WebView::Chromium : public Browser
{
public:
    /// Without prepare() the browser would end the whole app: then there is none.
    explicit Chromium(WebView &view) : view_(view), page_(shareGraphics() ? source : "", view.item())
    {
        browserIsLoaded = true;
        if (!page_.item()) {
            qWarning("No web pages here: %s", qPrintable(page_.error()));
            return;
        }
        visitor_ = currentVisitor();
        page_.set("profile", visitor_->get<QVariant>("profile"));
        // The browser ends before the screens do. A page that was still open then would crash the app.
        QObject::connect(qApp, &QCoreApplication::aboutToQuit, page_.item(), [this] { view_.browser_.reset(); });
        page_.on("asked(QUrl,bool)", [this](const QVariantList &values) {
            const QUrl address = values.front().toUrl();
            const bool isWeb = belongsToTheWeb(address), isInner = values.back().toBool();
            const bool isWanted = (isInner && isWeb) || view_.allows(address);
            page_.set("allowed", isWeb && isWanted);
        });
        page_.on("questioned(QString,bool)",
                 [this](const QVariantList &values) { ask(values.front().toString(), values.back().toBool()); });
        page_.on("started()", [this](const auto &) { view_.started(); });
        page_.on("finished()", [this](const auto &) { view_.finished(); });
        page_.on("failed(QString)", [this](const QVariantList &values) { view_.failed(values.front().toString()); });
    }

    void load(const QUrl &address) override
    {
        if (!page_.item())
            return failLater();
        page_.set("url", address);
    }

    void loadHtml(const QString &html) override
    {
        if (!page_.item())
            return failLater();
        QMetaObject::invokeMethod(page_.item(), "loadHtml", Q_ARG(QString, html));
    }

    void stop() override
    {
        if (page_.item())
            page_.call("stop");
    }

    void run(const QString &script) override
    {
        if (page_.item())
            QMetaObject::invokeMethod(page_.item(), "runJavaScript", Q_ARG(QString, script));
    }

    QUrl address() const override { return page_.item() ? page_.get<QUrl>("url") : QUrl(); }

    void resize(const QSizeF &size, bool fits) override
    {
        if (!page_.item())
            return;
        page_->setSize(size);
        page_.set("scalesToFit", fits);
    }

private:
    void ask(const QString &text, bool mayRefuse)
    {
        if (isPestering()) {
            refusal_ = Timer::once(1, [this] { answer(false); });
            return;
        }
        askPerson({.host = address().host(),
                   .text = text,
                   .mayRefuse = mayRefuse,
                   .answer = [this, alive = view_.weak_from_this()](bool agreed) {
                       if (!alive.expired())
                           answer(agreed);
                   }});
    }

    /// A page that asks again and again would let nobody out of it: then it gets a slow no, and the person some peace.
    bool isPestering()
    {
        constexpr int mostQuestions = 3;
        constexpr qint64 soon = 1000; // milliseconds
        questions_ = answered_.isValid() && answered_.elapsed() < soon ? questions_ + 1 : 1;
        return questions_ > mostQuestions;
    }

    void answer(bool agreed)
    {
        answered_.start();
        QMetaObject::invokeMethod(page_.item(), "answer", Q_ARG(QVariant, agreed));
    }

    void failLater()
    {
        afterThisEvent([weak = view_.weak_from_this(), reason = page_.error()] {
            if (const auto view = std::static_pointer_cast<WebView>(weak.lock()))
                view->failed(reason);
        });
    }

    WebView &view_;
    std::shared_ptr<QmlItem> visitor_; // outlives the page
    QmlItem page_;
    int questions_ = 0; // without a pause
    QElapsedTimer answered_;
    Timer refusal_;
};

class WebView::StandIn : public Browser
{
public:
    explicit StandIn(WebView &view) : view_(view), text_(view.add<Label>())
    {
        text_->setMaxLines(0);
        text_->setAlignsTop(true);
    }

    void load(const QUrl &address) override
    {
        if (!view_.allows(address) || !belongsToTheWeb(address))
            return;
        address_ = address;
        show([address] { return site(address); });
    }

    void loadHtml(const QString &html) override
    {
        address_ = QUrl("about:blank");
        show([html] { return std::optional(html); });
    }

    void stop() override { ++loads_; }
    void run(const QString &) override {}
    QUrl address() const override { return address_; }
    QString text() const override { return text_->text(); }
    void resize(const QSizeF &size, bool) override { text_->setFrame({QPointF(), size}); }

private:
    void show(const std::function<std::optional<QString>()> &answer)
    {
        view_.started();
        afterThisEvent([weak = view_.weak_from_this(), this, mine = ++loads_, answer] {
            const auto view = std::static_pointer_cast<WebView>(weak.lock());
            if (!view || mine != loads_)
                return;
            const auto html = answer();
            if (!html)
                return view->failed("No page there");
            text_->setText(QTextDocumentFragment::fromHtml(*html).toPlainText());
            view->finished();
        });
    }

    WebView &view_;
    std::shared_ptr<Label> text_;
    QUrl address_;
    int loads_ = 0;
};

WebView::WebView(const QRectF &frame) : View(frame)
{
    setBackgroundColor(Qt::white);
}

WebView::~WebView() = default;

void WebView::prepare()
{
    prepared = true;
    if (!drawsInSoftware())
        QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts);
#ifdef Q_OS_UNIX
    // The browser's sandbox can't be set up by root, and only then is it left out.
    if (geteuid() == 0)
        qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1");
#endif
}

void WebView::onQuestion(std::function<void(const PageQuestion &)> ask)
{
    askPerson = std::move(ask);
}

void WebView::forgetVisitor()
{
    visitor.reset();
}

void WebView::standIn(Site answers)
{
    site = std::move(answers);
}

WebView::Browser &WebView::browser()
{
    if (!browser_) {
        if (site)
            browser_ = std::make_unique<StandIn>(*this);
        else
            browser_ = std::make_unique<Chromium>(*this);
        browser_->resize(bounds().size(), scales_);
    }
    return *browser_;
}

void WebView::load(const QUrl &address)
{
    open([address](Browser &browser) { browser.load(address); });
}

void WebView::open(std::function<void(Browser &)> load)
{
    if (browser_ || site || browserIsLoaded)
        return load(browser());
    opening_ = Timer::once(arrivalSeconds, [this, load = std::move(load)] { load(browser()); });
}

void WebView::follow(const QUrl &link)
{
    browser().load(link);
}

void WebView::loadHtml(const QString &html)
{
    open([html](Browser &browser) { browser.loadHtml(html); });
}

void WebView::stop()
{
    opening_.stop();
    if (browser_)
        browser_->stop();
}

void WebView::runScript(const QString &script)
{
    browser().run(script);
}

void WebView::setScalesToFit(bool scales)
{
    scales_ = scales;
    setNeedsLayout();
}

QUrl WebView::address() const
{
    return browser_ ? browser_->address() : QUrl();
}

QString WebView::readableText() const
{
    return browser_ ? browser_->text() : QString();
}

void WebView::layoutSubviews()
{
    if (browser_)
        browser_->resize(bounds().size(), scales_);
}

bool WebView::allows(const QUrl &address) const
{
    const auto allows = allows_;
    return !allows || allows(address);
}

void WebView::started()
{
    if (const auto action = start_)
        action();
}

void WebView::finished()
{
    if (const auto action = finish_)
        action();
}

void WebView::failed(const QString &reason)
{
    if (const auto action = fail_)
        action(reason);
}
