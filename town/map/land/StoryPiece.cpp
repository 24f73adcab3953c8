#include "town/map/land/StoryPiece.h"

#include "framework/container/DIContainerShell.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(StoryPiece);

void StoryPiece::OnCreated() {
    DIContainerShell::BuildUp(*this);
    const int level = Story->GetCurrentLevel();
    const auto covers = [&](glm::vec2 levels) { return levels.x <= level && level <= levels.y; };
    Object().SetActive(covers({*_first, *_last}) && std::ranges::none_of(*_pauses, covers));
}

} // namespace Tallow
