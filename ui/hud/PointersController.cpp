/*
 * Keeps an arrow and an action under the joined target and name. AddPointerTarget fills in the
 * arrow, hidden at first; Point shows it and stores the action; OnClick hides it and runs the
 * action. Point may come without AddPointerTarget, and then only the action is kept.
 */
#include "ui/hud/PointersController.h"

#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(ArrowPointerView);

static const char* ArrowTemplateFor(std::string_view target) {
    static const std::map<std::string_view, const char*> templates{
        {"OpenM3Button", "Map/UI/Pointers/ArrowPointerView"},
        {"SpriteAmuletView", "Map/UI/Pointers/WorldArrowPointerView"},
        {"StartBundleBox", "Map/UI/Pointers/WorldArrowPointerView"},
        {"DailyBonusTree", "Map/UI/Pointers/WorldArrowPointerView"},
    };
    const auto found = templates.find(target);
    if (found == templates.end()) throw NotFoundError(Format("There is no arrow for {0}", target));
    return found->second;
}

void ArrowPointerView::Init(SceneObject& root) {
    Object().PutIntoRootAndReset(&root);
    Dispose();
}

void PointersController::AddPointerTarget(std::string_view target, const IPointerTransformHolder& holder,
                                          std::string_view name) {
    SceneObject& root = holder.PointerTransform();
    auto& view =
        EngineExtensions::InstantiateFromResources<ArrowPointerView>(&root, ArrowTemplateFor(target));
    view.Init(root);
    // The new arrow stays hidden until the next Point, even if the one it replaces was showing;
    // the stored action is untouched.
    if (const auto before = std::exchange(Of(target, name).View, &view)) before->Object().Destroy();
}

void PointersController::Point(std::string_view target, Delegate<void()> action, std::string_view name) {
    Pointer& pointer = Of(target, name);
    if (pointer.View) pointer.View->Show();
    pointer.Action = std::move(action);
}

void PointersController::OnClick(std::string_view target, std::string_view name) {
    // A copy, so an action that calls Point for the same target can't replace itself while it
    // runs.
    const Pointer pointer = Of(target, name);
    if (pointer.View) pointer.View->Dispose();
    pointer.Action();
}

} // namespace Tallow
