#include "match3/works/removals/BlastTrails.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "match3/board/motion/FinalGameTweenManager.h"
#include "match3/board/motion/RainbowGameTweenManager.h"
#include "match3/session/LevelEvents.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow::BlastTrails {

static glm::vec3 InInterface(const glm::vec3& position) {
    return DIContainerShell::Container().Resolve<ICamerasContainer>()->WorldToUI(position);
}

void SendToRainbow(const glm::vec3& position, RemoveSources source) {
    EventsBus::Publish(CrossRemovedStarted{position, source});
    RainbowGameTweenManager::Instance()->MoveToRainbow(
        InInterface(position), source,
        [](RemoveSources arrived) { EventsBus::Publish(CrossRemovedCompleted{arrived}); });
}

void SendToCoins(const glm::vec3& position, RemoveSources source) {
    FinalGameTweenManager::Instance()->MoveToCoin(InInterface(position), source,
                                                  [] { EventsBus::Publish(SlotToCoin{}); });
}

} // namespace Tallow::BlastTrails
