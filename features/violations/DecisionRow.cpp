#include "features/violations/violations.h"
#include "ui/Colors.h"
#include "ui/Text.h"

std::shared_ptr<TableCell> decisionRow(const QString &jdsbh, const std::vector<CaptionedLine> &more,
                                       const std::function<void()> &open)
{
    auto row = make<LinesRow>();
    const QColor color = open ? qiroBlueColor() : darkBlackColor();
    std::vector<CaptionedLine> lines = {{"决定书编号：", {{.text = filterValidStr(jdsbh), .color = color}}}};
    lines.insert(lines.end(), more.begin(), more.end());
    row->setLines(std::move(lines));
    if (open) {
        row->setAccessoryView(make<ImageView>(Image::named("yuanyoublue")));
        row->onTap(open);
    } else {
        row->setSelectionStyle(SelectionStyle::None);
    }
    return row;
}
