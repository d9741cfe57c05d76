#pragma once

#include <QImage>
#include <QQuickItem>

#include <vector>

struct Sprite
{
    QImage picture;
    QRectF place;
};

/// Many pictures in one item, the last on top. To move them costs no painting, and those that look the same share one
/// texture. Only this room knows it.
class Sprites : public QQuickItem
{
public:
    explicit Sprites(QQuickItem &parent);
    void show(std::vector<Sprite> sprites);

protected:
    QSGNode *updatePaintNode(QSGNode *node, UpdatePaintNodeData *) override;

private:
    std::vector<Sprite> sprites_;
};
