#pragma once

#include "data/economy/CumulativeOfferProvider.h"
#include "match3/session/start/BaseStartGameWindowView.h"
#include "platform/interface/InputField.h"
#include "town/achievements/progress/UnwatchedAchievementsContainer.h"
#include "town/tutorials/StartLevelWindowTutorial.h"
#include "town/windows/start/LevelRewardContainers.h"
#include "town/windows/start/StartLevelWindowSupportView.h"

namespace Tallow {

struct StartLevelWindowViewData : IStartGameData {
    SupportViewData SupportBuildingData, AdvantageData;
    Color TextColor;
};

/// The town's window before a level: goals, reward, boosters and helpers.
class StartLevelWindowView : public BaseStartGameWindowView<StartLevelWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/StartLevelWindow";
    /// The first that the player starts himself: its window only leads on.
    static constexpr int GuidedLevel = 2;

    /// A helper may have been hired in a window above.
    void ShowSlots(const SupportViewData& worker, const SupportViewData& amulet);

    // For the tutorials
    void ShowArrow(PackageType type);
    void ShowArrowStartButton();
    void HideArrow() { _arrow->SetActive(false); }
    void TutorialAdvantagesSwitchHandler() { _supportView->TutorialAdvantagesSwitchHandler(); }

    void OnWindowFocus(bool value) override;

private:
    void OnAwake() override;
    void OnShow() override;
    void OnStartClick() override;
    void HideTap_Handler() override;
    void CloseButtonHandler();
    void DrawReward();
    void ShowArrowAt(glm::vec3 place);

    Field<std::vector<Handle<Text>>> _inkTexts{this, "InkTexts"}; // those that stand on the sheet itself
    Field<Handle<StartLevelWindowSupportView>> _supportView{this, "SupportView"};
    Field<Handle<SceneObject>> _awardRoot{this, "AwardRoot"}, _extraRoot{this, "ExtraRoot"};
    Field<Handle<SceneObject>> _couponsHard{this, "CouponsHard"}, _couponsSuperHard{this, "CouponsSuperHard"};
    Field<Handle<SceneObject>> _arrow{this, "Arrow"};
    Field<std::vector<float>> _arrowXIndexes{this, "ArrowXIndexes"};
    Field<Handle<InputField>> _levelInput{this, "LevelInput"}; // for developers: another level to play

    Dependency<LevelRewardContainerBuilder> RewardBuilder{this};
    Dependency<StartLevelWindowTutorial> Tutorial{this};
    Dependency<UnwatchedAchievementsContainer> Achievements{this};
    Dependency<CumulativeOfferProvider> Coupons{this};
    Handle<ILevelRewardContainer> _reward;
};

} // namespace Tallow
