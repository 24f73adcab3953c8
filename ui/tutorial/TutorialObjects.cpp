/*
 * Connects scene objects with tutorial steps through a shared container, keyed by object type.
 * Placeholders and interactables first get their dependencies, then register themselves; a step
 * later looks them up by the same key. The container holds handles and does not own the objects,
 * so destroyed ones are passed over at lookup or registration.
 */
#include "ui/tutorial/TutorialObjects.h"

#include "framework/container/DIContainerShell.h"
#include "toolkit/controls/CustomButton.h"

namespace Tallow {

REGISTER_COMPONENT(BaseTutorialPlaceholder);
REGISTER_COMPONENT(AutoTutorialPlaceholder);
REGISTER_COMPONENT(BaseTutorialButton);
REGISTER_COMPONENT(TutorialOnPointerDownInteractable);

void TutorialObjectsContainer::Register(TutorialObjectType key, ITutorialPlaceholder& placeholder) {
    // An empty handle also stands for a destroyed placeholder, so a new one can take its place,
    // while a living one is kept.
    if (!_placeholders[key]) _placeholders[key] = &placeholder;
}

void TutorialObjectsContainer::Register(TutorialObjectType key, ITutorialInteractable& interactable) {
    _interactables[key].emplace_back(&interactable);
}

std::vector<Handle<ITutorialInteractable>>
TutorialObjectsContainer::GetInteractables(TutorialObjectType key) {
    // Destroyed entries are dropped at each lookup, so callers may use an empty result as the sign
    // that nothing is there.
    std::erase_if(_interactables[key], [](const auto& interactable) { return !interactable; });
    return _interactables[key];
}

void BaseTutorialPlaceholder::Init() {
    DIContainerShell::BuildUp(*this);
    Objects->Register(_type, *this);
    // Needs BuildUp above for the root, and fixes the position at this moment: later moves of the
    // object don't change it.
    if (_cachePositionOnAwake) _position = PositionIn(ScreenSpaceUI->Root());
}

void BaseTutorialPlaceholder::InitFromEditor() {
    _size = RectTransform::Of(Object()).Size();
    // Without a Canvas among its parents the stored position stays as it was, though the size is
    // already updated.
    if (Canvas* canvas = Object().GetInParents<Canvas>()) _position = PositionIn(canvas->Root().Object());
}

glm::vec2 BaseTutorialPlaceholder::UiSpacePosition() const {
    return _presetPosition || _cachePositionOnAwake ? *_position : PositionIn(ScreenSpaceUI->Root());
}

void BaseTutorialInteractable::OnCreated() {
    DIContainerShell::BuildUp(*this);
    Objects->Register(_type, *this);
}

void BaseTutorialButton::OnChecked(std::vector<std::string>& mistakes) {
    if (!Object().Get<CustomButton>()) mistakes.push_back("It needs a CustomButton beside it");
}

void BaseTutorialButton::OnCreated() {
    // The base call fills the dependencies and registers the object; without it no step would find
    // this button.
    BaseTutorialInteractable::OnCreated();
    Object().Get<CustomButton>()->AddStaticListener(Bind(this, &BaseTutorialButton::Interact));
}

} // namespace Tallow
