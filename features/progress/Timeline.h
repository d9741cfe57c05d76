// What has happened and what is still to come, along a line from top to bottom.
#pragma once

#include "platform/TableCell.h"

struct TimelineLook
{
    QString dot;
    QColor color;
};

struct TimelineStep
{
    TimelineLook look;
    QString text;
    QString time = {};
    /// What the step has to show, and what a tap on its row then does.
    QString action = {};
    std::function<void()> act = {};
};

/// The steps of a business, which are numbered.
namespace step {
extern const TimelineLook done, current, pending;
QString name(int index, const QString &name);
} // namespace step

std::vector<std::shared_ptr<TableCell>> timelineRows(const std::vector<TimelineStep> &steps);
