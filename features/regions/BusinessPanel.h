#pragma once

#include "features/regions/DirectoryBusiness.h"
#include "platform/Button.h"
#include "platform/GridView.h"
#include "platform/Label.h"

/// The businesses above the list of offices: seven of them, and all where "更多" opens the panel over the screen.
class BusinessPanel : public View, private GridSource
{
public:
    static constexpr qreal closedHeight = 126;

    explicit BusinessPanel(const QRectF &screen);

    const DirectoryBusiness &chosen() const { return chosen_; }
    /// Also runs when the chosen one is tapped again.
    void onChoose(std::function<void()> action) { choose_ = std::move(action); }

    bool isOpen() const { return isMore_; }
    void close() { setOpen(false); }

    /// Closed, it leaves the rest of the screen to what lies below.
    bool containsPoint(const QPointF &point) const override;

private:
    int numberOfItemSections() override;
    int numberOfItems(int section) override;
    std::shared_ptr<GridCell> cellForItem(const IndexPath &path) override;
    QSizeF sizeForItem(const IndexPath &path) override;
    qreal itemHeaderHeight(int section) override;
    std::shared_ptr<View> itemHeaderView(int section) override;
    void didSelectItem(const IndexPath &path) override;

    /// None for "更多".
    const DirectoryBusiness *businessAt(const IndexPath &path) const;
    void setOpen(bool open);
    void choose(const DirectoryBusiness &business);

    QList<DirectoryBusiness> home_ = homeBusinesses;
    DirectoryBusiness chosen_ = home_.first();
    bool isMore_ = false;
    std::shared_ptr<View> cover_, sheet_;
    std::shared_ptr<Label> titleLbl_;
    std::shared_ptr<GridView> collectionView_;
    std::shared_ptr<Button> xiaBtn_;
    std::function<void()> choose_;
};
