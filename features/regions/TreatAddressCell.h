#pragma once

#include "features/regions/DirectoryModel.h"
#include "ui/LinesRow.h"

/// An office in a list that only tells where it is and when it is open.
class TreatAddressCell : public LinesRow
{
public:
    void setOffice(const DirectoryModel &office)
    {
        setLines({{{}, office.name}, {"工作时间：", office.workTime}, {"地址：", office.address}});
    }
};
