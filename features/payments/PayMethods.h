// How something can be paid, and the rows in which one way is chosen.
#pragma once

#include "core/Json.h"
#include "platform/TableCell.h"
#include "ui/Money.h"

/// A payment channel, as the server has set it up for fines or for exam fees.
struct PayMethodData
{
    QString qddm, qdmc, qdtb; // its code, its name, the address of its picture
    QString glbms, gnid;      // the offices and the business that it serves
};
BOOST_DESCRIBE_STRUCT(PayMethodData, (), (qddm, qdmc, qdtb, glbms, gnid))
using FinePayChannelList = PayMethodData;

/// One row for each way to pay. A tap chooses it.
class PayMethodRows
{
public:
    template<class Method>
    PayMethodRows(const QList<Method> &methods, QString Method::*name, QString Method::*icon)
    {
        for (const Method &method : methods)
            add(method.*name, method.*icon);
    }
    PayMethodRows(const PayMethodRows &) = delete;
    PayMethodRows &operator=(const PayMethodRows &) = delete;

    const std::vector<std::shared_ptr<TableCell>> &rows() const { return rows_; }
    /// -1 while none is.
    int chosen() const { return chosen_; }
    void choose(int index);

private:
    void add(const QString &name, const QString &icon);

    std::vector<std::shared_ptr<TableCell>> rows_;
    int chosen_ = -1;
};

/// "150元", the number in red.
std::vector<TextRun> amountRuns(Money amount);
/// As the server names it: an amount that it leaves out stays empty.
std::vector<TextRun> amountRuns(const QString &yuan);
/// Behind a caption.
std::vector<TextRun> amountRuns(const QString &caption, Money amount);
