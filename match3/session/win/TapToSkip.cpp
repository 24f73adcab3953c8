/*
 * Shows or hides the skip hint whenever a `SkipEvent` arrives, after moving it under the board's
 * middle.
 */
#include "match3/session/win/TapToSkip.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"

namespace Tallow {

REGISTER_COMPONENT(TapToSkip);

void TapToSkip::OnCreated() { _requests = EventsBus::Listen<SkipEvent>(Bind(this, &TapToSkip::OnSkip)); }

void TapToSkip::OnSkip(const SkipEvent& e) {
    DIContainerShell::BuildUp(*this);
    glm::vec3 place = _label->Position();
    // Only x follows the board; the label keeps its own height.
    place.x = Cameras->WorldToUI(FieldCenter->Position()).x;
    _label->SetPosition(place);
    _label->SetActive(e.Show);
}

} // namespace Tallow
