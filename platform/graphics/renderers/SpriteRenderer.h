#pragma once
#include "platform/graphics/Sprite.h"
#include "platform/graphics/renderers/Renderer.h"

namespace Tallow {

/// How a sprite fills the size it is given.
enum class DrawMode { Simple, Sliced };
BOOST_DESCRIBE_ENUM(DrawMode, Simple, Sliced)

/// Draws a sprite in the world.
class SpriteRenderer : public Renderer {
public:
    const std::shared_ptr<const Tallow::Sprite>& Sprite() const { return _sprite; }
    void SetSprite(std::shared_ptr<const Tallow::Sprite> sprite) { _sprite = std::move(sprite); }
    const Tallow::Color& Color() const { return _color; }
    void SetColor(const Tallow::Color& color) { _color = color; }
    float Alpha() const { return _color->a; }
    void SetAlpha(float alpha) { _color.Value.a = alpha; }
    bool FlipX() const { return _flipX; }
    void SetFlipX(bool isFlipped) { _flipX = isFlipped; }
    bool FlipY() const { return _flipY; }

    /// Simple draws the sprite in its own size; Sliced in `Size`, with corners that keep theirs.
    DrawMode Mode() const { return _mode; }
    void SetMode(DrawMode mode) { _mode = mode; }
    glm::vec2 Size() const;
    void SetSize(const glm::vec2& size) { _size = size; }

    Rect Bounds() const override;

protected:
    void Draw(DrawList& list, const SortKey& key, Paint paint) override;

private:
    Field<std::shared_ptr<const Tallow::Sprite>> _sprite{this, "Sprite"};
    Field<Tallow::Color> _color{this, "Color"};
    Field<bool> _flipX{this, "FlipX"};
    Field<bool> _flipY{this, "FlipY"};
    Field<DrawMode> _mode{this, "Mode"};
    Field<glm::vec2> _size{this, "Size", glm::vec2(0)};
};

} // namespace Tallow
