#pragma once

#include "platform/View.h"

/// The orange band with a tick that the last page of a business begins with.
class SubmittedHeader : public View
{
public:
    /// Below the title there may be a line to read.
    explicit SubmittedHeader(qreal width, const QString &title, const QString &line = {});
    /// The application is in, and a link shows how it gets on.
    SubmittedHeader(qreal width, std::function<void()> showProgress);
};
