/*
 * Turns lists of window model types, fixed at compile time, into names for the warm-up command.
 * The command knows only the base struct, so the container decides which list it walks.
 */
#pragma once
#include "framework/commands/Commands.h"
#include "framework/container/Dependency.h"
#include "ui/windows/WindowModelsFactory.h"
#include "ui/windows/WindowViewsContainer.h"

namespace Tallow {

/// The windows that a scene opens most.
struct IWindowsWarmUpContainer {
    // These are views, not copies: the characters must outlive the list.
    std::vector<std::string_view> Windows;
};

template <class... Models>
struct WindowsWarmUpContainerOf : IWindowsWarmUpContainer {
    // The pack expands in the order of the arguments, which is also the order in which the command
    // makes the views.
    WindowsWarmUpContainerOf() : IWindowsWarmUpContainer{{WindowOf<Models>::Name...}} {}
};

using MapWindowsWarmUpContainer =
    WindowsWarmUpContainerOf<StartLevelWindowModel, HomeWindowModel, NewDecorationWindowModel,
                             AddLifesWindowModel, BankWindowModel>;
using EventsWindowsWarmUpContainer =
    WindowsWarmUpContainerOf<StartEventLevelWindowModel, AddLifesWindowModel, BankWindowModel>;
using Match3WindowsWarmUpContainer = WindowsWarmUpContainerOf<M3FailedWindowModel>;

/// Makes their views ahead, so that the first opening costs no frame.
class WindowsWarmUpCommand : public ICommand, public IDependent {
public:
    void Execute() override;

private:
    Dependency<IWindowsWarmUpContainer> WindowsWarmUpContainer{this};
    Dependency<Tallow::WindowModelsFactory> WindowModelsFactory{this};
    Dependency<Tallow::WindowViewsContainer> WindowViewsContainer{this};
};

} // namespace Tallow
