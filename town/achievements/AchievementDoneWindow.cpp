/*
 * Fills the announcement of a reached stage: the model looks up the definition and the current
 * stage, logs the event and prepares finished texts and a sprite, which the view copies into its
 * controls before the base class shows it.
 */
#include "town/achievements/AchievementDoneWindow.h"

#include "framework/localization/LocalizationContainer.h"
#include "toolkit/SpriteGetters.h"

namespace Tallow {

REGISTER_COMPONENT(AchievementDoneWindowView);

void AchievementDoneWindowView::OnAwake() {
    _button->AddListener([this] { HideClick_Handler(); });
}

void AchievementDoneWindowView::OnShow() {
    _image->SetSprite(viewData.Image);
    _name->SetValue(viewData.AchievementName);
    _description->SetValue(viewData.AchievementDescription);
    BaseWindowView::OnShow();
}

void AchievementsDoneWindowModel::Init() {
    BaseWindowModelWithData::Init();
    const AchievementData& achievement = Definitions->Get(modelData.AchievementId);
    const int stage = Progress->GetAchievementStage(achievement.Id);
    Analytics->LogAchievementEvent(achievement.Id, stage);
    // The description is a pattern that takes the stage's goal. With `StageValues` of 5, 10 and
    // 25, stage 1 puts in 10. A negative stage means that none is reached, and must not be used as
    // an index, so 0 is put in.
    viewData = {AchievementSpriteGetter::GetAchievementSprite(achievement.IconTemplate),
                LocalizationExtensions::Localize(achievement.Title),
                Format(LocalizationExtensions::Localize(achievement.Description),
                       stage >= 0 ? achievement.StageValues[size_t(stage)] : 0)};
}

} // namespace Tallow
