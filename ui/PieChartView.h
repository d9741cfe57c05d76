#pragma once

#include "platform/Control.h"
#include "platform/Movement.h"

struct PieSlice
{
    double value = 0;
    QColor color;
};

/// A ring of slices that a person turns by dragging it or by tapping a slice. It comes to rest with one of them at the
/// bottom, which is then the selected one. Without any value it is a plain grey ring.
class PieChartView : public Control
{
public:
    /// Gets the slice's index in the list that was given, and its share of the total from 0 to 1.
    using SelectedFinish = std::function<void(int index, double percent)>;

    explicit PieChartView(const QRectF &frame);

    /// Room for texts within the ring. It stays when the slices change.
    const std::shared_ptr<View> &centerView() const { return center_; }
    /// Draws the new slices, then turns to the largest of them.
    void resumeData(std::vector<PieSlice> slices);
    /// Each time when the chart has come to rest.
    void onSelectedFinish(SelectedFinish action) { selected_ = std::move(action); }

    void touchEnded(const Touch &touch) override;

protected:
    void draw(QPainter &painter) override;

private:
    void turn(const Pan &pan);
    void select(int index);
    void selectFront(double coasting);
    double degrees(int index) const { return slices_[std::size_t(index)].value / total_ * 360; }
    /// Where a slice begins. Angles are degrees, clockwise from the bottom.
    double start(int index) const;
    int sliceAt(double angle) const;
    double angleAt(const QPointF &point) const;

    std::vector<PieSlice> slices_;
    std::shared_ptr<View> center_;
    SelectedFinish selected_;
    double total_ = 0;
    double turned_ = 0, grip_ = 0;
    double drawn_ = 1; // the share of the circle that the opening movement has reached
    Movement movement_;
};
