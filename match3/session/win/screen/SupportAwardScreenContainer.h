#pragma once
#include "data/story/BuildingLevels.h"
#include "data/town/WorkersContainer.h"
#include "match3/session/M3GameDetails.h"
#include "match3/session/win/screen/SpecialRewardContainer.h"
#include "platform/interface/Canvas.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

class WellDoneScreenContainer;

/// The support worker of the level's building on the award screen. At work, he doubles the big coin; idle, he
/// offers to now and then, unless the levels move on to another building.
class SupportAwardScreenContainer : public Component, public IDependent {
public:
    void InitContainer(WellDoneScreenContainer& wellDone);
    /// Ends when there is nothing more to show or to answer.
    Task<> RunAwaitable();
    void Hide() { _offer->SetActive(false); }

private:
    WorkerInfo Slot() const { return {M3GameDetails->FromBuilding(), WorkerType::Support}; }
    bool IsHaveWorkerContainer() const { return Workers->GetWorker(Slot()) != nullptr; }
    bool IsHaveActiveWorker() const;
    /// The first time, and then at every third chance if a quarter of an hour has passed.
    bool IsCanShowScreen() const;

    Task<> ShowDoubling();
    Task<> Offer();
    Task<> Hire();
    /// All that the window of hiring would collide with.
    void ShowSurroundings(bool isShown);

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<WorkersContainer> Workers{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::M3GameDetails> M3GameDetails{this};
    Dependency<BuildingLevels> Levels{this};

    Field<Handle<SceneObject>> _offer{this, "Offer"};
    Field<Handle<CustomButton>> _buySupportButton{this, "BuySupportButton"},
        _discardSupportButton{this, "DiscardSupportButton"};
    Field<Handle<Image>> _supportIcon{this, "SupportIcon"};
    Field<Handle<SpecialRewardContainer>> _specialRewardContainer{this, "SpecialRewardContainer"};
    Field<Handle<CanvasGroup>> _writingCanvas{this, "WritingCanvas"};
    WellDoneScreenContainer* _wellDoneScreen = nullptr; // of the same screen
};

} // namespace Tallow
