#pragma once
#include "data/config/DialogueData.h"
#include "data/story/DataFields.h"
#include "data/story/LevelEventsGetter.h"
#include "data/town/BuildingsContainer.h"
#include "framework/container/DIContainerShell.h"
#include "platform/graphics/Rect.h"
#include "town/map/characters/MapCharacter.h"

/// What the player sees first of the open town when he comes back from a win.
namespace Tallow::FirstView {

/// Where an event takes place; none for one that the town doesn't show.
inline std::optional<CameraData> Of(const LevelEventData& event) {
    using enum LevelEventType;
    const DataFields fields(event.Data);
    if (event.Type == Dialogue) {
        glm::vec2 place = fields.Vector(3).ToVector2();
        if (fields.Enum<DialogueType>(0) != DialogueType::MovieText)
            place = MapCharacter::CameraPositionAt({place, 0});
        return CameraData{{place.x, place.y}, fields.Enum<CameraZoom>(1)};
    }
    constexpr LevelEventType AtBuildings[] = {Building,   OpenBuilding, Upgrade,    Decoration,
                                              OpenAmulet, AddWorker,    ShowLocker, UnlockArea};
    if (!std::ranges::count(AtBuildings, event.Type)) return {};
    const auto buildings = DIContainerShell::Container().Resolve<BuildingsContainer>();
    const glm::vec2 place = buildings->GetBuilding(fields.Enum<BuildingType>(0)).CameraPosition();
    return CameraData{{place.x, place.y}};
}

/// Of that level's town.
inline CameraData Of(int level) {
    for (const LevelEventData& event : LevelEventDatasContainer::GetEventData(level))
        if (const auto view = Of(event)) return *view;
    throw NotFoundError(Format("Level {0} leads the camera nowhere", level));
}

/// What every screen shows of it, between the bars and buttons.
inline Rect AreaOf(const CameraData& view) {
    const glm::vec2 middle = view.CameraPosition.ToVector2(),
                    reach = float(view.CameraZoom) * glm::vec2(1.1f, 0.8f);
    return Rect::Between(middle - reach, middle + reach);
}

} // namespace Tallow::FirstView
