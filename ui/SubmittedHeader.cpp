#include "ui/SubmittedHeader.h"

#include "ui/Buttons.h"

SubmittedHeader::SubmittedHeader(qreal width, std::function<void()> showProgress) : View({0, 0, width, 128})
{
    setBackgroundColor(0xf39800);
    const auto title = imageLabel({0, 20, width, 44}, Image::named("choose"), "申请已提交成功");
    title->setFont(systemFont(17, true));
    title->setTitleColor(Qt::white);
    addSubview(title);

    const auto progress = underlinedButton({0, 64, width, 44}, "查看业务办理进度", std::move(showProgress));
    progress->setImage(Image::named("jindu"));
    progress->setImagePlace(ImagePlace::Left, 8);
    progress->setTitleColor(Qt::white);
    progress->setAlignment(Qt::AlignCenter);
    addSubview(progress);
}
