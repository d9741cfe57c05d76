#pragma once

#include "features/violations/VehicleViolations.h"
#include "ui/LinesRow.h"

/// A record with a stamp in its top right corner that tells what has become of it.
class StampedRow : public LinesRow
{
public:
    /// The name of a picture; an empty one takes the stamp away.
    void setStamp(const QString &name);

protected:
    void layoutSubviews() override;

private:
    const std::shared_ptr<ImageView> stamp_ = add<ImageView>();
};

/// The row of a violation. A camera tells that there are pictures of it.
class IllegalCell : public StampedRow
{
public:
    IllegalCell();

    void setIllegal(const IllegalManagerModel &illegal);

protected:
    void layoutSubviews() override;

private:
    const std::shared_ptr<ImageView> round_, camera_;
};
