#pragma once
#include "platform/core/Random.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "town/map/effects/SimpleEffects.h"

namespace Tallow {

/// Ground that plantings may avoid: the `RibbonShape` beside it, or else an oval around its place.
class Clearing : public Component {
public:
    /// `margin` is measured on the ground.
    bool Covers(glm::vec2 place, float margin);

private:
    void Survey();

    Field<glm::vec2> _radius{this, "Radius"};
    // All that is within reach of a line, once the world is stretched so that ovals are round.
    std::vector<glm::vec2> _line;
    glm::vec2 _stretch{1};
    float _reach = 0;
    Rect _bounds;
};

/// Plants sprites as its children when it wakes, the same every time: at the places of `At`, all over the
/// closed path of a `CurveEditor` beside it, or along an open one. Each is sorted by its foot.
class Planting : public Component {
public:
    void OnCreated() override;
    /// The nearest one there, or none.
    const SpriteRenderer* PlantAt(glm::vec2 worldPoint) const;
    /// What falls from a plant that is shaken; none for what stands firm.
    const TemplateOf<BaseSimpleEffect>& Leaves() const { return _leaves; }

private:
    std::vector<glm::vec2> Spots();
    std::vector<glm::vec2> SpotsWithin(std::span<const glm::vec2> outline);
    std::vector<glm::vec2> SpotsAlong(std::span<const glm::vec2> line);
    glm::vec2 Around(glm::vec2 place, float radius);
    bool IsFree(glm::vec2 place, const Sprite& sprite) const;
    void Plant(glm::vec2 place, const std::shared_ptr<const Sprite>& sprite);

    /// One that stands several times is planted more often.
    Field<std::vector<std::shared_ptr<const Sprite>>> _sprites{this, "Sprites"};
    Field<std::vector<glm::vec2>> _at{this, "At"};
    Field<float> _spacing{this, "Spacing", 200};
    /// So many of one kind share a spot, and stray so far from it.
    Field<int> _bunch{this, "Bunch", 1};
    Field<float> _spread{this, "Spread"};
    // The least and the most; each plant draws its own.
    Field<glm::vec2> _scale{this, "Scale", glm::vec2(0.85f, 1.15f)};
    Field<std::vector<Color>> _tint{this, "Tint", {Color::White}};
    /// Whether the piece of a painted prop, "oak/tree", brings its "oak/shadow".
    Field<bool> _shadows{this, "Shadows", true};
    /// What each plant begins as; it has a `SpriteRenderer`.
    Field<TemplateOf<SpriteRenderer>> _template{this, "Template", Optional};
    Field<TemplateOf<BaseSimpleEffect>> _leaves{this, "Leaves", Optional};
    /// Names of children of any object above it. No plant hides the clearings there, or comes nearer to them
    /// than the margin.
    Field<std::vector<std::string>> _avoids{this, "Avoids"};
    Field<float> _margin{this, "Margin"};

    std::vector<Clearing*> _clearings; // while it plants
    Random _random{0};
};

} // namespace Tallow
