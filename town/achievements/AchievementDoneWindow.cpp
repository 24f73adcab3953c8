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
    const bool isKnown = stage >= 0 && stage < std::ssize(achievement.StageValues);
    viewData = {AchievementSpriteGetter::GetAchievementSprite(achievement.IconTemplate),
                LocalizationExtensions::Localize(achievement.Title),
                Format(LocalizationExtensions::Localize(achievement.Description),
                       isKnown ? achievement.StageValues[size_t(stage)] : 0)};
}

} // namespace Tallow
