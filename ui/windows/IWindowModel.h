#pragma once
#include "platform/core/Delegate.h"
#include "ui/windows/WindowCatalogue.h"

#include <memory>
#include <string>

namespace Tallow {

/// How a window ended: `DelegatedJob` when the player took the window's own action.
enum class ExitType { Normally, DelegatedJob };

/// The way of a window through the stack.
enum class WindowState {
    Made,
    Waiting, // on the stack, not yet shown
    Shown,
    Leaving, // off the stack
    Closed,  // and `WindowClosedEvent` has told of it
};

/// One opening of a window, as the stack and the rest of the game know it.
class IWindowModel : public Trackable, public std::enable_shared_from_this<IWindowModel> {
public:
    virtual ~IWindowModel() = default;

    /// That of its row in the catalogue.
    std::string Name() const { return TypeName(typeid(*this)); }
    /// Whether it is exactly one of these.
    template <class... Models>
    bool Is() const {
        return ((Name() == WindowOf<Models>::Name) || ...);
    }
    WindowState State() const { return _state; }
    bool IsOnStack() const { return _state == WindowState::Waiting || _state == WindowState::Shown; }
    bool IsPopup() const { return _isPopup; }
    virtual bool IsFocused() const = 0;
    /// `Normally` for one that was never shown.
    virtual Tallow::ExitType ExitType() const = 0;
    /// Whether it was opened to show what is being built.
    virtual bool IsBuildMode() const { return false; }

    /// Raised after its view was hidden; not for a window that is dropped with others.
    Event<> OnHide_Event;

    /// Once, after it was given its data.
    virtual void Init() = 0;
    /// Once, when it first lies on top.
    virtual void Show() = 0;
    virtual void OnFocus(bool value) = 0;
    virtual void Hide() = 0;
    /// Its scene ends while it is open.
    virtual void Dispose() { OnHide_Event.Clear(); }
    /// Asked only of those that `WindowsAudioController` lists.
    virtual void PlayOpenWindowAudioClip() {}

private:
    friend class WindowsController;
    WindowState _state = WindowState::Made;
    bool _isPopup = false;
};

template <class TData>
class IWindowModelWithData {
public:
    virtual void SetData(TData data) = 0;

protected:
    ~IWindowModelWithData() = default;
};

namespace WindowModelExtensions {

/// Whether gold is spent on helpers in it, so that the wallet stays in sight. None is no such window.
inline bool IsWorkerWindow(const IWindowModel* model) {
    return model && (model->Is<BonusGeneratorWindowModel, ActivateAmuletWindowModel>() ||
                     (model->Is<SupportWorkerWindowModel>() && !model->IsBuildMode()));
}

} // namespace WindowModelExtensions
} // namespace Tallow
