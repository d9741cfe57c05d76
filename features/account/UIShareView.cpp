#include "features/account/UIShareView.h"

#include "core/SecurityAuth.h"
#include "features/account/ShareApps.h"
#include "platform/Image.h"
#include "platform/Jpeg.h"
#include "platform/NotificationCenter.h"
#include "platform/OpenUrl.h"
#include "platform/Screen.h"
#include "ui/Alert.h"
#include "ui/BaseViewController.h"
#include "ui/Buttons.h"
#include "ui/Panel.h"
#include "ui/Toast.h"

#include <QGuiApplication>

namespace {

const QString shareText = "我正在使用畅途58858，畅享130余项交管在线服务！";

struct Target
{
    const char *name, *icon;
    std::optional<ShareApp> app; // none: a text message
    ShareScene scene = ShareScene::Friend;

    bool isOffered() const { return !app || shareClients.isInstalled(*app); }
};

constexpr Target targets[] = {
    {"信息", "share_04", {}},
    {"新浪微博", "share_01", ShareApp::Weibo, ShareScene::Everybody},
    {"QQ好友", "share_05", ShareApp::QQ},
    {"QQ空间", "share_02", ShareApp::QQ, ShareScene::Everybody},
    {"朋友圈", "share_03", ShareApp::WeChat, ShareScene::Everybody},
    {"微信好友", "share_06", ShareApp::WeChat},
};

QString textWithLink()
{
    return shareText + ' ' + downloadPage();
}

ShareMessage messageFor(const Target &target)
{
    ShareMessage message{.app = *target.app, .scene = target.scene, .title = {}, .text = textWithLink(), .link = {}};
    if (target.app == ShareApp::Weibo)
        return message;
    message.title = QGuiApplication::applicationDisplayName();
    message.text = shareText;
    message.link = downloadPage();
    message.picture = jpegData(Image::named("AppIcon_share").pixels(), 1);
    if (target.app == ShareApp::WeChat)
        message.mediaTag = "WECHAT_TAG_JUMP_SHOWRANK";
    // Its public page shows only a title.
    if (target.app == ShareApp::WeChat && target.scene == ShareScene::Everybody)
        message.title = std::exchange(message.text, {});
    return message;
}

/// Why QQ didn't take a message. The other apps tell the user themselves.
QString failureOf(int result)
{
    static const QMap<int, QString> texts{
        {1, "未安装手Q"},
        {2, "API接口不支持"},
        {3, "发送参数错误"},
        {4, "发送参数错误"},
        {5, "发送参数错误"},
        {6, "App未注册"},
        {10000, "空间分享不支持纯文本分享，请使用图文分享"},
        {10001, "空间分享不支持纯图片分享，请使用图文分享"},
        {-1, "发送失败"},
    };
    return texts.value(result);
}

class UIShareView : public View
{
public:
    explicit UIShareView(std::function<void()> writeText);

private:
    void addTarget(const Target &target, int place);
    void choose(const Target &target);

    std::function<void()> writeText_;
};

UIShareView::UIShareView(std::function<void()> writeText) : writeText_(std::move(writeText))
{
    const QSizeF screen = Screen::main().points().size();
    int count = 0;
    setWidth(screen.width());
    for (const Target &target : targets)
        if (target.isOffered())
            addTarget(target, count++);

    constexpr qreal bar = 50, side = 10, button = 40;
    const qreal rows = width() / 3 * ((count + 2) / 3);
    setFrame({0, screen.height() - rows - bar, width(), rows + bar});
    setBackgroundColor(Qt::white);
    addSubview(blueButton({side, rows, width() - 2 * side, button}, "取消", [this] { closePanel(*this); }));
    onTap([this] { closePanel(*this); });
}

void UIShareView::addTarget(const Target &target, int place)
{
    const qreal side = width() / 3;
    const auto button = verticalButton({place % 3 * side, place / 3 * side, side, side}, target.name,
                                       Image::named(target.icon), [this, &target] { choose(target); });
    button->setFont(systemFont(12));
    addSubview(button);
}

void UIShareView::choose(const Target &target)
{
    if (!target.app) {
        writeText_();
    } else if (target.app == ShareApp::WeChat && !target.isOffered()) {
        return makeToast(*superview(), "请安装微信最新客户端");
    } else {
        const int result = shareClients.send(messageFor(target));
        if (const QString why = failureOf(result); target.app == ShareApp::QQ && !why.isEmpty())
            showAlert({.title = "Error", .text = why, .buttons = {"取消"}});
    }
    closePanel(*this);
}

} // namespace

QString downloadPage()
{
    return QUrl(SecurityAuth::shared().nationalUrl())
        .resolved(QUrl("/app/m/static/page/download/download.html"))
        .toString();
}

void shareApp(BaseViewController &from)
{
    const auto panel = make<UIShareView>(from.whileOpen([&from] {
        if (!writeMessage(textWithLink()))
            from.makeToast("设备不支持发短信");
    }));
    NotificationCenter::shared().observe(panel, "kHideShareViewNotification",
                                         [panel = panel.get()](const std::any &) { closePanel(*panel); });
    showPanel(panel, {.entrance = Entrance::FromBelow});
}
