#pragma once
#include "match3/session/hud/BonusesProvider.h"
#include "match3/session/tutorial/TutorialController.h"
#include "match3/works/moves/AddSlotWorks.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

class StoveCellView;

/// A stove gets hotter.
class StoveStepWork : public BaseFieldWork {
public:
    StoveStepWork(IGameWorkedGameFieldView& field, const QuillEngine::StoveStepCommand& command)
        : BaseFieldWork(field), _index(command.Index), _step(command.CurrentStep) {}
    void Start() override;

private:
    Index2D _index;
    int _step;
};

/// A hot stove, or one that the oven glove has opened, throws its cookies. Board and bonuses are locked until
/// the last has landed.
class StoveActivateWork : public BaseAddSlotWork {
public:
    StoveActivateWork(IGameWorkedGameFieldView& field,
                      QuillEngine::Shared<QuillEngine::StoveActivateCommand> command)
        : BaseAddSlotWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    Task<> Fire(StoveCellView& stove);
    Task<> SetBonusActive();
    Task<> UseGlove(StoveCellView& stove);
    /// Ends at the moment of the throw.
    Task<> Heat(StoveCellView& stove);
    Task<> Throw(glm::vec3 from, const QuillEngine::CreatableSlot& cookie);

    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
    Dependency<Tallow::TutorialController> TutorialController{this};
    Dependency<ICamerasContainer> CamerasContainer{this};
    QuillEngine::Shared<QuillEngine::StoveActivateCommand> _command;
};

} // namespace Tallow
