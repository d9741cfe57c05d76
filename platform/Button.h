#pragma once

#include "platform/Control.h"
#include "platform/Image.h"
#include "platform/TextLayout.h"

#include <map>

enum class ImagePlace { Left, Right, Top };

/// A title, a picture or both. A state without a look of its own shows the normal one.
class Button : public Control
{
public:
    explicit Button(const QRectF &frame = {}, const QString &title = {}, std::function<void()> action = {});

    QString title() const { return look(&Look::title).value_or(QString()); }
    void setTitle(const QString &title, ControlState state = ControlState::Normal);
    void setTitleColor(const QColor &color, ControlState state = ControlState::Normal);
    void setImage(const Image &image, ControlState state = ControlState::Normal);
    void setBackgroundImage(const Image &image, ControlState state = ControlState::Normal);

    void setFont(const QFont &font);
    void setMaxLines(int lines);
    void setUnderlined(bool underlined);
    void setImagePlace(ImagePlace place, qreal spacing = 4);
    /// The picture is drawn at this size instead of its own.
    void setImageSize(const QSizeF &size);
    void setAlignment(Qt::Alignment alignment);
    void setInsets(const QMarginsF &insets);

    QSizeF sizeThatFits(const QSizeF &available) const override;
    QString readableText() const override { return title(); }

protected:
    void draw(QPainter &painter) override;

private:
    struct Look
    {
        std::optional<QString> title;
        std::optional<QColor> titleColor;
        std::optional<Image> image, background;
    };

    template<class Value>
    const std::optional<Value> &look(std::optional<Value> Look::*part) const
    {
        const auto own = looks_.find(state());
        return own != looks_.end() && own->second.*part ? own->second.*part : normal_.*part;
    }
    Look &lookOf(ControlState state) { return state == ControlState::Normal ? normal_ : looks_[state]; }
    bool looksItsState() const;
    QSizeF imageSize() const;
    bool centresLines() const;
    TextLayout titleLayout(qreal width) const;

    Look normal_;
    std::map<ControlState, Look> looks_;
    TextStyle style_;
    Qt::Alignment alignment_ = Qt::AlignCenter;
    ImagePlace place_ = ImagePlace::Left;
    qreal spacing_ = 4;
    QSizeF fixedImageSize_;
    QMarginsF insets_;
    bool underlined_ = false;
};
