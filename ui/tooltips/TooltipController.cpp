/*
 * Instantiates tooltips under the world's or the interface's container and remembers the newest
 * view per model type.
 */
#include "ui/tooltips/TooltipController.h"

#include "framework/container/DIContainerShell.h"
#include "toolkit/controls/RootContainer.h"

namespace Tallow {

SceneObject& TooltipController::Build(std::string_view path, TooltipRoot root) {
    auto container = DIContainerShell::Container().Resolve<IRootContainer>(
        root == TooltipRoot::World ? "WorldTooltipContainer" : "UITooltipContainer");
    return Instantiate(path, &container->Root());
}

void TooltipController::Replace(std::type_index model, ITooltipView& view, bool hidesOldOne) {
    // The new view is recorded even if the old one stays, so a later call can hide only this one.
    const Handle<ITooltipView> old = std::exchange(_lastActivatedTooltips[model], &view);
    if (hidesOldOne && old && old->Active()) old->Hide();
}

} // namespace Tallow
