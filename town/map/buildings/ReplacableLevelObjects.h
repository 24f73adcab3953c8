#pragma once
#include "toolkit/sprites/SpriteChangers.h"

/// Pieces that look otherwise from one level of their building to the next, for those who author its stages.
namespace Tallow {

class IReplacableLevelObject : public Component {
public:
    virtual void Init() = 0;
    /// Finds out how it looks at a level.
    virtual void InitState(int level) = 0;
    /// Shows that.
    virtual void UpdateState() {}
};

/// How a piece looks at one level.
struct ReplaceableLevelState {
    bool Disabled = false;
    glm::vec3 Position{}, ScaleOffset{}; // in its parent; the offset is added to a scale of 1
    std::string SpriteName;
    int OrderInLayer = 0;
    bool XFlip = false;
};
BOOST_DESCRIBE_STRUCT(ReplaceableLevelState, (),
                      (Disabled, Position, ScaleOffset, SpriteName, OrderInLayer, XFlip))

/// Stands from one level to another, with a state for each.
class ReplacableLevelObject : public IReplacableLevelObject {
public:
    void Init() override;
    void InitState(int level) override { _stateIndex = level - _fromLevel; }
    void UpdateState() override;

private:
    /// None at a level without it.
    const ReplaceableLevelState* State() const;

    Field<Handle<SpriteChanger>> _spriteChanger{this, "SpriteChanger", Optional};
    Field<int> _fromLevel{this, "FromLevel"}, _toLevel{this, "ToLevel", 100};
    Field<std::vector<ReplaceableLevelState>> _levelStates{this, "LevelStates"};
    int _stateIndex = 0;
};

/// Ground that blends from the variant of one level into that of the next.
class GroundReplacableLevelObject : public IReplacableLevelObject {
public:
    void Init() override;
    /// Shows the variants of this level and the one before.
    void InitState(int level) override;

    SpriteChanger* From() const { return Variant(_prevClampedLevel); }
    SpriteChanger* To() const { return Variant(_clampedLevel); }

private:
    SpriteChanger* Variant(int index) const { return _groundVariants->at(size_t(index)).Get(); }

    Field<std::vector<Handle<SpriteChanger>>> _groundVariants{this, "GroundVariants"};
    int _prevClampedLevel = 0, _clampedLevel = 0;
};

} // namespace Tallow
