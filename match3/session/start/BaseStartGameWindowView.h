#pragma once

#include "analytics/SessionCounters.h"
#include "data/progress/UnlockedBoostersProvider.h"
#include "data/resources/PlayerProfile.h"
#include "match3/session/LevelStart.h"
#include "match3/session/start/BoosterStartItem.h"
#include "match3/session/start/GoalsPanel.h"
#include "match3/session/start/StartWindowsData.h"
#include "ui/loading/LoadSceneCommands.h"
#include "ui/windows/BaseWindowView.h"

namespace Tallow {

/// What every window that starts a level shows.
struct IStartGameData {
    Tallow::LevelType LevelType = Tallow::LevelType::Default;
    int Level = 0;
    Tallow::BuildingType BuildingType = Tallow::BuildingType::Barn;
    std::string HeaderText;
    std::vector<GoalViewData> GoalsViewData;
    std::vector<std::shared_ptr<const Sprite>> ColorDependentSprites;
    std::vector<StartLevelPackageData> PackagesData;
    int SelectedPackageId = NoPackage, BoughtPackageId = NoPackage;
};

/// The frame and the two trays of a start window, in the colour of the level's type.
std::vector<std::shared_ptr<const Sprite>> GetDependentSprites(LevelType type);
/// The packages, marked as the player has reached them. Without a provider all are his.
std::vector<StartLevelPackageData> InitBoosters(std::vector<StartLevelPackageData> packages,
                                                const UnlockedBoostersProvider* unlocked);

/// The door into a level: it shows goals and boosters, charges the chosen ones, and loads the level once.
class StartGameWindowViewBase : public BaseWindowView {
public:
    void OnWindowFocus(bool value) override;

protected:
    virtual const IStartGameData& StartData() const = 0;
    virtual void OnStartClick() = 0;

    void OnAwake() override;
    void OnShow() override;
    /// Without lives the window that sells them opens instead.
    virtual void StartLevel(int level, LevelType levelType, bool withAdvantage);

    Field<Handle<CustomButton>> startButton{this, "StartButton"};
    Dependency<PlayerProfile> Profile{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};

private:
    using Placements = decltype(LevelStart::Boosters);

    void Dress();
    void SetBoosters();
    /// Whether the package of that number goes into the level.
    bool IsTaken(int index) const;
    void UseBoosters();
    Placements GetAllSelectedPackagesData() const;
    void LogStart(const Placements& boosters);

    Field<Handle<Text>> _header{this, "Header"};
    Field<Handle<GoalsPanel>> _goalsPanel{this, "GoalsPanel"};
    Field<std::vector<Handle<BoosterStartItem>>> _boosterItems{this, "BoosterItems"}; // by package type
    Field<std::vector<Handle<Image>>> _colorDependentImages{this, "ColorDependentImages"};
    Field<Handle<Image>> _ribbon{this, "Ribbon"};
    Field<std::vector<Handle<Image>>> _garlands{this, "Garlands"};
    Field<std::vector<Handle<Text>>> _captions{this, "Captions"};

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<AwardsModificatorFactory> AwardsModificators{this};
    Dependency<Match3LevelsLogger> LevelsLogger{this};
    bool _isStartedLevel = false;
};

/// One with its own kind of data.
template <class TData>
class BaseStartGameWindowView : public StartGameWindowViewBase {
public:
    using ViewData = TData;
    void SetData(TData data) { viewData = std::move(data); }

protected:
    const IStartGameData& StartData() const final { return viewData; }

    TData viewData{};
};

} // namespace Tallow
