#pragma once
#include "match3/session/GameFieldCenterPosition.h"
#include "match3/session/GameStateListener.h"
#include "match3/session/start/OpenStartGameWindowCommand.h"
#include "match3/works/IFieldWork.h"

namespace Tallow {

/// No move was left: the chips vanish and come back in other places. When that didn't help, another try
/// is offered.
class MixingSlotsWork : public BaseFieldWork {
public:
    MixingSlotsWork(IGameWorkedGameFieldView& field,
                    QuillEngine::Shared<QuillEngine::MixingSlotsCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override { Run(Mix()); }

private:
    using Slots = std::vector<Handle<ISlotView>>;

    Task<> Mix();
    /// Ends at the moment at which the banner lets the board act.
    Task<> ShowBanner(bool withCaption);
    Slots TakeSlots();
    void PutSlots(const Slots& slots);
    /// Plays it on one chip after another; ends with the last.
    Task<> Animate(const Slots& slots, const char* trigger);

    Dependency<OpenStartGameWindowCommand> StartGameWindow{this};
    Dependency<Tallow::GameStateListener> GameStateListener{this};
    Dependency<LevelAnalytics> Analytics{this};
    Dependency<Tallow::GameFieldCenterPosition> GameFieldCenterPosition{this};
    QuillEngine::Shared<QuillEngine::MixingSlotsCommand> _command;
};

} // namespace Tallow
