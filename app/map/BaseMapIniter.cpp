#include "app/map/BaseMapIniter.h"

#include "framework/container/DIContainerShell.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "match3/board/ObjectsPool.h"
#include "platform/graphics/Window.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "town/map/MapController.h"

namespace Tallow {

void BaseMapIniter::OnAwake() {
    Container& container = DIContainerShell::Container();
    Window::SetFrameRate(30);
    container.ClearScope(int(SceneType::Match3));
    container.ClearScope(int(SceneType::CookingEvent));
    if (ObjectsPool::Exists()) ObjectsPool::DestroyPool();
    dynamic_cast<MapCamerasContainer&>(*container.Resolve<ICamerasContainer>()).Init();
    _mapController = CreateControllerCommand().Create<MapController>();
    _mapFlow.Init(*_mapController);
}

void BaseMapIniter::OnStart() { _tasks.Run(_mapFlow.StartAwaitable()); }

void BaseMapIniter::OnDestroy() {
    _tasks.Clear();
    DIContainerShell::Container().ClearScope(int(SceneType::Map));
    _mapFlow.Dispose();
    if (_mapController) _mapController->Dispose();
}

} // namespace Tallow
