#pragma once

#include "platform/View.h"

#include <QStringList>

class Button;
class Label;

/// A tile with a picture above its title and a number in the corner.
class HomeServiceView : public View
{
public:
    HomeServiceView(const QRectF &frame, const QString &image, const QString &title, std::function<void()> action);
    void setBadge(const QString &count); // none for 0

private:
    std::shared_ptr<Button> button_;
    std::shared_ptr<Label> badge_;
};

/// Rows and columns of such tiles with lines between them.
class HomeGridBackgroundView : public View
{
public:
    HomeGridBackgroundView(const QRectF &frame, int rows, int columns, const QStringList &images,
                           const QStringList &titles);
    void setRoundCorners(qreal radius);
    void setBadge(const QString &count, int index);
    void onSelect(std::function<void(int index)> action) { select_ = std::move(action); }

private:
    std::vector<std::shared_ptr<HomeServiceView>> tiles_;
    std::function<void(int)> select_;
};
