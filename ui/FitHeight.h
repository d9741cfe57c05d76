#pragma once

#include "platform/View.h"

/// Makes it as high as what it shows needs at its width.
inline void fitHeight(View &view)
{
    view.setHeight(view.sizeThatFits({view.width(), 1e6}).height());
}
