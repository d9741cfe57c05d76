#include "platform/Sprites.h"

#include <QQuickWindow>
#include <QSGImageNode>

#include <map>
#include <memory>

namespace {

/// A transformation, of nothing: below any other node the software renderer would put pictures that come later into the
/// corner of the window.
class SpritesNode : public QSGTransformNode
{
public:
    void show(const std::vector<Sprite> &sprites, QQuickWindow &window)
    {
        std::map<qint64, std::unique_ptr<QSGTexture>> last = std::exchange(textures_, {});
        for (std::size_t i = 0; i < sprites.size(); ++i)
            place(i, sprites[i].place, textureOf(sprites[i].picture, last, window), window);
        while (pictures_.size() > sprites.size()) {
            removeChildNode(pictures_.back().get());
            pictures_.pop_back();
        }
    }

private:
    QSGTexture &textureOf(const QImage &picture, std::map<qint64, std::unique_ptr<QSGTexture>> &last,
                          QQuickWindow &window)
    {
        auto &texture = textures_[picture.cacheKey()];
        if (!texture)
            texture = std::move(last[picture.cacheKey()]);
        if (!texture)
            texture.reset(window.createTextureFromImage(picture));
        return *texture;
    }

    void place(std::size_t index, const QRectF &rect, QSGTexture &texture, QQuickWindow &window)
    {
        const bool isNew = index == pictures_.size();
        if (isNew)
            pictures_.emplace_back(window.createImageNode());
        QSGImageNode &picture = *pictures_[index];
        if (picture.texture() != &texture) {
            picture.setTexture(&texture);
            picture.setSourceRect({QPointF(), texture.textureSize()});
            picture.setFiltering(QSGTexture::Linear);
        }
        if (picture.rect() != rect)
            picture.setRect(rect);
        if (isNew) // not before it has its texture, without which the software renderer crashes
            appendChildNode(&picture);
    }

    std::map<qint64, std::unique_ptr<QSGTexture>> textures_;
    std::vector<std::unique_ptr<QSGImageNode>> pictures_;
};

} // namespace

Sprites::Sprites(QQuickItem &parent) : QQuickItem(&parent)
{
    setFlag(ItemHasContents);
}

void Sprites::show(std::vector<Sprite> sprites)
{
    sprites_ = std::move(sprites);
    update();
}

QSGNode *Sprites::updatePaintNode(QSGNode *old, UpdatePaintNodeData *)
{
    auto *node = old ? static_cast<SpritesNode *>(old) : new SpritesNode;
    node->show(sprites_, *window());
    return node;
}
