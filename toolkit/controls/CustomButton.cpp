/*
 * Runs a button's pressed look, its lock after a click, and its sound. Pointer events pass through
 * the lock to the base button; `OnClick`, a listener of `Clicked()`, starts the lock, raises the
 * static event and plays the sound. Subclasses replace single steps through the virtual methods.
 */
#include "toolkit/controls/CustomButton.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/Clock.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {

REGISTER_COMPONENT(CustomButton);
REGISTER_COMPONENT(CustomButtonWithBatching);
REGISTER_COMPONENT(CustomToggleButton);
REGISTER_COMPONENT(ChooseDecorItemButton);

CustomButton::CustomButton() { ClearListeners(); }

void CustomButton::ClearListeners() {
    Clicked().Clear();
    // Clearing removed this binding too; without it a click would neither lock the button nor
    // sound.
    Clicked() += Bind(this, &CustomButton::OnClick);
}

// A click at 10.0 locks until about 10.6. Before the first click the time is empty and nothing is
// locked.
bool CustomButton::IsLocked() const { return _clickTime && Clock::Time() < *_clickTime + MaxDelay; }

void CustomButton::OnCreated() {
    Button::OnCreated();
    SetTinted(false);
    if (Graphic* graphic = TargetGraphic(); graphic && !_hasCustomMaterial) {
        graphic->SetMaterial(Material::Load("UI-CustomButton"));
        graphic->OwnMaterial().SetKeyword("HUD_ON", _isHud);
    }
    SetMaterialClicked(false);
}

void CustomButton::OnDisabled() {
    Button::OnDisabled();
    // Otherwise a button disabled while held down could come back looking pressed.
    SetMaterialClicked(false);
}

void CustomButton::OnPointerDown(const PointerEvent& event) {
    if (IsLocked()) return;
    Button::OnPointerDown(event);
    SetMaterialClicked(IsUsable());
}

void CustomButton::OnPointerUp(const PointerEvent& event) {
    // Not held back by the lock, so a release clears the pressed look even when a click has just
    // been made.
    Button::OnPointerUp(event);
    SetMaterialClicked(false);
}

void CustomButton::OnPointerClick(const PointerEvent& event) {
    if (!IsLocked()) Button::OnPointerClick(event);
}

void CustomButton::OnClick() {
    _clickTime = Clock::Time();
    _onStaticClickEvent.Raise();
    PlayAudio();
}

void CustomButton::SetMaterialClicked(bool isClicked) {
    Graphic* graphic = TargetGraphic();
    if (graphic && graphic->Material()) graphic->Material()->SetInt("_Pressed", isClicked);
}

void CustomButton::PlayAudio() { PlayEffect(AudioClipNames::Click); }

void CustomButton::PlayEffect(const char* clip) {
    // Not sooner: the first scene's buttons are there before its services.
    if (!AudioCommandsExecuter) DIContainerShell::BuildUp(*this);
    AudioCommandsExecuter->Execute<PlayEffectCommand>(clip);
}

void CustomButtonWithBatching::SetMaterialClicked(bool isClicked) {
    Graphic* graphic = TargetGraphic();
    if (!graphic) return;
    Color color = graphic->Color();
    // The flag becomes 1 or 0 in red; the other channels keep their values.
    color.r = isClicked;
    graphic->SetColor(color);
}

void CustomToggleButton::Init(bool isActive, Delegate<void(bool)> onToggleClick) {
    _isActive = isActive;
    _onToggleClick = std::move(onToggleClick);
    ShowState();
}

void CustomToggleButton::OnClick() {
    // The base step comes first, so static listeners still see the old `IsActive()`.
    CustomButton::OnClick();
    _isActive = !_isActive;
    // The callback gets the new state, before the sprite changes.
    _onToggleClick(_isActive);
    ShowState();
}

void ChooseDecorItemButton::PlayAudio() { PlayEffect(AudioClipNames::TabLocked); }

} // namespace Tallow
