#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/progress/Match3Progression.h"
#include "ui/IMonetizationService.h"
#include "ui/hud/ResourcePanels.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Counts down to the end of the first purchase's discount, and then switches itself off.
class PlayerResourceDiscountTimer : public Component {
public:
    void Init(int endTime) { _endTime = endTime; }
    void OnUpdate() override;

private:
    Field<Handle<Text>> _timerLabel{this, "TimerLabel"};
    std::optional<int> _endTime;
};

/// Keeps the HUD's counters at what the player has, and answers their plus buttons.
class PlayerResourcesUI : public Component, public IDependent {
public:
    /// Where flying coins go.
    SceneObject& GoldIconTransform() const { return **_goldIcon; }
    ResourcePanelUI& GoldPanel() const { return **_goldPanel; }
    // Only what is shown, while coins fly. A change of the gold meanwhile shows all of it, and coins that
    // land later add nothing.
    void AddGoldValue(int value) {
        _goldPanel->SetValue(std::min(LimitedSum(_goldPanel->GetCurrentValue(), value), Profile->Gold()));
    }
    void SubstractGoldValue(int value) { AddGoldValue(-value); }
    /// Shows the discount's timer if the discount runs.
    void InitDiscount();
    /// The way to more lives, friends' ones among them.
    void OnLivesPlusClick();

    void OnStarted() override;

private:
    void RefreshGold() { _goldPanel->SetValue(Profile->Gold()); }
    void RefreshLives() { _livesPanel->SetValue(Profile->Lives()); }
    bool ArePlusButtonsOpen() const;
    void OnGoldPlus();

    Field<Handle<ResourcePanelUI>> _livesPanel{this, "LivesPanel"}, _goldPanel{this, "GoldPanel"};
    Field<Handle<SceneObject>> _goldIcon{this, "GoldIcon"};
    Field<Handle<PlayerResourceDiscountTimer>> _discountTimer{this, "DiscountTimer", Optional};
    Dependency<PlayerProfile> Profile{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<IMonetizationService> MonetizationService{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<IFirstPaymentDiscount> Discount{this};
    Subscription _gold, _lives, _discountEnd;
};

} // namespace Tallow
