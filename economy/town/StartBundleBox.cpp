/*
 * Plays the parcel's clips, turns taps into an event and an opening, and creates the box on
 * demand. The box registers itself as a pointer target when created, and what a tap does depends
 * on two flags set from outside.
 */
#include "economy/town/StartBundleBox.h"

#include "framework/helpers/EngineExtensions.h"
#include "platform/scene/Method.h"

namespace Tallow {

REGISTER_COMPONENT(StartBundleEffect);
REGISTER_COMPONENT(StartBundleBox);
REGISTER_METHOD(StartBundleBox, AnimationEventTrigger);

void StartBundleBox::OnCreated() {
    DIContainerShell::BuildUp(*this);
    Pointers->AddPointerTarget(PointerTarget, *this);
}

Task<> StartBundleBox::Appear() { return EngineExtensions::PlayAwaitable(*_animator, "Appear"); }

void StartBundleBox::AnimationEventTrigger() {
    SimpleEffectsFactory::Build<StartBundleEffect>(_boxTransform->Position());
}

void StartBundleBox::OnClick(glm::vec2) {
    if (_isCompleteActivation) OnClickBox.Raise();
    // Clearing the flag with the read lets one tap open the box; further taps don't open it until
    // `SetInteractable(true)`.
    if (std::exchange(_interactable, false)) Tasks().Run(Open());
}

Task<> StartBundleBox::Open() {
    co_await EngineExtensions::PlayAwaitable(*_animator, "Disappear");
    // Comes after the clip, so the pointer is answered once the box has disappeared.
    Pointers->OnClick(PointerTarget);
}

StartBundleBox& StartBundleObjectsMapContainer::Get() {
    if (!_startBundleBox)
        _startBundleBox =
            &EngineExtensions::InstantiateFromResources<StartBundleBox>("Map/Offers/StartBundleBox");
    return *_startBundleBox;
}

void StartBundleObjectsMapContainer::Dispose() {
    if (_startBundleBox) _startBundleBox->Object().Destroy();
}

} // namespace Tallow
