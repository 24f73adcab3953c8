/*
 * Publishes the start before the player runs and, unless the clip loops, the end once the player
 * is done.
 */
#include "town/map/characters/PlayCharacterAnimationCommand.h"

#include "framework/events/EventsBus.h"

namespace Tallow {

Task<> IPlayCharacterAnimationCommand::Play(std::unique_ptr<ISkeletonClipPlayer> player, bool loops) {
    EventsBus::Publish(CharacterThirdTimeAnimationStart{});
    co_await player->PlayAwaitable();
    if (!loops) EventsBus::Publish(CharacterThirdTimeAnimationEnd{});
}

} // namespace Tallow
