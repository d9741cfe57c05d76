#include "core/Text.h"

bool isValid(const QString &text)
{
    const QString trimmed = text.trimmed();
    return !trimmed.isEmpty() && trimmed != u"null" && trimmed != u"(null)";
}
