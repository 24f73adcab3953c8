#pragma once
#include "data/config/packs/StartBundleMapData.h"
#include "economy/offers/OfferService.h"
#include "economy/town/StartBundleBox.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/events/VisitWindows.h"
#include "town/map/characters/CharacterMover.h"

namespace Tallow {

/// The parcel arrives: Hazel finds it, and the player's tap on it opens the start bundle.
class StartBundleEventProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields&) override { _room = Visit->Expect(); }
    Task<> ExecuteView() override;
    /// Until the parcel is tapped or gone; nothing else answers meanwhile.
    Task<> Introduce(Handle<StartBundleBox> box, const StartBundleMapData& story);

    Dependency<CameraMovementController> TownCamera{this};
    Dependency<CharacterMover> Mover{this};
    Dependency<MapCharactersContainer> Characters{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<StartBundleObjectsMapContainer> MapObjectsContainer{this};
    Dependency<PointersController> Pointers{this};
    Dependency<OfferService> Offers{this};
    Dependency<VisitWindows> Visit{this};
    Subscription _room; // for its window
};

} // namespace Tallow
