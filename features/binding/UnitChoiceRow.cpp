#include "features/binding/UnitChoiceRow.h"

const UnitChoices &operationTypes()
{
    static const UnitChoices types = {{"B", "公路客运"}, {"C", "公交客运"},   {"D", "出租客运"}, {"E", "旅游客运"},
                                      {"F", "货运"},     {"R", "危险品运输"}, {"Q", "校车"}};
    return types;
}

UnitChoiceRow::UnitChoiceRow(const QString &title, const UnitChoices &choices) : ValueRow(title, "请选择")
{
    QStringList texts;
    for (const UnitChoice &choice : choices)
        texts << choice.text;
    offer(texts, [=, this](int index) { code_ = choices[index].code; });
}
