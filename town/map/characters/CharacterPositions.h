#pragma once
#include "data/town/BuildingsContainer.h"
#include "town/map/characters/CharacterEvents.h"

namespace Tallow {

/// Where each character was last moved to. It outlives the town's scene, but isn't stored.
class CharactersPositionsContainer {
public:
    void SavePosition(CharacterType type, glm::vec3 position) { _changedPositions[type] = position; }
    const glm::vec3* TryGetPosition(CharacterType type) const { return _changedPositions.TryGet(type); }

private:
    OrderedMap<CharacterType, glm::vec3> _changedPositions;
};

/// Tells where a character belongs.
class CharacterPositionDataProvider : public IDependent {
public:
    /// Where she was last moved to, else at home.
    glm::vec3 GetPosition(CharacterType type) const {
        const glm::vec3* saved = Positions->TryGetPosition(type);
        return saved ? *saved : GetDefaultPosition();
    }
    glm::vec3 GetDefaultPosition() const { return ViewOrHome(BuildingType::Home).WorkingPosition().Position; }
    void SavePosition(CharacterType type, glm::vec3 position) { Positions->SavePosition(type, position); }

    /// The home stands in for a building that the story has yet to show.
    IBuildingView& ViewOrHome(BuildingType building) const {
        return Buildings->GetBuilding(Buildings->HasView(building) ? building : BuildingType::Home);
    }

private:
    Dependency<CharactersPositionsContainer> Positions{this};
    Dependency<BuildingsContainer> Buildings{this};
};

} // namespace Tallow
