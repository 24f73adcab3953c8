#pragma once
#include "toolkit/audio/AudioCommands.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/map/buildings/BuildingBuilder.h"
#include "town/map/characters/CharacterMover.h"
#include "town/map/decorations/DecorationController.h"
#include "ui/windows/OpenWindowCommand.h"

/// The level events in which the town grows.
namespace Tallow {

/// "Mill/Far/1.5": the building rises to the stage that the level gives it.
class NewBuildingLevelEventProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override {
        return Builder->UpdateBuildingViewAsync(_building, {}, _zoom, _zoomTime);
    }
    Task<> SkipEvent() override { return ExecuteView(); }

    Dependency<BuildingBuilder> Builder{this};
    BuildingType _building{};
    CameraZoom _zoom = CameraZoom::Middle;
    float _zoomTime = 0;
};

/// "Barn": it is unlocked as the queue is built, and appears without a show.
class OpenBuildingLevelEventProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override;

    Dependency<BuildingBuilder> Builder{this};
    BuildingType _building{};
};

/// "Home/2/10/-3/flip/100/200": a window announces the decoration, then it is put up. One with skins comes
/// again at each visit until the player has dressed it.
class BuildDecorationLevelEventProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override;
    bool IsOwned() const;

    Dependency<DecorationController> Decorations{this};
    Dependency<CharacterMover> Mover{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<IAudioCommandsExecuter> Audio{this};
    Dependency<UserDataContainer> UserData{this};
    DecorationData _decoration;
    std::optional<FlippablePosition> _girlsPlace;
};

/// Notes in the log that the level brings a present.
class PresentLevelEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;
};

} // namespace Tallow
