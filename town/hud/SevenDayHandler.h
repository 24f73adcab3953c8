#pragma once

#include "analytics/notifications/NotificationLaunch.h"
#include "framework/container/DIContainerShell.h"
#include "town/hud/OpenStartLevelWindowCommand.h"

namespace Tallow {

/// A player whom a reminder has brought back is shown his next level.
class SevenDayHandler : public IActionableHandler {
public:
    ActionableType TypeHandler() const override { return ActionableType::SevenDay; }

    Task<> Process(NotificationData data) override {
        if (data.ActionableType != TypeHandler()) co_return;
        const auto command = DIContainerShell::Container().Resolve<OpenStartLevelWindowCommand>();
        co_await command->OpenAwaitable("auto", NoPackage);
    }
};

} // namespace Tallow
