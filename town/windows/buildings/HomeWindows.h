#pragma once
#include "data/resources/HomeLevelsProfile.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "town/achievements/list/AchievementList.h"
#include "town/windows/buildings/AnnouncingWindowView.h"
#include "ui/controls/ProgressBar.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct HomeWindowViewData {
    std::string DayText, ProgressText, DayProgressText;
    float LevelUpProgress = 0;
    int DaysForLevelUp = 0;
    int UnwatchedAchievementId = -1;
    int HomeLevel = 0;
};

/// The day, the home's way to its next stage, and the list of achievements.
class HomeWindowView : public BaseWindowViewWithData<HomeWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/HomeWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    /// Beside an award to claim it does nothing.
    void HideTap_Handler() override;
    void NotReceivedReward();

    Field<Handle<Text>> _dayText{this, "DayText"}, _progressText{this, "ProgressText"},
        _dayProgressText{this, "DayProgressText"};
    Field<Handle<Image>> _homeImage{this, "HomeImage"};
    Field<Handle<CustomButton>> _okButton{this, "OkButton"};
    Field<Handle<ProgressBar>> _progressBar{this, "ProgressBar"};
    Field<Handle<AchievementList>> _achievements{this, "Achievements"};
};

/// It is opened with the achievement to point at, or -1.
class HomeWindowModel : public BaseWindowModelWithData<int, HomeWindowView> {
    void Init() override;

    Dependency<HomeLevelsProfile> Home{this};
    Dependency<NewDayTracker> Days{this};
};

/// Shows the home as it is about to be. A tap beside it does nothing.
class UpgradeHouseWindowView : public AnnouncingWindowView<BaseWindowView> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/UpgradeHouseWindow";

private:
    void OnShow() override;
    void HideTap_Handler() override {}

    Field<Handle<Image>> _homeImage{this, "HomeImage"};
    Dependency<HomeLevelsProfile> Home{this};
};

class UpgradeHouseWindowModel : public BaseWindowModel<UpgradeHouseWindowView> {};

} // namespace Tallow
