/*
 * Compares the window's safe area with the one last applied, and on a change sets new side anchors
 * and tells the dependents a frame later.
 */
#include "ui/controls/SafeAreSizeFitter.h"

#include "platform/core/Waits.h"
#include "platform/graphics/Window.h"

namespace Tallow {

REGISTER_COMPONENT(SafeAreSizeFitter);

void SafeAreSizeFitter::OnUpdate() {
    const Rect safe = Window::SafeArea();
    if (std::exchange(_applied, safe) == safe) return;
    const float width = float(Window::Size().x);
    // A safe area from 100 to 1900 in a width of 2000 gives 0.05 and 0.95.
    RectTransform::Of(Object()).SetAnchors({{safe.x / width, 0}, {safe.Right() / width, 1}});
    Tasks().Run(TellDependents());
}

Task<> SafeAreSizeFitter::TellDependents() {
    co_await NextFrame();
    for (const auto& dependent : *_dependents)
        if (dependent) dependent->OnSafeAreaSet();
}

} // namespace Tallow
