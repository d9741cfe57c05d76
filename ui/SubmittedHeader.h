#pragma once

#include "platform/View.h"

/// What the last page of a business begins with: the application is in, and a way to see how it gets on.
class SubmittedHeader : public View
{
public:
    SubmittedHeader(qreal width, std::function<void()> showProgress);
};
