#pragma once
#include "toolkit/skeletons/SkeletonClipPlayers.h"
#include "town/map/characters/MapCharacter.h"

namespace Tallow {

/// Plays one of a character's named animations with a kind of clip player. What the girl does by herself
/// waits meanwhile; after one that loops, until her behaviour is begun anew.
class IPlayCharacterAnimationCommand : public IDependent {
public:
    template <class Player>
    Task<> ExecuteAwaitable(CharacterType type, MapCharacterAnimationType animation) {
        const MapCharacter& character = Characters->Get(type);
        const SkeletonAnimationClipData clip = character.Animations().Get(animation);
        co_await Play(SkeletonClipPlayerFactory::Build<Player>(character, clip), clip.Loop);
    }
    template <class Player>
    void ExecuteAsync(CharacterType type, MapCharacterAnimationType animation) {
        _tasks.Run(ExecuteAwaitable<Player>(type, animation));
    }

private:
    static Task<> Play(std::unique_ptr<ISkeletonClipPlayer> player, bool loops);

    Dependency<MapCharactersContainer> Characters{this};
    TaskScope _tasks;
};

} // namespace Tallow
