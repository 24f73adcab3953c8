/*
 * Runs the bonus buttons beside the board. A click ends in a tooltip, the shop or a request to the
 * engine, depending on the padlock and the count. A request costs nothing yet: the bonus is taken
 * when the engine reports it as applied, and the marks are then read afresh from the player's
 * data. The derived buttons decide when the padlock goes on and when the button appears, one of
 * them waiting for its bonus to be named, the hammers comparing levels.
 */
#include "match3/session/bonuses/BonusControls.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/TutorialsData.h"
#include "data/economy/AdditionalContentProvider.h"
#include "data/progress/AppModel.h"
#include "framework/container/DIContainerShell.h"
#include "framework/localization/LocalizationContainer.h"
#include "match3/board/FieldSound.h"
#include "match3/board/motion/Flights.h"
#include "match3/session/bonuses/BuyBonusWindowModelData.h"
#include "match3/session/tutorial/TutorialController.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(BonusesControl);
REGISTER_COMPONENT(HammerBonusControl);
REGISTER_COMPONENT(SledgehammerBonusControl);

void BaseBonusControl::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _btn->AddListener(Bind(this, &BaseBonusControl::OnClick));
    // Purchases made elsewhere can change the count too, so every one of them refreshes the
    // button.
    _purchases = Payments->OnPurchase.Subscribe([this](auto&&...) { UpdateViewState(); });
}

// `BonusType()` must give its final answer by now, as both the picture and the count depend on it.
void BaseBonusControl::Show() {
    image->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(
        AdditionalContentProvider::BuildBonusIconName(int(BonusType()))));
    _btn->Object().SetActive(true);
    UpdateViewState();
}

// Leaves the count and the buy mark as they were; they follow with the next `UpdateViewState`.
void BaseBonusControl::SetPadlock(bool isLocked) {
    _isLocked = isLocked;
    locker->SetActive(isLocked);
    image->SetColor(isLocked ? *LockedColor : Color::White);
    backgroundImage->SetColor(isLocked ? *LockedColor : Color::White);
}

void BaseBonusControl::UpdateViewState() {
    countText->SetValue(std::to_string(Count()));
    // At most one of the two marks is seen: the count with 3 left, the buy mark with 0, neither
    // under the padlock.
    countRoot->SetActive(!_isLocked && Count() > 0);
    _buyRoot->SetActive(!_isLocked && Count() == 0);
}

void BaseBonusControl::OnClick() {
    // Comes before the look at the board, so a padlocked button explains itself even while the
    // board is locked. The shop, in contrast, doesn't open then.
    if (_isLocked) return OnPadlockClick();
    if (GameController->GameField().IsLocked()) return;
    PlayFieldSound(AudioClipNames::BonusClick);
    if (Count() == 0)
        return OpenWindowCommand->Execute<BuyBonusWindowModel>(
            {BonusType(), Bind(this, &BaseBonusControl::UpdateViewState)});
    OnRequested.Raise();
    GameController->SendCommand(QuillEngine::Requests::UseBonusCommand{BonusType()});
}

void BaseBonusControl::OnPadlockClick() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::TabLocked);
    // A button that doesn't stack its tooltips makes a new one only when the handle to the last is
    // empty.
    if (StacksTooltips() || !_padlockTooltip) _padlockTooltip = &CreateTooltip("closed_support_tooltip_key");
}

void BaseBonusControl::SetBonusResult(QuillEngine::BonusResult result) {
    // With any other result the player keeps the bonus.
    if (result != QuillEngine::BonusResult::Applied) return;
    UserDataContainer->bonusesData.TryUseBonus(BonusType(), 1);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
    UpdateViewState();
}

void BaseBonusControl::ShowCancelAnimation() {
    CreateTooltip(Format("cancel_bonus_{0}", EnumName(BonusType())));
}

SceneObject& BaseBonusControl::CreateTooltip(const std::string& key) {
    ClipPlayer& tooltip = cancelAnimation->Instantiate(textRoot.Value);
    tooltip.Object().GetInChildren<Text>()->SetValue(LocalizationExtensions::Localize(key));
    // The tooltip lives as long as its clip. A caller that wants to remember it needs a handle,
    // not the plain reference.
    Flights::DestroyAfter(tooltip.Object(), tooltip.GetClip()->Length);
    return tooltip.Object();
}

void BonusesControl::OnBonusSet(QuillEngine::BonusType type) {
    _bonusType = type;
    // From here on `SetLocked` does nothing, and the padlock stays as it was last set. Type and
    // flag come before `Show`, which already asks for the type.
    _isReady = true;
    Show();
}

void BonusesControl::SetLocked(bool isLocked) {
    if (!_isReady) SetPadlock(isLocked);
}

void AreaDamageBonusControl::OnCreated() {
    // Looked up first, so that a missing lesson throws before the button has any listeners.
    int firstLevel = StarLevel();
    BaseBonusControl::OnCreated();
    // In the kitchen the player's own level decides, elsewhere the one in `AppModel`. If the
    // lesson is at level 12, 11 gives a padlock and 12 none.
    const int level = AppModel::ObjectsType == BuildingType::Kitchen
                          ? UserDataContainer->playerData.GetLevel()
                          : AppModel::Level;
    SetPadlock(level < firstLevel);
    Show();
}

int AreaDamageBonusControl::LevelOfLesson(int tutorialId, const char* tool) {
    auto tutorials = DataHolder::Instance().TryGetData<TutorialsData>();
    for (const TutorialData& lesson : tutorials->Tutorials)
        if (lesson.Id == tutorialId && lesson.TriggerType == TriggerType::StartLevel) return lesson.TriggerId;
    throw ArgumentError(Format("Can't find {0} tutorialData", tool));
}

int HammerBonusControl::StarLevel() const { return LevelOfLesson(TutorialController::HammerId, "hammer"); }

int SledgehammerBonusControl::StarLevel() const {
    return LevelOfLesson(TutorialController::SledgehammerId, "sledgehammer");
}

} // namespace Tallow
