#pragma once

#include "platform/ImageView.h"

class Label;
class PagesView;

/// Photos side by side, one on show. A tap opens them over the whole screen.
class PhotoStrip : public View
{
public:
    explicit PhotoStrip(qreal width);

    /// The addresses, of which there may be none. Before this call the strip is empty.
    void setPhotos(const QStringList &addresses);

private:
    std::shared_ptr<ImageView> makePhoto(int index);
    void open(int index) const;
    void showNumber();

    std::shared_ptr<PagesView> pages_;
    QStringList addresses_;
    std::shared_ptr<Label> number_;
};
