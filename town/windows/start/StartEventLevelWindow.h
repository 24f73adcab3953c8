#pragma once

#include "match3/session/start/BaseStartGameWindowView.h"
#include "platform/interface/Slider.h"
#include "town/windows/start/StoredGoalsViewDataProviders.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// The kitchen is to take no touches, or to take them again.
struct LockUiEvent {
    bool IsLocked = false;
};

struct StartEventLevelWindowViewData : IStartGameData {
    /// The level's place in its event, from 1.
    int LevelIndex = 0;
};

/// The kitchen's window before a level, with a bar of the event's levels and presents.
class StartEventLevelWindowView : public BaseStartGameWindowView<StartEventLevelWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/StartEventLevelWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    void OnStartClick() override;
    void HideTap_Handler() override { CloseButtonHandler(); }
    void CloseButtonHandler();
    void ShowProgress(int levelsDone);

    Field<Handle<Slider>> _progress{this, "Progress"};
    Field<Handle<SceneObject>> _fill{this, "Fill"};
    Field<std::shared_ptr<const Sprite>> _checkmark{this, "Checkmark"};
    Field<std::vector<int>> _awardLevels{this, "AwardLevels"};
    Field<std::vector<Handle<Image>>> _awardImages{this, "AwardImages"}; // one for each of those
};

/// All boosters can be taken there.
class StartEventLevelWindowModel
    : public BaseWindowModelWithData<StartEventLevelWindowModelData, StartEventLevelWindowView> {
    void Init() override;

    Dependency<CookingEventGoalsViewDataProvider> Goals{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
};

} // namespace Tallow
