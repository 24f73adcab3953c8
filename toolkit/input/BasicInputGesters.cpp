/*
 * Turns the first finger's phases, or a test's flag, into press and lift events. A press raises
 * OnPointerDown first, then OnPointerDownOutside if nothing lies under it.
 */
#include "toolkit/input/BasicInputGesters.h"

#include "platform/graphics/Camera.h"
#include "platform/interface/Collider.h"
#include "platform/interface/EventSystem.h"
#include "platform/interface/Touch.h"
#include "platform/scene/Scenes.h"

namespace Tallow {

REGISTER_COMPONENT(MobileBasicInputGesters);
REGISTER_COMPONENT(EditorBasicInputGesters);
REGISTER_COMPONENT(TestInputGetter);

void BasicInputGesters::OnCreated() { Object().KeepAcrossScenes(); }

void BasicInputGesters::PointerDown() {
    OnPointerDown.Raise();
    // Without listeners the search for a camera and a collider is spared.
    if (OnPointerDownOutside.IsEmpty() || EventSystem::IsOverInterface()) return;
    // Looked up at each press, since this object outlives a scene and its camera. If none is
    // found, the outside event stays silent.
    const SceneObject* main = Scenes::FindNamed("MainCamera");
    const Camera* camera = main ? main->Get<Camera>() : nullptr;
    if (camera && !Collider::Find(camera->ScreenToWorld({Touch::Pointer(), 0}))) OnPointerDownOutside.Raise();
}

void MobileBasicInputGesters::OnUpdate() {
    if (Touch::Fingers().empty()) return;
    const Finger finger = Touch::Fingers().front();
    if (finger.IsWheel) return;
    if (finger.Phase == TouchPhase::Began) PointerDown();
    // Phases ordered after Ended count as a lift too.
    if (finger.Phase >= TouchPhase::Ended) PointerUp();
}

void TestInputGetter::OnUpdate() {
    if (IsAutomatic == *_isAutomatic) return;
    // Both flags are cleared before the press, so one request gives one press and a listener may
    // already ask for the next.
    IsAutomatic = false;
    _isAutomatic = false;
    PointerDown();
}

} // namespace Tallow
