/*
 * Activates the new day screen's root before its show plays, and destroys the whole object once
 * its hide has ended.
 */
#include "ui/screens/Screens.h"

namespace Tallow {

REGISTER_COMPONENT(NewDayScreen);

Task<> NewDayScreen::ShowAwaitable() {
    _root->SetActive(true);
    return BaseScreen::ShowAwaitable();
}

Task<> NewDayScreen::HideAwaitable() {
    const Handle<SceneObject> object = &Object();
    co_await BaseScreen::HideAwaitable();
    if (object) object->Destroy();
}

} // namespace Tallow
