/*
 * Turns the events of all windows into one Show or Hide of this view. The four listeners lead to
 * Follow, which ignores other kinds of window and remembers the start window now seen in _seen.
 */
#include "town/windows/start/LevelContextView.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationContainer.h"
#include "town/windows/buildings/BuildingPicture.h"
#include "ui/windows/IWindowModel.h"

namespace Tallow {

REGISTER_COMPONENT(LevelContextView);

void LevelContextView::Init() {
    DIContainerShell::BuildUp(*this);
    const auto closed = [this](const auto& event) { Follow(event.WindowModel, false); };
    _windows.push_back(EventsBus::Listen<OpenWindowEvent>(
        [this](const OpenWindowEvent& event) { Follow(event.WindowModel, true); }));
    _windows.push_back(EventsBus::Listen<FocusWindowEvent>(
        [this](const FocusWindowEvent& event) { Follow(event.WindowModel, event.Focus); }));
    _windows.push_back(EventsBus::Listen<CustomCloseWindowEvent>(closed));
    // Of one that is dropped with others, this is the only word.
    _windows.push_back(EventsBus::Listen<WindowClosedEvent>(closed));
}

void LevelContextView::Follow(const std::shared_ptr<IWindowModel>& window, bool isSeen) {
    if (!window || !window->Is<StartLevelWindowModel>()) return;
    // One closing can bring several events. The first clears _seen, so the next finds no match and
    // Hide isn't played twice.
    if (!isSeen && _seen != window.get()) return; // the late end of an earlier one
    // The address is kept for comparison only and is not dereferenced, so it needs no ownership.
    const bool wasShown = std::exchange(_seen, isSeen ? window.get() : nullptr);
    // Opening followed by focus arrives here twice; the second changes neither the animation nor
    // the picture.
    if (isSeen && wasShown) return;
    _animator->Play(isSeen ? "Show" : "Hide");
    if (!isSeen) return;
    const BuildingType building = LevelInfo->Info().BuildingType;
    _text->SetValue(LocalizationExtensions::Localize(EnumName(building) + "_title_key"));
    _image->SetSprite(BuildingPicture(building));
}

} // namespace Tallow
