#pragma once

#include "platform/TableCell.h"

class TagList;

/// A name, and tags that say how things stand.
class StatusRow : public TableCell
{
public:
    StatusRow();

    /// 0 nothing to do, 1 due, else overdue.
    void setStatus(const QString &name, int status, bool leadsOn);
    void setStates(const QString &name, const QStringList &states);

    QSizeF sizeThatFits(const QSizeF &available) const override;

protected:
    void layoutSubviews() override;

private:
    void setName(const QString &name, bool leadsOn);
    QRectF tagRoom(const QSizeF &row) const;

    std::shared_ptr<TagList> tags_;
};
