#pragma once
#include "framework/container/Dependency.h"
#include "platform/core/Task.h"
#include "ui/windows/WindowModelsFactory.h"

namespace Tallow {

/// The one way to open a window, by its row in the catalogue: `Execute<BankWindowModel>(data)`. A window that
/// lies on top already, or that nobody can make, is refused with a line in the log: waits then end at once.
/// A wait ends as cancelled when its scene does.
class IOpenWindowCommand : public IDependent {
public:
    template <class Model>
    using DataOf = typename WindowOf<Model>::Data;

    /// When it returns, the window is on top of the stack.
    template <class Model>
    void Execute() {
        Open(WindowModelsFactory->Build<Model>(), false);
    }
    template <class Model>
    void Execute(DataOf<Model> data) {
        Open(WindowModelsFactory->Build<Model>(std::move(data)), false);
    }
    /// Above the top window, which stays in sight and keeps its focus.
    template <class Model>
    void ExecuteAsPopup(DataOf<Model> data) {
        Open(WindowModelsFactory->Build<Model>(std::move(data)), true);
    }

    template <class Model>
    Task<> ExecuteAndWaitClosed() {
        co_await OpenAndWait(WindowModelsFactory->Build<Model>(), "");
    }
    template <class Model>
    Task<> ExecuteAndWaitClosed(DataOf<Model> data) {
        co_await ExecuteAndWaitCloseResult<Model>(std::move(data));
    }
    /// `Normally` for a window that was refused or never shown.
    template <class Model>
    Task<ExitType> ExecuteAndWaitCloseResult(DataOf<Model> data) {
        co_return co_await OpenAndWait(WindowModelsFactory->Build<Model>(std::move(data)), "with data ");
    }

private:
    static void Open(std::shared_ptr<IWindowModel> model, bool isPopup);
    static Task<ExitType> OpenAndWait(std::shared_ptr<IWindowModel> model, const char* form);

    Dependency<Tallow::WindowModelsFactory> WindowModelsFactory{this};
};

} // namespace Tallow
