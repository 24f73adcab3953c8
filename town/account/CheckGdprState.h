#pragma once
#include "data/state/UserDataContainer.h"
#include "framework/container/Dependency.h"

namespace Tallow {

/// Asks the player whether the game may keep and send his data. Its dialog is left only by accepting.
class CheckGdprState : public IDependent {
public:
    /// Goes on at once for one who has accepted before; it is the caller who notes the acceptance.
    void CheckGdpr(std::function<void()> continuation) const;

private:
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
};

} // namespace Tallow
