#pragma once
#include "data/config/packs/RainbowData.h"
#include "data/progress/Match3Progression.h"
#include "match3/session/GameController.h"
#include "match3/session/LoyaltyFlagsController.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Image.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"

namespace Tallow {

struct OpenWindowEvent;

/// The cork is in the full bottle; its animator says so.
struct RainbowThrowEvent {};

/// The rainbow meter: a bottle that the trails of blasts fill. Full and corked, it throws its rainbows onto
/// the board as soon as that is at rest, and keeps what is left over.
class RainbowBonus : public Component, public IDependent {
public:
    /// Hides it on a level that doesn't use it. It stays empty while a recorded game is shown.
    void Init(int packagesCount, bool isPlayerMode);
    /// Full and corked.
    bool IsReady() const { return _isReadyToThrow && _isCorkInBottle; }
    /// Throws every whole rainbow. The first one of the level that teaches it waits for this call.
    void Throw();
    /// How many rainbows are in it.
    float Filling() const { return (_currentValue + _growValue) / _data.Total; }

    /// A batch of trails fills it to the top.
    Event<> OnFull;

    void OnUpdate() override;
    void OnDestroyed() override { _events.clear(); }

private:
    /// Whether the level has the meter, and whether it teaches it.
    bool PrepareLevel();
    float GetMultiplier(int packagesCount) const;
    void OnTrailStarted();
    void OnTrailArrived(const CrossRemovedCompleted& e);
    void ApplyBatch();
    void AnimateFill();
    void OnWindowOpened(const OpenWindowEvent& e);

    Dependency<Tallow::GameController> GameController{this};
    Dependency<LoyaltyFlagsController> Loyalty{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Field<Handle<Image>> rainbowMesh{this, "RainbowMesh"}; // its material has "_Filling", from 0 to 1
    Field<Handle<Animator>> animator{this, "Animator"};

    RainbowData _data;
    float _bonusMultiply = 1;
    float _currentValue = 0;
    // The batch: trails that are in the air together.
    float _growValue = 0;
    int _growCount = 0, _currentGrowCount = 0;

    bool _isReadyToThrow = false, _isCorkInBottle = false;
    bool _isTutorialLevel = false, _isFillOnMax = false;
    std::optional<Index2D> _throwIndex;
    std::optional<double> _timeToIdle;
    Tween _fill;
    std::vector<Subscription> _events;
};

} // namespace Tallow
