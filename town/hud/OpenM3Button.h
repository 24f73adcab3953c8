#pragma once
#include "analytics/events/AllAnalytics.h"
#include "data/economy/CumulativeOfferProvider.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "town/hud/OpenStartLevelWindowCommand.h"
#include "ui/hud/HUDView.h"
#include "ui/hud/PointersController.h"

namespace Tallow {

/// Asks for the arrow above the play button, until that is pressed.
struct ShowPlayBtnArrowEvent {};

/// The coupons on the play button that a hard level is worth.
class CumulativeCouponItem : public Component, public IDependent {
public:
    void Show(bool isOneTicket);
    /// Called by its clip; it sounds once for each `Show`.
    void PlayShowCouponsSound();

private:
    Field<Handle<Animator>> _animator{this, "Animator"};
    Dependency<IAudioCommandsExecuter> Audio{this};
    bool _canPlaySound = false, _isOneTicket = false;
};

/// The town's play button: it shows the next level and how hard that is. Features may lock it, or make the
/// next press wait for them.
class OpenM3Button : public Component, public IDependent, public IPointerTransformHolder {
public:
    /// Its name among the targets of the `PointersController`.
    static constexpr std::string_view PointerTarget = "OpenM3Button";
    /// Raised by a press that is accepted, before it waits.
    Event<> OnClickBeforeDelay_Event;

    bool IsClickLocked() const { return _locksCount > 0; }
    /// True adds a lock, false takes one away.
    void SetClickLocked(bool isLocked) { _locksCount = std::max(0, _locksCount + (isLocked ? 1 : -1)); }
    void AddNextClickDelay(std::function<Task<>()> step) { _clickDelayers.push_back(std::move(step)); }
    void UpdateCumulativeOfferContent();
    void PlayShakeAnimation() { Tasks().Run(Shake()); }
    SceneObject& PointerTransform() const override { return **_pointerTransform; }

    void OnCreated() override;
    void OnStarted() override { Refresh(); }

private:
    void Refresh();
    /// The coupons that the next level is worth now, or none.
    CumulativeCouponItem* Coupons() const;
    void OnHudShown();
    void ShowArrow();
    void LogArrowStep(const std::string& reason);
    Task<> Press();
    Task<> Shake();

    Field<Handle<CustomButton>> _button{this, "Button"};
    Field<Handle<Text>> _levelNumText{this, "LevelNumText"};
    Field<Handle<SceneObject>> _arrow{this, "Arrow"}, _pointerTransform{this, "PointerTransform"};
    Field<Handle<CumulativeCouponItem>> _couponsHard{this, "CouponsHard"},
        _couponsSuperHard{this, "CouponsSuperHard"};
    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<Handle<Image>> _background{this, "Background"}, _shine{this, "Shine"};

    Dependency<CurrentLevelInfoContainer> LevelInfo{this};
    Dependency<PointersController> Pointers{this};
    Dependency<OpenStartLevelWindowCommand> StartLevelWindowCommand{this};
    Dependency<AllAnalytics> Analytics{this};
    Dependency<CumulativeOfferProvider> CouponOffer{this};
    Dependency<HUDView> Hud{this};

    std::vector<std::function<Task<>()>> _clickDelayers;
    int _currentLevel = 0; // for which the arrow is shown
    int _locksCount = 0;
    bool _isPressing = false;
    Subscription _arrowRequests;
};

} // namespace Tallow
