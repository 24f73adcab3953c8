#pragma once
#include "framework/helpers/EngineExtensions.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"

namespace Tallow {

/// The praise of the award screen: it comes in the middle, and makes room for the coin.
class WellDoneWritingContainer : public Component {
public:
    Task<> ShowWellDoneAwaitable() { return EngineExtensions::PlayAwaitable(&**_animator, "Show"); }
    Task<> MoveToReadyAwaitable() { return EngineExtensions::PlayAwaitable(&**_animator, "MoveToReady"); }
    Task<> HideAwaitable() { return EngineExtensions::PlayAwaitable(&**_animator, "Hide"); }

private:
    Field<Handle<Animator>> _animator{this, "Animator"};
};

/// The doubling on the big coin's face.
class WellDoneCoinView : public Component {
public:
    void SetX2Text(int coins) { _x2Text->SetValue(std::to_string(coins)); }
    /// The coins are doubled.
    Task<> ShowAwaitableX2() { return EngineExtensions::PlayAwaitable(&**_animator, "IncreaseX2"); }
    /// They could be.
    void PlayCoinsSwitchAnimation() { _animator->Play("SwitchToX2"); }
    void StopCoinsSwitchAnimation() { _animator->Play("Disable"); }
    /// Takes all writing off the coin.
    void HideX2Components() { Object().SetActive(false); }

private:
    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<Handle<Text>> _x2Text{this, "X2Text"};
};

} // namespace Tallow
