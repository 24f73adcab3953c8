/*
 * Sends a town scene that was opened on its own through the application's way into the town, and
 * does nothing when a scene loader exists.
 */
#include "app/map/MapEditorIniter.h"

#include "app/Application.h"
#include "framework/scenes/SceneLoader.h"

namespace Tallow {

REGISTER_COMPONENT(MapEditorIniter);

void MapEditorIniter::OnCreated() {
    if (SceneLoader::Exists()) return;
    for (SceneObject* root : Object().GetScene()->Roots())
        if (root != &Object()) root->SetActive(false);
    Application::ShowTown({});
}

} // namespace Tallow
