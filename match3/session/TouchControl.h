#pragma once
#include "engine/QuillConfig.h"
#include "framework/container/Dependency.h"
#include "match3/board/IGameWorkedGameFieldView.h"
#include "match3/session/InputUtils.h"
#include "match3/session/hud/BonusesProvider.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "toolkit/cameras/ResolutionManager.h"

namespace Tallow {

class SettingsPanel;
using QuillEngine::TouchFieldType;

/// Turns touches into places on the board, for the engine to ask for once a frame: where a swipe began, where
/// the player tapped, where twice. A locked board reports nothing.
class BaseTouchControl : public QuillEngine::ITouchProcessor, public IDependent {
public:
    TouchDirection Direction() const override { return _direction; }
    void Update() override;
    Index2D Processing(TouchFieldType type) override;

    /// Touches that it was told are in force.
    bool IsAutomatic = false;
    /// Only the hand of a test run takes any.
    virtual void SetLastTouchInfo(const TouchInfo& touch, Index2D index) {}

protected:
    explicit BaseTouchControl(IGameWorkedGameFieldView& field) : _field(&field) {}

    /// The finger went down, has come far enough for a swipe, has tapped, has tapped twice.
    virtual void TouchBegan(TouchFieldType type) {}
    virtual void TouchSlot() {}
    virtual void TapEnded() {}
    virtual void DoubleClick() {}
    /// The place at a point of the screen, on the board or not.
    virtual Index2D IndexAt(glm::vec2 screenPoint) const { return Index2D::None; }

    Handle<IGameWorkedGameFieldView> _field;
    TouchInfo LastTouchInfo;
    Index2D StartIndex = Index2D::None; // the last place touched
    Index2D TouchIndex = Index2D::None; // the answer
    TouchDirection _direction = TouchDirection::Top;

private:
    static constexpr double TimeToClick = 0.9;
    Dependency<IResolutionManager> ResolutionManager{this};
    Dependency<Tallow::BonusesProvider> BonusesProvider{this};

    /// A shorter way is no swipe.
    float TouchLength() const { return ResolutionManager->RenderDefaultRatio() * 56; }
    bool IsInTimeToClick() const;
    /// From its coming down to a swipe or a tap.
    void FollowFinger();
    /// Only taps on one place count together.
    void CountClick();
    /// Where a bonus is to strike. That has nothing to do with chips tapped before or after.
    Index2D Aimed();

    std::int64_t _frame = -1;
    int _clickCount = 0;
    Index2D _clickIndex;
    double _lastClickTime = 0;
};

/// The player's own hand. Touches count neither while a window is open, nor on the opened settings, nor
/// outside what a tutorial allows.
class DefaultTouchControl : public BaseTouchControl {
public:
    explicit DefaultTouchControl(IGameWorkedGameFieldView& field);

private:
    Dependency<ICamerasContainer> CamerasContainer{this};
    Dependency<Tallow::SettingsPanel> SettingsPanel{this};

    void TouchBegan(TouchFieldType type) override;
    void TouchSlot() override;
    void TapEnded() override;
    void DoubleClick() override;
    Index2D IndexAt(glm::vec2 screenPoint) const override;
    bool IsValid(Index2D index) const;

    Index2D _indexBefore = Index2D::None; // touched before `StartIndex`
};

/// What the tools of a test run tell about their touches.
struct InputContainer {
    static inline bool WithDoubleClick = false;
};

/// The hand of a test run: it is told where it touches, and goes on so until `IsAutomatic` is taken back.
class TestTouchControl : public BaseTouchControl {
public:
    explicit TestTouchControl(IGameWorkedGameFieldView& field) : BaseTouchControl(field) {}

    void SetLastTouchInfo(const TouchInfo& touch, Index2D index) override;
    void Update() override {}
    Index2D Processing(TouchFieldType type) override;
};

} // namespace Tallow
