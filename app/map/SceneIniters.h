#pragma once
#include "app/map/BaseMapAfterGameIniter.h"
#include "app/map/CookingEventIniter.h"
#include "ui/loading/ISceneIniters.h"

namespace Tallow {

/// The logic of town and kitchen, for those who lead the player there.
class SceneIniters : public ISceneIniters {
public:
    Initer MapAfterWelcome() const override { return std::make_shared<BaseMapAfterWelcomeIniter>(); }
    Initer MapAfterEntrypoint() const override { return std::make_shared<BaseMapAfterEntrypointIniter>(); }
    Initer MapAfterGame(int level, bool success) const override {
        return std::make_shared<BaseMapAfterGameIniter>(level, success);
    }
    Initer CookingEvent() const override { return std::make_shared<CookingEventIniter>(); }
};

} // namespace Tallow
