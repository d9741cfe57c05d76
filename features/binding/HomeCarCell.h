#pragma once

#include "core/SessionRecords.h"
#include "platform/TableCell.h"

class Button;

/// A row with a vehicle's plate at its top left.
class HomeCarCell : public TableCell
{
public:
    HomeCarCell();
    void setCarData(const vehsData &car);

protected:
    static constexpr qreal plateBottom = 64;

private:
    std::shared_ptr<Button> plate_;
};
