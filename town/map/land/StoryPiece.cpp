/*
 * Switches its object on or off once, when it is created, by the current level of the story.
 */
#include "town/map/land/StoryPiece.h"

#include "framework/container/DIContainerShell.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(StoryPiece);

bool StoryPiece::StandsAt(int level) const {
    // Both ends count: a pause of 3 to 5 hides levels 3, 4 and 5.
    const auto covers = [&](glm::vec2 levels) { return levels.x <= level && level <= levels.y; };
    return covers({*_first, *_last}) && std::ranges::none_of(*_pauses, covers);
}

void StoryPiece::OnCreated() {
    DIContainerShell::BuildUp(*this);
    Object().SetActive(StandsAt(Story->GetCurrentLevel()));
}

} // namespace Tallow
