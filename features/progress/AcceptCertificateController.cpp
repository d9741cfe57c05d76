#include "features/progress/AcceptCertificateController.h"

#include "features/progress/BusinessProgressManger.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/LinesRow.h"
#include "ui/Text.h"

namespace {

std::shared_ptr<TableCell> headingOf(const GetAcceptanceCertResultData &certificate)
{
    auto row = make<TableCell>();
    row->setSelectionStyle(SelectionStyle::None);
    row->textLabel()->setText(filterValidStr(certificate.fzjgStr) + '\n' + filterValidStr(certificate.slpzlxStr));
    row->textLabel()->setMaxLines(0);
    row->textLabel()->setFont(systemFont(17, true));
    row->textLabel()->setAlignment(Qt::AlignHCenter);
    row->textLabel()->setLineSpacing(5);
    return row;
}

std::shared_ptr<TableCell> factsOf(const GetAcceptanceCertResultData &certificate)
{
    std::vector<std::pair<QString, QString>> facts = {
        {"业务流水号", certificate.lsh}, {"业务种类", certificate.gnidStr}, {"所有人", certificate.sqr}};
    if (containsString(certificate.slpzlxStr, "驾驶证"))
        facts.push_back({"驾驶证号码", certificate.tyzd1});
    else
        facts.insert(facts.end(), {{"号牌种类", certificate.tyzd1}, {"号牌号码", certificate.tyzd2}});
    if (!isValid(facts.back().second))
        facts.pop_back(); // a vehicle may have no plate yet

    std::vector<CaptionedLine> lines;
    for (const auto &[caption, value] : facts)
        lines.push_back({caption, {{.text = filterValidStr(value), .color = 0x808080}}});
    return linesRow(std::move(lines));
}

/// At its own size, where the screen is wide enough.
std::shared_ptr<View> footerWith(const Image &code, qreal width)
{
    constexpr qreal gap = 20;
    const qreal wide = qMin(code.size().width(), width - 2 * gap);
    const qreal high = code.size().height() * wide / code.size().width();
    auto footer = make<View>(QRectF(0, 0, width, high + 2 * gap));
    footer->add<ImageView>(QRectF((width - wide) / 2, gap, wide, high), code);
    return footer;
}

} // namespace

AcceptCertificateController::AcceptCertificateController(const BusinessProgressDetailModel &model) : model_(model)
{
    setTitle("受理凭证");
}

void AcceptCertificateController::viewDidLoad()
{
    const auto form = add<Form>(view()->bounds());
    const auto showCode = [=](const Reply<Picture> &code) {
        if (code.ok()) // the certificate is one without it
            form->setFooter(footerWith(Image(code.data.image), form->width()));
    };
    const auto show = [=, this](const GetAcceptanceCertResultData &certificate) {
        form->setSections({{.rows = {headingOf(certificate), factsOf(certificate)}}});
        BusinessProgressManger::shared().processGetAcceptanceCertPic(model_, whileOpen(showCode));
    };
    BusinessProgressManger::shared().processGetAcceptanceCert(model_, awaited(show));
}
