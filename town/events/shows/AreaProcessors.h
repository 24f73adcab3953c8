#pragma once
#include "town/events/CharacterProcessors.h"
#include "town/map/buildings/BuildingBuilder.h"
#include "town/map/characters/PlayCharacterAnimationCommand.h"
#include "town/map/environment/EnvironmentController.h"
#include "town/map/lockers/LockerAreas.h"
#include "ui/windows/OpenWindowCommand.h"

/// The level events of the town's closed areas.
namespace Tallow {

/// "Forest/true/8": work begins on a closed area, and the girl talks of it for so many seconds.
class ShowLockerEventProcessor : public SpeakingLevelEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override;

    Dependency<LockersContainer> Lockers{this};
    Dependency<LockerAreaViewsFactory> LockerViews{this};
    BuildingType _building{};
    int _dialogueTime = 5;
    Handle<LockerArea> _locker, _placeholder;
};

/// "Bridge/Bridge,Apiary/false": a window announces the area, the work there fades, and its own building, the
/// first of the list, rises. With "true" the window leaves that one out.
class UnlockAreaEventProcessor : public SpeakingLevelEventProcessor {
protected:
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override;
    Task<> SkipEvent() override { return Unlock(); }

    Task<> Announce();
    LockerArea& Locker() const { return LockerViews->Get(_area); }
    /// The area's other buildings appear meanwhile.
    Task<> HideLocker();

    Dependency<BuildingBuilder> Builder{this};
    BuildingType areaBuilding{};

private:
    Task<> Unlock();

    Dependency<LockerAreaViewsContainer> LockerViews{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    BuildingType _area{};
    std::vector<BuildingType> _buildings;
};

/// "Forest/Forest,Livestock/false/0/key,other_key": the same with a scene, in which the girl clears the
/// pasture, cheers and says these lines.
class UnlockAreaForestEventProcessor : public UnlockAreaEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override;
    Task<> FadePlaceholder();
    Task<> FadeAfter(double seconds, std::vector<Handle<Renderer>> pieces);

    Dependency<EnvironmentController> Environment{this};
    Dependency<IPlayCharacterAnimationCommand> Animations{this};
    Handle<BuildingEnvironmentPlaceholder> _placeholder;
    std::vector<DialogueData> _lines;
};

} // namespace Tallow
