#include "features/plate_choice/PlateKeypad.h"

#include "ui/Colors.h"
#include "ui/Text.h"

namespace {

constexpr int columns = 6, rows = 6;
const QString characters = "ABCDEFGHJKLMNPQRSTUVWXYZ0123456789"; // I and O look like digits

bool fits(const QStringList &pattern, const QString &prefix)
{
    for (int place = 0; place < prefix.size(); ++place)
        if (!pattern[place].contains(prefix[place]))
            return false;
    return true;
}

} // namespace

QString getNumbersBy(const QStringList &patterns, const QString &prefix)
{
    QString next;
    if (prefix.size() >= plateLength)
        return next;
    for (const QString &text : patterns)
        if (const QStringList pattern = text.split(','); pattern.size() == plateLength && fits(pattern, prefix))
            next += pattern[prefix.size()];
    return next;
}

PlateKeypad::PlateKeypad(const QRectF &frame, std::function<void(const QString &)> typed, std::function<void()> deleted)
    : View(frame)
{
    constexpr int onFullRows = columns * (rows - 1);
    QStringList shuffled = words(characters);
    std::shuffle(shuffled.begin(), shuffled.end(), *QRandomGenerator::system());
    for (const QString &character : shuffled) {
        const int key = int(keys_.size());
        const auto button = addKey(key < onFullRows ? key : key + 1); // the last row begins with a gap
        button->setTitle(character);
        button->onTap([typed, character] { typed(character); });
        keys_.push_back(button);
    }
    delete_ = addKey(columns * rows - 1);
    delete_->setImage(Image::named("jianpan_del"));
    delete_->setImageSize(delete_->bounds().size());
    delete_->onTap(std::move(deleted));
}

std::shared_ptr<Button> PlateKeypad::addKey(int place)
{
    constexpr qreal gap = 5;
    const qreal wide = (width() - gap * (columns - 1)) / columns, high = (height() - gap * (rows - 1)) / rows;
    const QRectF frame(place % columns * (wide + gap), place / columns * (high + gap), wide, high);
    const auto key = keypadButton(frame, "jianpan");
    addSubview(key);
    return key;
}

void PlateKeypad::setEnabledKeys(const QString &enabled)
{
    for (const auto &key : keys_)
        key->setEnabled(enabled.contains(key->title()));
}

void PlateKeypad::setDeleteEnabled(bool enabled)
{
    delete_->setEnabled(enabled);
    delete_->setAlpha(enabled ? 1 : 0.4); // a picture has no grey title
}

std::shared_ptr<Button> keypadButton(const QRectF &frame, const QString &picture, const QString &title,
                                     std::function<void()> action)
{
    auto button = make<Button>(frame, title, std::move(action));
    button->setBackgroundImage(Image(Image::named(picture).pixels()).stretchable({8, 8, 8, 8}));
    button->setFont(systemFont(16));
    button->setTitleColor(Qt::black);
    button->setTitleColor(yzmGrayColor(), ControlState::Disabled);
    return button;
}
