/*
 * Picks the sprite for a building's window: the building's level and its enum name with _context
 * go to NameInStage, which settles the sprite's name for that stage.
 */
#include "town/windows/buildings/BuildingPicture.h"

#include "data/town/BuildingsContainer.h"
#include "framework/container/DIContainerShell.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

std::shared_ptr<const Sprite> BuildingPicture(BuildingType building) {
    const int stage = DIContainerShell::Container().Resolve<BuildingsContainer>()->GetBuildingLevel(building);
    const auto& sprites = *SpriteAtlasesContainer::Instance();
    return sprites.GetUiSprite(sprites.NameInStage(EnumName(building) + "_context", stage));
}

} // namespace Tallow
