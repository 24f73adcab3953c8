/*
 * Finds, awaits and closes the game's windows. The controller's models tell which windows there
 * are, and ViewOfTopWindow matches the top model with its view in the scene.
 */
#include "tests/driver/Driver.h"

#include "ui/windows/BaseWindowView.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

static BaseWindowView* ViewOfTopWindow() {
    const WindowsController* windows = WindowsController::Current();
    if (!windows || !windows->IsAnyWindowOpened()) return nullptr;
    for (SceneObject* root : Sight::Named("WindowsRoot"))
        for (BaseWindowView* view : root->GetAllInChildren<BaseWindowView>())
            if (view->Model() == windows->GetTopWindow().get()) return view;
    return nullptr;
}

std::vector<std::string> Driver::OpenWindows() {
    std::vector<std::string> names;
    if (const WindowsController* windows = WindowsController::Current())
        for (const auto& model : windows->Windows()) names.push_back(model->Name());
    return names;
}

SceneObject& Driver::AwaitWindow(std::string_view name, double seconds) {
    auto isOpen = [&] {
        const BaseWindowView* view = ViewOfTopWindow();
        // Being on top isn't enough: the view must also report that it is open.
        return view && view->Model()->Name() == name && view->IsOpen();
    };
    Await("the window " + std::string(name), isOpen, seconds);
    // Looked up again without a frame in between, so the view that ended the wait is still there.
    return ViewOfTopWindow()->Object();
}

void Driver::AwaitNoWindow(double seconds) {
    auto isClear = [] {
        const WindowsController* windows = WindowsController::Current();
        // Without a controller there can be no window, which counts as clear.
        return !windows || windows->IsIdle();
    };
    Await("all windows to close", isClear, seconds);
}

void Driver::CloseWindow() {
    const std::vector<std::string> open = OpenWindows();
    if (open.empty()) Fail("There is no window to close");
    // Takes the last name in the list for the top window and waits until it is on top and open.
    SceneObject* button = AwaitWindow(open.back()).Find("Frame/Close");
    if (!button) Fail(open.back() + " has no close button");
    Tap(*button);
}

} // namespace Tallow
