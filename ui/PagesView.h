#pragma once

#include "platform/ScrollView.h"

#include <map>

/// Pages side by side, one on show. However many there are, only that one and its neighbours exist.
class PagesView : public ScrollView
{
public:
    /// Makes a page, placed in a view of this size.
    using MakePage = std::function<std::shared_ptr<View>(int index)>;
    PagesView(const QRectF &frame, MakePage makePage);

    void setCount(int count);
    int current() const;
    /// Null where it doesn't exist now.
    std::shared_ptr<View> page(int index) const;

protected:
    void didScroll() override { fill(); }

private:
    void fill();

    MakePage makePage_;
    std::map<int, std::shared_ptr<View>> pages_;
    int count_ = 0;
};
