/*
 * Lets the player choose between two profiles, the server's and the device's, with a second tap to
 * confirm. The model turns the figures into strings and gives the view a handler for each answer.
 * The view keeps the choice that awaits its confirmation in _armed, and Arm redraws both panels,
 * the icon and the description to match.
 */
#include "town/windows/system/SyncWindow.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

REGISTER_COMPONENT(SyncWindowPanel);
REGISTER_COMPONENT(SyncWindowView);

void SyncWindowModel::Init() {
    BaseWindowModelWithData::Init();
    // Level and Gold are the figures of the Load panel, CurrentLevel and CurrentGold those of the
    // Leave panel.
    viewData = {.Level = std::to_string(modelData.Level),
                .Gold = std::to_string(modelData.Gold),
                .CurrentLevel = std::to_string(modelData.CurrentLevel),
                .CurrentGold = std::to_string(modelData.CurrentGold),
                .onLoadClickHandler = Bind(this, &SyncWindowModel::OnLoadClick),
                .onLeaveClickHandler = Bind(this, &SyncWindowModel::OnLeaveClick)};
}

void SyncWindowModel::Show() {
    Log().Info("Show");
    const std::string banner = "bnr_synch";
    _banner = AssetLoadManager->ReleaseAtEnd(banner);
    ShowAfter(
        AssetLoadManager->LoadSpriteAsync(banner, [this](auto sprite) { viewData.BannerImage = sprite; }));
}

void SyncWindowModel::OnLoadClick() {
    Log().Info("Load data from server!");
    modelData.OnSelectCloud();
}

void SyncWindowModel::OnLeaveClick() {
    Log().Info("Leave data from device!");
    modelData.OnSelectLocal();
}

void SyncWindowView::OnShow() {
    _banner->SetSprite(viewData.BannerImage);
    _loadPanel->Init(viewData.Level, viewData.Gold, [this] { OnTap(Choice::Load); });
    _leavePanel->Init(viewData.CurrentLevel, viewData.CurrentGold, [this] { OnTap(Choice::Leave); });
    // Each showing begins with nothing armed, whatever was tapped before.
    Arm(Choice::None);
    BaseWindowView::OnShow();
}

void SyncWindowView::OnTap(Choice choice) {
    // From None a tap on Load arms Load. A second tap on Load equals _armed and goes on to the
    // handler; a tap on Leave instead only returns to None, so Leave then takes two more taps.
    if (choice != _armed) return Arm(_armed == Choice::None ? choice : Choice::None);
    // An answer that fails mustn't leave the player in a window without a way out.
    Guarded("The choice of a profile",
            choice == Choice::Load ? viewData.onLoadClickHandler : viewData.onLeaveClickHandler);
    HideClick_Handler();
}

void SyncWindowView::Arm(Choice choice) {
    _armed = choice;
    auto show = [choice](SyncWindowPanel& panel, Choice own) {
        if (choice == Choice::None) return panel.SetDefault();
        choice == own ? panel.SetConfirmation() : panel.SetCancel();
    };
    show(**_loadPanel, Choice::Load);
    show(**_leavePanel, Choice::Leave);
    _attentionIcon->SetActive(choice == Choice::None);
    _descriptionText->SetValue(
        LocalizationExtensions::Localize(choice == Choice::None   ? "sync_window_description_key"
                                         : choice == Choice::Load ? "sync_window_load_description_key"
                                                                  : "sync_window_leave_description_key"));
}

void SyncWindowPanel::Init(const std::string& level, const std::string& gold, Delegate<void()> onClick) {
    // OnShow runs this each time. With an old listener left, one press would call OnTap twice,
    // arming the choice and confirming it at once.
    _confirmButton->ClearListeners();
    _confirmButton->AddListener(std::move(onClick));
    _level->SetValue(level);
    _gold->SetValue(gold);
    SetDefault();
}

// Sets all of these parts at each call, so nothing of the former look stays behind in them.
void SyncWindowPanel::Wear(const Look& look, bool isChosen, float opacity) {
    _buttonText->SetValue(LocalizationExtensions::Localize(look.TextKey));
    _buttonText->SetMaterial(look.TextMaterial);
    _panel->SetSprite(look.Panel);
    _button->SetSprite(look.Button);
    _icon->SetSprite(look.Icon);
    _confirmIcon->SetActive(isChosen);
    _group->SetAlpha(opacity);
}

} // namespace Tallow
