#pragma once
#include "platform/graphics/Sprite.h"
#include "platform/interface/Graphic.h"

namespace Tallow {

/// How a picture fills its rectangle: stretched, with corners that keep their size, or only a part of it.
enum class ImageType { Simple, Sliced, Filled };
BOOST_DESCRIBE_ENUM(ImageType, Simple, Sliced, Filled)

/// How the visible part of a filled picture grows: along a line from one side, or like a clock's hand.
enum class FillMethod { FromLeft, FromRight, FromBottom, FromTop, Clockwise, Counterclockwise };
BOOST_DESCRIBE_ENUM(FillMethod, FromLeft, FromRight, FromBottom, FromTop, Clockwise, Counterclockwise)

/// A picture in the interface; without a sprite its material fills the area. One whose template gives it no
/// size has that of its sprite.
class Image final : public Graphic, public ILayoutElement {
public:
    /// Loads the pictures of an object and all below it, until none would come late.
    static Task<> LoadPicturesOf(const SceneObject& object);

    const std::shared_ptr<const Tallow::Sprite>& Sprite() const { return *_sprite; }
    void SetSprite(std::shared_ptr<const Tallow::Sprite> sprite);
    /// Shown in place of the sprite until it is none again: how a control looks while it is pressed or
    /// locked.
    void SetStandIn(std::shared_ptr<const Tallow::Sprite> sprite) { _standIn = std::move(sprite); }
    ImageType Type() const { return _type; }
    void SetType(ImageType type) { _type = type; }
    /// 0 to 1.
    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float amount) { _fillAmount = amount; }

    /// Gives the rectangle the size of the sprite.
    void SetNativeSize();

    WantedLength Wanted(int axis) const override;
    void Draw(DrawList& list, const SortKey& key, const Paint& paint, const Tallow::Color& tint) override;
    void OnCreated() override;

private:
    const Tallow::Sprite* Drawn() const { return _standIn ? _standIn.get() : (*_sprite).get(); }
    Rect DrawnArea() const;

    Field<std::shared_ptr<const Tallow::Sprite>> _sprite{this, "Sprite"};
    Field<ImageType> _type{this, "Type"};
    Field<FillMethod> _fillMethod{this, "FillMethod"};
    Field<float> _fillAmount{this, "FillAmount", 1};
    /// Keeps the sprite's proportions and leaves a part of the rectangle empty.
    Field<bool> _preservesAspect{this, "PreservesAspect"};
    Field<bool> _fillsCenter{this, "FillsCenter", true}; // of a sliced one
    std::shared_ptr<const Tallow::Sprite> _standIn;
};

/// The visible part of a filled picture, as a fan of triangles around the first vertex; `area` and `uv` are
/// those of the whole picture.
std::vector<Vertex> FilledShape(const Rect& area, const Rect& uv, FillMethod method, float amount);

} // namespace Tallow
