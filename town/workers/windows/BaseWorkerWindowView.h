#pragma once
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/progress/StoryEnd.h"
#include "data/story/BuildingLevels.h"
#include "town/workers/WorkersController.h"
#include "town/workers/windows/BaseHelperWindowView.h"
#include "town/workers/windows/WorkerWindowsData.h"

namespace Tallow {

/// A window in which a worker is hired, for a time or for good. It counts down a hire that runs.
class BaseWorkerWindowView : public BaseHelperWindowView, public ITimerDependent<std::string> {
protected:
    void OnAwake() override;
    void OnHide() override;

    virtual void HireForTime() = 0;
    virtual void HireForEver() = 0;

    /// Without OK button and arrow. It says when he can be hired, if not now but later.
    Page PageOf(const WorkerWindowViewData& data) const;
    /// His buttons, unless OK stands in their place, and his timer.
    void ShowTerms(const WorkerWindowViewData& data, bool sells);
    /// Nobody is sold while the levels are another building's, or when there are none left.
    bool IsOfThisLevel(const WorkerInfo& worker) const {
        return LevelInfo->Info().BuildingType == worker.ForBuilding && !StoryEnd->IsReached();
    }
    /// `kind` is the analytics' name for his kind.
    bool PayHire(const WorkerInfo& worker, const char* kind, int price, bool forEver);

    Dependency<WorkersController> Workers{this};
    Dependency<BuildingLevels> Levels{this};

private:
    void OnTimerStart(std::string timeLeft) override { OnTimerTick(std::move(timeLeft)); }
    void OnTimerTick(std::string timeLeft) override { _inProgressTimerText->SetValue(std::move(timeLeft)); }
    void OnTimerExpired() override { _inProgressObject->SetActive(false); }

    Field<Handle<BuyButton>> _temporalHireButton{this, "TemporalHireButton"},
        _eternalHireButton{this, "EternalHireButton"};
    Field<Handle<SceneObject>> _inProgressObject{this, "InProgressObject"};
    Field<Handle<Text>> _inProgressTimerText{this, "InProgressTimerText"};
    Dependency<CurrentLevelInfoContainer> LevelInfo{this};
    Dependency<Tallow::StoryEnd> StoryEnd{this};
    std::unique_ptr<StringTimerModel> _stringTimerModel;
};

/// The words on a window's OK button: those of that key, or plain ones without.
std::string HelperOkText(const std::string& key);

} // namespace Tallow
