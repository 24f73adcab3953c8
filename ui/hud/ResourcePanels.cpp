/*
 * Writes a resource's value to its panel and, for the lives, the time as well. The refill time
 * arrives by subscription, while the countdown of unlimited lives is redone at each update. In the
 * Match3 scene neither runs.
 */
#include "ui/hud/ResourcePanels.h"

#include "data/economy/MonetizationExtensions.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/TimeExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/scene/Scenes.h"

namespace Tallow {

REGISTER_COMPONENT(ResourcePanelUI);
REGISTER_COMPONENT(LifesPanelUI);

void ResourcePanelUI::Init(Delegate<void()> onPlus) {
    if (_plusButton) _plusButton->AddListener(std::move(onPlus));
}

void ResourcePanelUI::SetValue(int value) {
    // The first value never bumps, as there is none to compare with; after that 5 to 7 does and 7
    // to 5 doesn't.
    if (_bump && _currentValue && value > *_currentValue) _bump->Play();
    _currentValue = value;
    _valueText->SetValue(MonetizationExtensions::CountToBankView(value));
    Layout::Rebuild();
}

void ResourcePanelUI::SetCanvasOrder(int order) {
    for (const auto& canvas : *_canvases) canvas->SetSortingOrder(order++);
}

void LifesPanelUI::OnStarted() {
    DIContainerShell::BuildUp(*this);
    if (Scenes::Active().Name() == "Match3") return;
    _ticks = Updater->OnTimerUpdated.Subscribe(Bind(this, &LifesPanelUI::ShowRefillTime));
    ShowRefillTime(Updater->TimeLeft());
}

void LifesPanelUI::OnUpdate() {
    // No subscription means that OnStarted returned early, in the Match3 scene.
    if (!_ticks) return;
    const bool isUnlimited = InfinityLives->IsActive();
    _valueText->Object().SetActive(!isUnlimited);
    _infinityIcon->SetActive(isUnlimited);
    if (isUnlimited)
        _timerText->SetValue(TimeExtensions::ToInfiniteLivesString(InfinityLives->EndTime() -
                                                                   ServerTime::ToUnixTimeSeconds()));
    else if (Profile->IsMaxLives())
        ShowRefillTime("");
}

void LifesPanelUI::ShowRefillTime(const std::string& time) {
    // Unlimited lives own the label, so a tick mustn't overwrite their countdown. An empty time
    // stands for full lives.
    if (!InfinityLives->IsActive())
        _timerText->SetValue(time.empty() ? LocalizationExtensions::Localize("all_lifes_key") : time);
}

} // namespace Tallow
