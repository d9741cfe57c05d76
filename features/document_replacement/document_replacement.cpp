#include "features/document_replacement/document_replacement.h"

#include "ui/Toast.h"

void fillInReplacement(BaseViewController &, const Replacement &replacement)
{
    switch (replacement.style) {
    case BusinessStyle::PlateReplacement:
        return notBuiltYet("BhphFillInfoController");
    case BusinessStyle::PermitReplacement:
        return notBuiltYet("BxszFillInfoController");
    default:
        return notBuiltYet("BhgbzBxInfoController");
    }
}
