#pragma once

#include "analytics/events/AmplitudeEventsProvider.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "platform/motion/ClipPlayer.h"
#include "ui/tooltips/TooltipController.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

struct BoosterStartItemData {
    int Index = 0, CountPackages = 0;
    bool IsSelected = false, IsLocked = false, IsUnlockedOnThisLevel = false;
    int UnlockLevel = 0;
    /// Just bought: it counts up, and is then selected.
    bool IsBought = false;
    /// It goes into every level for a time, and costs nothing.
    bool IsInfinite = false;
};

/// Says above an item of a start window why it can't be used.
void RefuseWithTooltip(TooltipController& tooltips, SceneObject& item, const std::string& text);

/// A booster package in a start window. A tap selects it, or sells more of it.
class BoosterStartItem : public Component, public IDependent {
public:
    Tallow::PackageType PackageType() const { return _packageType; }
    /// Whether the player takes it into the level: also while it is still on its way to looking so.
    bool IsEnabled() const { return _isEnabled || _isAboutToBeSelected; }

    void SetSpriteImage(std::shared_ptr<const Sprite> sprite) { _icon->SetSprite(std::move(sprite)); }
    void SetData(const BoosterStartItemData& data);
    /// Its window was covered, or is back.
    void OnWindowFocus(bool isFocused, int countPackages);

    void OnCreated() override;
    void OnUpdate() override;

private:
    void OnTap();
    void Select(bool isSelected);
    Task<> SelectAfterDelay(bool isSelected);
    Task<> Ticking();
    void ShowCount(int count, bool hasAny);
    /// A pack from the bank comes when the store has answered, wherever the player is by then.
    void TakeOverPurchases();
    /// Ends what it was about to do by itself.
    void Settle();
    void OnPackageBought() { _packageUpdated = true; }

    Field<Tallow::PackageType> _packageType{this, "PackageType"};
    Field<Handle<Button>> _button{this, "Button"};
    Field<Handle<Image>> _icon{this, "Icon"}, _countBackground{this, "CountBackground"};
    Field<Handle<Text>> _countLabel{this, "CountLabel"}, _timerLabel{this, "TimerLabel"};
    Field<Handle<SceneObject>> _plus{this, "Plus"}, _infiniteRoot{this, "InfiniteRoot"};
    Field<Handle<SceneObject>> _tickEffect{this, "TickEffect"}; // plays whenever it is switched on
    Field<Handle<ClipPlayer>> _tickAnimation{this, "TickAnimation"};
    Field<std::shared_ptr<const Clip>> _tickClip{this, "TickClip"};
    Field<Handle<Animator>> _stateAnimator{this, "StateAnimator"};

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<TooltipController> Tooltips{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<UserDataContainer> UserData{this};

    BoosterStartItemData _data;
    bool _isEnabled = false, _isAboutToBeSelected = false, _packageUpdated = false;
};

} // namespace Tallow
