#pragma once
#include "platform/interface/Image.h"
#include "platform/interface/PointerEvents.h"
#include "platform/motion/Animator.h"

namespace Tallow {

/// The button that claims an award: dull while there is none, glowing under the finger. Its picture's
/// material has a "_Glow".
class AchievementItemButton : public Component,
                              public IPressHandler,
                              public IHoverHandler,
                              public IClickHandler {
public:
    void Init(Delegate<void()> onClick) { _onClick = std::move(onClick); }
    void SetInteractable(bool isInteractable);

    void OnPointerDown(const PointerEvent&) override { SetGlowing(_isInteractable); }
    void OnPointerUp(const PointerEvent&) override { SetGlowing(false); }
    void OnPointerExit(const PointerEvent&) override { SetGlowing(false); }
    void OnPointerClick(const PointerEvent&) override;

private:
    void SetGlowing(bool isGlowing) { _image->OwnMaterial().SetFloat("_Glow", isGlowing ? *_glow : 0); }

    Field<Handle<Image>> _image{this, "Image"};
    Field<float> _glow{this, "Glow"};
    Field<Color> _inactiveColor{this, "InactiveColor"};
    Delegate<void()> _onClick;
    bool _isInteractable = false;
};

/// The little gift of a row: it waits, hops, or has given way to a tick.
class HomeWindowAwardIcon : public Component {
public:
    void Init(bool isAwardAvailable, bool areAwardsGot) {
        _animator->Play(isAwardAvailable ? "AwardAvailable"
                        : areAwardsGot   ? "AwardsGotState"
                                         : "DefaultState");
    }
    /// The last one is taken.
    Task<> SetGot();

private:
    Field<Handle<Animator>> _animator{this, "Animator"};
};

} // namespace Tallow
