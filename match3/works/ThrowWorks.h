#pragma once
#include "match3/session/hud/GoalsView.h"
#include "match3/works/moves/AddSlotWorks.h"

/// Special chips that are thrown onto the board from the panels.
namespace Tallow {

/// The meter's rainbow takes the place of a chip.
class AddRainbowWork : public BaseAddSlotWork {
public:
    AddRainbowWork(IGameWorkedGameFieldView& field, const QuillEngine::AddRainbowCommand& command)
        : BaseAddSlotWork(field), _slot(command.Slot) {}
    void Start() override { Run(Throw()); }

private:
    Task<> Throw();

    Dependency<Tallow::FieldSizeController> FieldSizeController{this};
    Dependency<ICamerasContainer> CamerasContainer{this};
    QuillEngine::CreatableSlot _slot;
};

/// The moves left of a won level become special chips, one after another; after a skip the rest at once.
class FinalBlastWork : public BaseAddSlotWork {
public:
    FinalBlastWork(IGameWorkedGameFieldView& field, const QuillEngine::AddFinalBlastSlotsCommand& command)
        : BaseAddSlotWork(field), _slots(command.Slots) {}
    void Start() override { Run(ThrowAll()); }

private:
    Task<> ThrowAll();
    Task<> Throw(const QuillEngine::CreatableSlot& slot);

    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<ICamerasContainer> CamerasContainer{this};
    std::vector<QuillEngine::CreatableSlot> _slots;
};

} // namespace Tallow
