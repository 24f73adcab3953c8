/*
 * Taps a won level to its end, turning down the support offer on the way, and then awaits the
 * scene that follows.
 */
#include "tests/driver/Driver.h"

#include "data/progress/AppModel.h"
#include "platform/graphics/Window.h"
#include "platform/scene/Scenes.h"

namespace Tallow {

void Driver::TapTheSky() { TapAt(glm::vec2(Window::Size()) * glm::vec2(0.5f, 0.7f)); }

void Driver::TapThroughWin() {
    constexpr double Pause = 0.2;
    Note("Tap through the win");
    for (double waited = 0; Scenes::Active().Name() == EnumName(SceneType::Match3); waited += Pause) {
        if (waited > Patience) Fail("The win doesn't end");
        Sees("Support/NotNow") ? Tap("Support/NotNow") : TapTheSky();
        PlayFor(Pause);
    }
    // Levels played for the kitchen lead back to the cooking event, others to the map.
    AwaitScene(AppModel::ObjectsType == BuildingType::Kitchen ? SceneType::CookingEvent : SceneType::Map);
}

} // namespace Tallow
