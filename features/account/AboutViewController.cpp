#include "features/account/AboutViewController.h"

#include "features/account/UIShareView.h"
#include "platform/Codes.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "ui/Colors.h"
#include "ui/DesignScale.h"

#include <QCoreApplication>

namespace {

constexpr int buildNumber = 1; // of all that were given out with this version

Image codeOf(const QString &text)
{
    const QImage code = drawCode(text);
    return code.scaled(8 * code.size()); // so that its modules stay sharp
}

} // namespace

AboutViewController::AboutViewController()
{
    setTitle("关于");
}

void AboutViewController::viewDidLoad()
{
    view()->setBackgroundColor(Qt::white);
    const DesignScale scale = DesignScale::ofScreen();
    const Image picture = Image::named("logo");
    const QSizeF size = picture.size();
    const auto logo = add<ImageView>(scale.rect((320 - size.width()) / 2, 40, size.width(), size.height()), picture);
    logo->setContentMode(ContentMode::AspectFit);
    const auto version =
        addLine(logo->bottom(), QString("V%1   B%2").arg(QCoreApplication::applicationVersion()).arg(buildNumber));
    version->setTextColor(qiroBlueColor());

    const auto code =
        add<ImageView>(QRectF(QPointF(scale.x(110), version->bottom()), scale.size(100, 100)), codeOf(downloadPage()));
    code->setContentMode(ContentMode::AspectFit);
    addLine(code->bottom() + 10, "扫描二维码,您的朋友也可以下载客户端")->setFont(systemFont(16));
    addPublisher();
}

std::shared_ptr<Label> AboutViewController::addLine(qreal top, const QString &text)
{
    const auto label = add<Label>(QRectF(0, top, view()->width(), 50), text);
    label->setAlignment(Qt::AlignHCenter);
    return label;
}

void AboutViewController::addPublisher()
{
    const qreal wide = view()->width(), high = DesignScale::ofScreen().y(72);
    add<ImageView>(QRectF(0, view()->height() - high, wide, high), Image::named("about_bottom"));

    constexpr qreal emblem = 25, gap = 5, text = 200;
    const qreal top = view()->height() - high - 21;
    const auto picture =
        add<ImageView>(QRectF((wide - emblem - text - gap) / 2, top, emblem, emblem), Image::named("qiro"));
    const auto rights = add<Label>(QRectF(picture->right() + gap, top, text, emblem), "畅途58858 版权所有");
    rights->setFont(systemFont(12));
    rights->setTextColor(darkBlackColor());
}
