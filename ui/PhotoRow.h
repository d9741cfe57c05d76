#pragma once

#include "platform/TableCell.h"
#include "ui/PhotoMenu.h"

struct PhotoTexts
{
    QString title;
    /// Below the photo: what the office accepts.
    QString hint = {};
    /// The picture that a help button shows, such as "jszzp".
    QString help = {};
    PhotoChoice choice = {};
    /// A small square without a title, where a photo is only welcome.
    bool small = false;
    /// Low and only to be looked at, where a form is confirmed.
    bool isFixed = false;
};

/// A form's row for a photo. A tap asks for one, or shows the one that is there large, where it can be deleted.
class PhotoRow : public TableCell
{
public:
    explicit PhotoRow(PhotoTexts texts);

    bool hasPhoto() const { return !photo_.isNull(); }
    const QImage &photo() const { return photo_; }
    void setPhoto(const QImage &photo);
    /// As the servers take it: a JPEG, no wider than 720, of at most 1 MB. It is ready when the photo is.
    const QByteArray &upload() const { return upload_; }

    QSizeF sizeThatFits(const QSizeF &available) const override;

protected:
    void layoutSubviews() override;

private:
    void tap();
    QSizeF pictureSize(qreal rowWidth) const;

    PhotoTexts texts_;
    QImage photo_;
    QByteArray upload_;
    std::shared_ptr<ImageView> picture_;
    std::shared_ptr<Label> title_, hint_;
    std::shared_ptr<View> help_;
};
