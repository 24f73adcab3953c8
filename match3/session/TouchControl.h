#pragma once
#include "engine/QuillConfig.h"
#include "framework/container/Dependency.h"
#include "match3/board/IGameWorkedGameFieldView.h"
#include "match3/session/BonusesProvider.h"
#include "platform/interface/Touch.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "toolkit/cameras/ResolutionManager.h"

namespace Tallow {

using QuillEngine::TouchDirection;
using QuillEngine::TouchFieldType;

/// A touch with its history.
struct TouchInfo {
    glm::vec2 Position{}, StartPosition{};
    TouchPhase Phase = TouchPhase::Began;
    int FingerId = 0;

    glm::vec2 TotalDeltaPosition() const { return Position - StartPosition; }
    float Distance() const;
    /// Of the whole way: the last frame's movement is only jitter.
    TouchDirection Direction() const;
};

/// Turns touches into places on the board, for the engine to ask for once a frame: where a swipe began, where the
/// player tapped, where twice. A locked board reports nothing.
class BaseTouchControl : public QuillEngine::ITouchProcessor, public Trackable, public IDependent {
public:
    explicit BaseTouchControl(IGameWorkedGameFieldView& field);

    TouchDirection Direction() const override { return _direction; }
    void Update() override;
    Index2D Processing(TouchFieldType type) override;

protected:
    Dependency<IResolutionManager> ResolutionManager{this};
    Dependency<Tallow::BonusesProvider> BonusesProvider{this};

    /// A finger went down, or moved far enough from where it did, or tapped twice.
    virtual void TouchBegan(const TouchInfo& touch, TouchFieldType type) = 0;
    virtual void TouchSlot(const TouchInfo& touch) = 0;
    virtual void DoubleClick(const TouchInfo& touch) = 0;

    Handle<IGameWorkedGameFieldView> _field;
    Index2D StartIndex = Index2D::None; // the last place touched
    Index2D TouchIndex = Index2D::None; // what this question is answered with
    TouchDirection _direction = TouchDirection::Top;

private:
    static constexpr float TimeToClick = 0.9f;
    void ResetClicks();

    std::optional<TouchInfo> _touch;
    float _touchLength; // a shorter way is no swipe
    int _clickCount = 0;
    double _lastClickTime = 0;
};

/// The player's own hand. Touches on windows and panels, and outside what a tutorial allows, don't count.
class DefaultTouchControl : public BaseTouchControl {
public:
    explicit DefaultTouchControl(IGameWorkedGameFieldView& field);

protected:
    void TouchBegan(const TouchInfo& touch, TouchFieldType type) override;
    void TouchSlot(const TouchInfo& touch) override;
    void DoubleClick(const TouchInfo& touch) override;

private:
    Dependency<ICamerasContainer> CamerasContainer{this};
    Index2D IndexAt(glm::vec2 screenPoint) const;
    bool IsValid(Index2D index) const;
    bool _isWindowOpen = false;
    Subscription _opening, _closing;
};

} // namespace Tallow
