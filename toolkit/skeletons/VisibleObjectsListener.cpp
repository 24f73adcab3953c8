/*
 * Remembers the last visibility and passes it to the dependents below, so that OnEnabled can tell
 * them again.
 */
#include "toolkit/skeletons/VisibleObjectsListener.h"

namespace Tallow {

REGISTER_COMPONENT(VisibleObjectsListener);

void VisibleObjectsListener::OnVisible(bool isVisible) {
    _isVisible = isVisible;
    for (auto* object : Object().GetAllInChildren<OnVisibilityDependentObject>())
        isVisible ? object->OnShown() : object->OnHidden();
}

} // namespace Tallow
