#include "features/document_replacement/document_replacement.h"

#include "features/document_replacement/BhgbzBxInfoController.h"
#include "features/document_replacement/BhphFillInfoController.h"

void fillInReplacement(BaseViewController &from, const Replacement &replacement)
{
    if (replacement.style == BusinessStyle::StickerReplacement)
        from.open(make<BhgbzBxInfoController>(replacement));
    else
        from.open(make<BhphFillInfoController>(replacement));
}
