#pragma once

#include "platform/TextField.h"

/// A round field for a word to search by. The keyboard's search key and the magnifier at its end both run the search.
class SearchField : public TextField
{
public:
    SearchField(const QRectF &frame, const QString &placeholder, const std::function<void()> &search);
};
