#include "ui/Markup.h"

#include <QRegularExpression>
#include <QTextDocumentFragment>

namespace {

// Attributes are written with and without quotes, and with blanks around the equals sign.
TextRun styled(TextRun style, const QString &fontTag)
{
    static const QRegularExpression size("size\\s*=\\s*['\"]?([0-9]+)"), color("color\\s*=\\s*['\"]?(#?[0-9a-zA-Z]+)");
    if (const auto found = size.match(fontTag); found.hasMatch())
        style.size = found.captured(1).toDouble();
    if (const auto found = color.match(fontTag); found.hasMatch())
        style.color = QColor(found.captured(1));
    return style;
}

/// Each once: "&amp;lt;" is "&lt;".
QString readEntities(const QString &text)
{
    static const QRegularExpression entity("&#?[0-9a-zA-Z]+;");
    QString read;
    qsizetype end = 0;
    for (const QRegularExpressionMatch &found : entity.globalMatch(text)) {
        read += text.mid(end, found.capturedStart() - end);
        read += QTextDocumentFragment::fromHtml(found.captured()).toPlainText();
        end = found.capturedEnd();
    }
    return read + text.mid(end);
}

class Filler
{
public:
    explicit Filler(const QStringList &values) : values_(values) {}

    QString fill(const QString &text)
    {
        static const QRegularExpression placeholder("%(@|l?d)");
        QString filled;
        qsizetype end = 0;
        for (auto found = placeholder.match(text); found.hasMatch() && next_ < values_.size();
             found = placeholder.match(text, end)) {
            filled += text.mid(end, found.capturedStart() - end) + values_[next_++];
            end = found.capturedEnd();
        }
        return filled + text.mid(end);
    }

private:
    const QStringList &values_;
    qsizetype next_ = 0;
};

} // namespace

std::vector<TextRun> textRuns(const QString &markup, const QStringList &values)
{
    static const QRegularExpression tag("</?[a-zA-Z][^<>]*>");
    std::vector<TextRun> runs, styles{{}};
    Filler filler(values);
    auto addUpTo = [&, start = qsizetype(0)](qsizetype end, qsizetype next) mutable {
        TextRun run = styles.back();
        run.text = filler.fill(readEntities(markup.mid(start, end - start)));
        if (!run.text.isEmpty())
            runs.push_back(run);
        start = next;
    };
    for (const QRegularExpressionMatch &found : tag.globalMatch(markup)) {
        addUpTo(found.capturedStart(), found.capturedEnd());
        const QString name = found.captured().toLower();
        if (name.startsWith("<font"))
            styles.push_back(styled(styles.back(), name));
        else if (name.startsWith("</font") && styles.size() > 1)
            styles.pop_back();
    }
    addUpTo(markup.size(), markup.size());
    return runs;
}

QString plainText(const std::vector<TextRun> &runs)
{
    QString text;
    for (const TextRun &run : runs)
        text += run.text;
    return text;
}

void addText(std::vector<TextRun> &runs, const QString &text, double size, const QColor &color)
{
    const QString all = plainText(runs);
    const qsizetype from = text.isEmpty() ? -1 : all.indexOf(text), to = from + text.size();
    if (from < 0)
        return;

    std::vector<TextRun> changed;
    qsizetype position = 0;
    const auto add = [&](TextRun run, qsizetype begin, qsizetype end) {
        run.text = all.mid(begin, end - begin);
        if (begin < end)
            changed.push_back(run);
    };
    for (const TextRun &run : runs) {
        const qsizetype end = position + run.text.size();
        add(run, position, std::min(end, from));
        add({.color = color, .size = size}, std::max(position, from), std::min(end, to));
        add(run, std::max(position, to), end);
        position = end;
    }
    runs = changed;
}
