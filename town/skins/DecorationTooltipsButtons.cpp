/*
 * Two buttons for the bubbles over the decorations: one opens them, the other comes in while they
 * show and closes them again. The second follows ShowDecorationTooltipsEvent rather than the first
 * button, so it also moves when the bubbles are switched from elsewhere.
 */
#include "town/skins/DecorationTooltipsButtons.h"

#include "platform/interface/RectTransform.h"

namespace Tallow {

REGISTER_COMPONENT(DecorationTooltipsButton);
REGISTER_COMPONENT(DecorationTooltipsHideButton);

void DecorationTooltipsButton::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _button->AddListener([this] {
        // Last level 3 is the first that passes, and a second finger on the screen blocks the tap.
        if (Touch::Fingers().size() <= 1 && Progression->GetLastLevel() > 2 &&
            Decorations->IsDecorPanelAvailable() && !Decorations->IsDecorPanelShowing())
            Decorations->ShowDecorationTooltips(true);
    });
    Object().SetActive(Decorations->HasSomethingToDress());
    _decorations = Decorations->OnDecorationBecameAvailable.Subscribe([this](const DecorationData& data) {
        if (Decorations->HasSkins(data)) Object().SetActive(true);
    });
}

void DecorationTooltipsHideButton::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _tooltips = EventsBus::Listen<ShowDecorationTooltipsEvent>(
        [this](const ShowDecorationTooltipsEvent& event) { Move(!event.Value); });
    _button->AddListener([this] {
        if (_isShown) Decorations->HideDecorationTooltips(true);
    });
}

void DecorationTooltipsHideButton::Move(bool isShown) {
    _isShown = isShown;
    const Handle<RectTransform> button = &RectTransform::Of(Object());
    // Starts from the present place, so a reversal midway doesn't jump. At share 0.5 from (-314,
    // -916) to (46.4, 123) the button is at (-133.8, -396.5).
    const glm::vec2 from = button->Position(), to = isShown ? glm::vec2(46.4f, 123) : glm::vec2(-314, -916);
    _move.Kill();
    _move = Tween::Value(0, 1, 0.35f, [=](float share) {
        if (button) button->SetPosition(glm::mix(from, to, share));
    });
    _move.SetEase(isShown ? Ease::OutQuart : Ease::InQuad);
}

} // namespace Tallow
