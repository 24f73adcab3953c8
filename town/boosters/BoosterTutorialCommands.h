#pragma once
#include "framework/commands/Commands.h"

namespace Tallow {

/// In the window that starts a level: leads the finger to the booster package of that number.
class ShowBoosterTutorialFirstCommand : public BaseAwaitableCommandWithData<int> {
public:
    Task<> ExecuteAwaitable(std::stop_token token) override;
};

/// And then to the button that plays.
class ShowBoosterTutorialSecondCommand : public BaseAwaitableCommandWithData<int> {
public:
    Task<> ExecuteAwaitable(std::stop_token token) override;
};

} // namespace Tallow
