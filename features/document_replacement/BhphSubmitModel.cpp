#include "features/document_replacement/BhphSubmitModel.h"

#include "ui/Text.h"

const ReplacementKind &replacementKind(BusinessStyle style, int number)
{
    using enum BusinessStyle;
    static const ReplacementKind kinds[] = {
        {PlateReplacement, "1002", "号牌", "无需材料", "补领号牌"},
        {PlateReplacement, "1012", "号牌", "原号牌", "换领号牌"},
        {PermitReplacement, "1004", "行驶证", "无需材料", "补领行驶证", "补换行驶证"},
        {PermitReplacement, "1014", "行驶证", "原行驶证", "换领行驶证"},
        {StickerReplacement, "1005", ""},
    };
    return *(std::ranges::find(kinds, style, &ReplacementKind::style) + number);
}

QString BhphSubmitModel::name() const
{
    return validOr(kind.name, business.appywmc);
}

QString BhphSubmitModel::submittedName() const
{
    return validOr(kind.submitted, name());
}

Money BhphSubmitModel::fee() const
{
    const Money fee = Money::fromYuan(business.gbf);
    return temporaryPlate ? fee + Money::fromYuan(business.lpgbf) : fee;
}

std::vector<DeliveredItem> BhphSubmitModel::items() const
{
    if (temporaryPlate)
        return {{kind.document, delivery, "0"}, {"临时号牌", *temporaryPlate, "1"}};
    const bool isDeclined = temporaryPlateRules(business, delivery.isPosted).has_value();
    return {{kind.document, delivery, isDeclined ? "2" : "0"}};
}
