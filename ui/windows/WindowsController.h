#pragma once
#include "framework/controllers/BaseControllerWithTimer.h"
#include "ui/windows/WindowEvents.h"
#include "ui/windows/WindowsAudioController.h"
#include "ui/windows/WindowsFadeScreen.h"

#include <optional>

namespace Tallow {

/// The stack of a scene's windows. Features reach it through `IOpenWindowCommand` and `ICloseWindowCommand`.
/// However openings and closes overlap, and whatever a window throws: the one left on top ends up shown and
/// focused, and each that was opened gets one `WindowClosedEvent`.
class WindowsController : public BaseController, public IWindowsState {
public:
    using Model = std::shared_ptr<IWindowModel>;

    static constexpr int FadeLength = 400;        // milliseconds after the last window
    static constexpr int UnfocusFadeLength = 200; // milliseconds between two windows

    /// That of the current scene, or none.
    static WindowsController* Current();

    bool IsAnyWindowOpened() const override { return !_windowsQueue.empty(); }
    /// No window is open, and none is still closing.
    bool IsIdle() const { return _windowsQueue.empty() && _closing == 0; }
    /// From the bottom to the top.
    const std::vector<Model>& Windows() const { return _windowsQueue; }
    Model GetTopWindow() const { return _windowsQueue.empty() ? nullptr : _windowsQueue.back(); }
    /// Empty when there is none.
    std::string GetTopWindowName() const { return _windowsQueue.empty() ? "" : GetTopWindow()->Name(); }
    /// Whether that window lies on top in the current scene.
    template <class TModel>
    static bool IsOpened() {
        const WindowsController* windows = Current();
        return windows && windows->GetTopWindowName() == WindowOf<TModel>::Name;
    }

protected:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _subscriptions.clear(); }
    void OnDispose() override;

    virtual void BeforeOpenEventHandler(const Model& model);
    virtual void PublishClosedEvent(const Model& model);

private:
    Task<> OpenWindowEventHandlerAsync(OpenWindowEvent event);
    Task<> CloseWindowEventHandlerAsync(BaseCloseWindowEvent event);
    void Remove(const Model& model);
    void DropAllBut(int count);
    /// Shows or focuses a window, if it lies on top.
    void Present(const Model& model);
    Task<> CloseFailed(Model model);

    Dependency<Tallow::FadeScreenView> FadeScreenView{this};
    std::optional<WindowsAudioController> _windowsAudioController;
    std::optional<WindowsFadeScreen> _windowsFadeScreen;
    std::vector<Model> _windowsQueue;
    int _closing = 0;
    std::vector<Subscription> _subscriptions;
};

/// In the town each open window also holds the camera still.
class MapWindowsController : public WindowsController {
protected:
    void BeforeOpenEventHandler(const Model& model) override;
    void PublishClosedEvent(const Model& model) override;
};

/// Waits until something holds; ends as cancelled if the current scene ends first.
Task<> WhileSceneLasts(std::function<bool()> isOver);

} // namespace Tallow
