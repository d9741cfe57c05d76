#include "ui/Buttons.h"

#include "ui/CarCodes.h"
#include "ui/Colors.h"

std::shared_ptr<Button> blueButton(const QRectF &frame, const QString &title, std::function<void()> action)
{
    auto button = make<Button>(frame, title, std::move(action));
    button->setBackgroundColor(qiroBlueColor());
    button->setCornerRadius(5);
    return button;
}

std::shared_ptr<Button> verticalButton(const QRectF &frame, const QString &title, const Image &image,
                                       std::function<void()> action)
{
    auto button = make<Button>(frame, title, std::move(action));
    button->setImage(image);
    button->setImagePlace(ImagePlace::Top, 5);
    button->setFont(systemFont(14));
    button->setTitleColor(Qt::black);
    return button;
}

std::shared_ptr<Button> underlinedButton(const QRectF &frame, const QString &title, std::function<void()> action)
{
    auto button = make<Button>(frame, title, std::move(action));
    button->setFont(systemFont(14));
    button->setTitleColor(qiroBlueColor());
    button->setUnderlined(true);
    button->setAlignment(Qt::AlignLeft);
    return button;
}

std::shared_ptr<Button> imageLabel(const QRectF &frame, const Image &image, const QString &text)
{
    auto label = make<Button>(frame, text);
    label->setImage(image);
    label->setImagePlace(ImagePlace::Left, 5);
    label->setFont(systemFont(15));
    label->setTitleColor(darkBlackColor());
    label->setTouchable(false);
    return label;
}

std::shared_ptr<Button> plateLabel(const QRectF &frame, const QString &number, const QString &kind)
{
    auto plate = make<Button>(frame);
    showPlate(*plate, number, kind);
    plate->setFont(systemFont(15));
    plate->setInsets({6, 0, 6, 0});
    plate->setTouchable(false);
    return plate;
}

void showPlate(Button &plate, const QString &number, const QString &kind)
{
    plate.setTitle(number);
    plate.setBackgroundImage(Image::named(hpColor(kind)));
    plate.setTitleColor(hpFontColor(kind));
}
