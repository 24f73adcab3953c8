/*
 * Keeps one effect object per type for others to look up and switch on. Objects register as they
 * are created, before any switches itself off, so the inactive ones can still be found. One that
 * also carries a transfer waits for it before going dark.
 */
#include "toolkit/fx/FXObjects.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/Text.h"

namespace Tallow {

REGISTER_COMPONENT(BaseFXObject);
REGISTER_COMPONENT(DisabledOnStartFxObject);
REGISTER_COMPONENT(UIToWorldSpaceTransfer);

void FXObjectsContainer::Register(FXObjectType type, IFXObject& object) {
    if (Get(type)) throw InvalidOperationError(Format("{0} already exists in container", EnumName(type)));
    _objects[type] = &object;
}

IFXObject* FXObjectsContainer::Get(FXObjectType type) const {
    const auto* object = _objects.TryGet(type);
    // An entry whose handle is empty counts as none, so its type can be registered again.
    return object ? object->Get() : nullptr;
}

void BaseFXObject::OnCreated() {
    DIContainerShell::BuildUp(*this);
    FxObjectsContainer->Register(_type, *this);
}

Task<> DisabledOnStartFxObject::Disable() {
    if (const auto* transfer = Object().Get<UIToWorldSpaceTransfer>()) co_await transfer->WaitToComplete();
    SetActive(false);
}

void UIToWorldSpaceTransfer::OnStarted() {
    DIContainerShell::BuildUp(*this);
    // With a world size of 10 and an interface size of 5 the scale doubles.
    const float zoom =
        CamerasContainer->WorldCamera().OrthographicSize() / CamerasContainer->UiCamera().OrthographicSize();
    Object().SetPosition(CamerasContainer->UIToWorld(Object().Position()));
    Object().SetLocalScale(Object().LocalScale() * zoom);
    // Set last, so that whoever waits finds the final place and size.
    _completion.Set();
}

} // namespace Tallow
