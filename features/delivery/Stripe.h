#pragma once

#include "platform/ImageView.h"
#include "ui/Colors.h"
#include "ui/DesignScale.h"

/// Lies along the top of a row: an envelope's stripes for an address, an orange line for a station.
class Stripe : public ImageView
{
public:
    explicit Stripe(bool isPosted) : ImageView({0, 0, DesignScale::ofScreen().x(320), 3}) { setPosted(isPosted); }

    void setPosted(bool isPosted)
    {
        setImage(isPosted ? Image::named("emile") : Image());
        setBackgroundColor(isPosted ? Qt::transparent : PwdZhongColor());
    }
};
