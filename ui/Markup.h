// Texts in several sizes and colours, written as "<font size=15 color=red>%@</font>次".
#pragma once

#include "platform/TextLayout.h"

#include <QStringList>

/// The runs of a marked-up text. The values stand for its placeholders (%@, %d, %ld) in order, and are never read as
/// mark-up themselves. Tags other than font are dropped, and entities such as &ldquo; read.
std::vector<TextRun> textRuns(const QString &markup, const QStringList &values = {});

QString plainText(const std::vector<TextRun> &runs);

/// Gives the place where the text first occurs another size and colour; nothing when it doesn't occur.
void addText(std::vector<TextRun> &runs, const QString &text, double size, const QColor &color);
