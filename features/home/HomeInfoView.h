#pragma once

#include "platform/View.h"

enum class InfoTile { Cars, Licence, Violations, Messages };

/// The blue band at the top of the home page: four tiles with a number each.
class HomeInfoView : public View
{
public:
    explicit HomeInfoView(const QRectF &frame);

    /// A text that says nothing changes nothing; a count below 1 is not shown.
    void setCount(InfoTile tile, const QString &count);
    void onSelect(std::function<void(InfoTile)> action) { select_ = std::move(action); }

private:
    class InfoView;
    std::vector<std::shared_ptr<InfoView>> tiles_;
    std::function<void(InfoTile)> select_;
};
