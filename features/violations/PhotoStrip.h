#pragma once

#include "ui/XHImageViewer.h"

class Label;
class ScrollView;

/// Photos side by side, one on show. A tap opens them over the whole screen.
class PhotoStrip : public View
{
public:
    explicit PhotoStrip(qreal width);

    /// The addresses, of which there may be none. Before this call the strip is empty.
    void setPhotos(const QStringList &addresses);

private:
    std::shared_ptr<ImageView> addPhoto(int page);
    void showNumber();

    std::shared_ptr<ScrollView> pages_;
    std::vector<FullScreenPicture> photos_;
    std::shared_ptr<Label> number_;
};
