/*
 * Runs a town character's visibility, place and drawing order. `OnCreated` enters her in the
 * container and subscribes to decorations and building work, which change the layer data that
 * `SetPosition` applies again on each move. Showing and hiding both go through `SetVisible`, which
 * picks the animator state and the point to start it from. The order itself is looked up by
 * building, kind of place and building level.
 */
#include "town/map/characters/MapCharacter.h"

#include "data/config/DataHolder.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"
#include "toolkit/sprites/ObjectSorters.h"
#include "town/map/buildings/BuildingEvents.h"
#include "town/map/decorations/DecorationController.h"

namespace Tallow {

REGISTER_COMPONENT(MapCharacter);

static constexpr std::string_view AppearState = "CharacterAppear", DisappearState = "CharacterDisappear";

CharacterLayerManager::CharacterLayerManager() {
    if (const auto config = DataHolder::Instance().TryGetData<CharacterLayerPositionOnBuildings>())
        _buildings = config->characterLayersPositions;
    else
        Log().Error("CharacterLayerPositionOnBuildings config not found");
}

// An unlisted building or level gives order 0. Levels must match exactly: with entries for 1 and
// 3, level 2 gets 0, not the entry below it.
int CharacterLayerManager::GetLayer(const CharacterLayerData& data, int level) const {
    const auto building =
        std::ranges::find(_buildings, data.BuildingType, &LayerPositionOnLevels::buildingType);
    if (building == _buildings.end()) return 0;
    const auto& layers = data.LayerType == LayerType::Decoration ? building->decorationLayers
                         : data.LayerType == LayerType::Work     ? building->workingLayers
                                                                 : building->layersOnBuilding;
    const auto entry = std::ranges::find(layers, level, &LayerPositionOnBuilding::level);
    return entry == layers.end() ? 0 : entry->layer;
}

MapCharacter::MapCharacter() : Characters(this), Decorations(this) {}

void MapCharacter::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _animations.Value.Init();
    Characters->Add(_type, *this);
    _decorationShown = Decorations->OnShowDecoration.Subscribe([this](const DecorationData& decoration) {
        SetCharacterLayer(decoration.BuildingType, LayerType::Decoration);
        _data.LayerType = LayerType::Default; // from her next move on
    });
    // Only stores the data; her order changes with the next `SetPosition`. The flag stays set from
    // then on, so that `Default` later resolves to `Work`.
    _progress = EventsBus::Listen<BuildingInProgressEvent>([this](const BuildingInProgressEvent& event) {
        _isBuildingOnProgress = true;
        _data = {event.BuildingType, LayerType::Work};
    });
}

void MapCharacter::SetVisible(bool visible) {
    if (std::exchange(_visible, visible) == visible) return;
    // Half-way in or out she turns round where she is, and doesn't flash up in full.
    const bool turnsRound = _animator->State() == (visible ? DisappearState : AppearState);
    // Both clips are taken as mirror images: hidden when 0.3 of the appearing has run, she starts
    // to disappear at 0.7.
    float from = turnsRound ? 1 - _animator->NormalizedTime() : 0;
    // Behind a window nobody sees her come, and the still picture that follows must have her.
    if (visible && !_skeleton->IsVisible()) from = 1;
    _animator->Play(visible ? AppearState : DisappearState, from);
}

Task<> MapCharacter::HideAwaitable() {
    if (!_visible) co_return;
    Hide();
    // Waits for the clip's full length, even where `SetVisible` started it part-way.
    co_await Seconds(_animator->ClipLength(DisappearState));
}

void MapCharacter::SetPosition(glm::vec3 position) {
    Object().SetPosition(ObjectSorterUnitily::SortOrthographic(position));
    // Looks the order up afresh, since the building's level or the player's current level may have
    // changed since the last move.
    SetCharacterLayer(_data.BuildingType, _data.LayerType);
}

void MapCharacter::SetFlipX(bool flipped) {
    glm::vec3 scale = Object().LocalScale();
    // The absolute value makes this set the side rather than toggle it: a scale of -1 flipped
    // again stays -1, and the size is kept.
    scale.x = flipped ? -std::abs(scale.x) : std::abs(scale.x);
    Object().SetLocalScale(scale);
}

void MapCharacter::SetCharacterLayer(BuildingType building, LayerType layer) {
    _data = {building, layer};
    // The passed building is dropped here for that of the current level. While the kind stays
    // `Default`, each later move resolves it again.
    if (layer == LayerType::Default)
        _data = {CurrentLevel->Info().BuildingType, _isBuildingOnProgress ? LayerType::Work : layer};
    _skeleton->SetSortingOrder(
        CharacterLayerManager().GetLayer(_data, Buildings->GetBuildingLevel(_data.BuildingType)));
}

void MapCharacter::OnClick(glm::vec2) { EventsBus::Publish(CharacterClickEvent{_type}); }

// A second character of a type is refused, as lookups by type could reach only one of them.
void MapCharactersContainer::Add(CharacterType type, MapCharacter& character) {
    if (GetCharacter(type)) throw ArgumentError("The town has its " + EnumName(type) + " already");
    _characters[type] = &character;
}

MapCharacter& MapCharactersContainer::Get(CharacterType type) const {
    if (MapCharacter* character = GetCharacter(type)) return *character;
    throw NotFoundError("The town has no " + EnumName(type));
}

} // namespace Tallow
