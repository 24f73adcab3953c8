#pragma once
#include "framework/scenes/ISceneIniter.h"

#include <memory>

namespace Tallow {

/// Makes the logic of the town and of the kitchen, for those who lead the player there. This one makes none.
class ISceneIniters {
public:
    using Initer = std::shared_ptr<ISceneIniter>;
    virtual ~ISceneIniters() = default;

    virtual Initer MapAfterWelcome() const { return nullptr; }
    virtual Initer MapAfterEntrypoint() const { return nullptr; }
    virtual Initer MapAfterGame(int level, bool success) const { return nullptr; }
    virtual Initer CookingEvent() const { return nullptr; }
};

} // namespace Tallow
