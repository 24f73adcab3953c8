/*
 * Runs the kitchen's scene from waking to destruction. Waking makes the root controller and hands
 * it to the flow, starting shows the character and launches the flow's task, and destruction takes
 * these apart again.
 */
#include "app/map/CookingEventIniter.h"

#include "events/kitchen/scene/CookingEventController.h"
#include "framework/container/DIContainerShell.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "match3/board/ObjectsPool.h"
#include "platform/graphics/Window.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

void CookingEventIniter::OnAwake() {
    Window::SetFrameRate(30);
    if (ObjectsPool::Exists()) ObjectsPool::DestroyPool();
    _cookingEventController = CreateControllerCommand().Create<CookingEventController>();
    _cookingEventFlow.Init(*_cookingEventController);
}

void CookingEventIniter::OnStart() {
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = true, .WithAnimation = AnimationType::Idle});
    _tasks.Run(_cookingEventFlow.StartAwaitable());
}

void CookingEventIniter::OnDestroy() {
    // Stopped first, so that a start still waiting can't publish its event while the scene is
    // taken down.
    _tasks.Clear();
    DIContainerShell::Container().ClearScope(int(SceneType::CookingEvent));
    _cookingEventFlow.Dispose();
    if (_cookingEventController) _cookingEventController->Dispose();
}

} // namespace Tallow
