#include "ui/SubmittedHeader.h"

#include "platform/Label.h"
#include "ui/Buttons.h"
#include "ui/Colors.h"

static constexpr qreal margin = 20, lineHeight = 44;

SubmittedHeader::SubmittedHeader(qreal width, const QString &title, const QString &line)
    : View({0, 0, width, 2 * margin + lineHeight})
{
    setBackgroundColor(orangeColor());
    const auto done = imageLabel({10, margin, width - 20, lineHeight}, Image::named("choose"), title);
    done->setFont(systemFont(17, true));
    done->setTitleColor(Qt::white);
    done->setMaxLines(2);
    addSubview(done);
    if (line.isEmpty())
        return;

    const auto below = add<Label>(QRectF(10, done->bottom(), width - 20, 30), line);
    below->setFont(systemFont(15));
    below->setTextColor(Qt::white);
    below->setAlignment(Qt::AlignHCenter);
    setHeight(below->bottom() + margin);
}

SubmittedHeader::SubmittedHeader(qreal width, std::function<void()> showProgress)
    : SubmittedHeader(width, "申请已提交成功")
{
    const auto progress =
        underlinedButton({0, margin + lineHeight, width, lineHeight}, "查看业务办理进度", std::move(showProgress));
    progress->setImage(Image::named("jindu"));
    progress->setImagePlace(ImagePlace::Left, 8);
    progress->setTitleColor(Qt::white);
    progress->setAlignment(Qt::AlignCenter);
    addSubview(progress);
    setHeight(progress->bottom() + margin);
}
