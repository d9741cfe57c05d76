#pragma once

#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/ListCell.h"

enum class CellStyle {
    Default,
    Value,    ///< the detail at the right edge
    Subtitle, ///< the detail below the text
};

enum class Accessory { None, Disclosure, Checkmark };

/// A row of a table. Its texts and picture come into being when they are asked for. It knows the height that they need;
/// a row with views of its own overrides sizeThatFits() where the table is to find its height.
class TableCell : public ListCell
{
public:
    explicit TableCell(CellStyle style = CellStyle::Default);

    const std::shared_ptr<Label> &textLabel();
    const std::shared_ptr<Label> &detailLabel();
    const std::shared_ptr<ImageView> &imageView();
    /// Where a row's own views go: all of the row but the room of its accessory.
    const std::shared_ptr<View> &contentView() const { return content_; }

    void setAccessory(Accessory accessory);
    /// A view of one's own at the right edge; null for none.
    void setAccessoryView(std::shared_ptr<View> view);
    const std::shared_ptr<View> &accessoryView() const { return accessory_; }

    /// Where the line below the row begins, if not where the table says.
    void setSeparatorInset(qreal left);
    void setSeparatorHidden(bool hidden);

    QSizeF sizeThatFits(const QSizeF &available) const override;

protected:
    void layoutSubviews() override;
    /// The room at the left edge of every row.
    static constexpr qreal margin = 15;
    /// Where the content ends in a row of this width: before the accessory, or else at the edge.
    qreal contentRight(qreal rowWidth) const;
    /// Where texts stand in a row of this size: between the picture and the accessory.
    QRectF textRoom(const QSizeF &row) const;

private:
    friend class TableView;
    struct Line
    {
        qreal left;
        QColor color;
    };

    struct Texts
    {
        QSizeF text, detail;
    };

    QSizeF imageSize(qreal rowHeight) const;
    Texts measure(const QSizeF &room) const;
    void setLines(std::optional<Line> above, std::optional<Line> below);
    void setLine(std::shared_ptr<View> &view, const std::optional<Line> &line);
    void placeTexts();
    qreal hairline() const;

    CellStyle style_;
    std::shared_ptr<View> content_, accessory_, above_, below_;
    std::shared_ptr<Label> text_, detail_;
    std::shared_ptr<ImageView> image_;
    Accessory kind_ = Accessory::None;
    std::optional<qreal> separatorInset_;
    bool separatorHidden_ = false;
};
