/*
 * Registers five singletons for the town's characters, from their container to their dialogues,
 * and resolves none of them, so this step needs nothing from the container beforehand.
 */
#include "app/dependencies/CharacterDependencies.h"

#include "framework/container/Container.h"
#include "town/map/characters/CharacterMover.h"
#include "town/map/characters/PlayCharacterAnimationCommand.h"
#include "town/map/characters/behaviour/CharacterClickProcessor.h"

namespace Tallow {

void BuildTownCharacters(Container& container) {
    container.RegisterSingleton<MapCharactersContainer>();
    container.RegisterSingleton<CharacterPositionDataProvider>();
    container.RegisterSingleton<CharacterMover>();
    container.RegisterSingleton<IPlayCharacterAnimationCommand>();
    container.RegisterSingleton<MainCharacterDialoguesContainer>();
}

} // namespace Tallow
