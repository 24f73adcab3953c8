/*
 * Fills the factory's registry with the pairs of engine command and work. Each line stores a small
 * function that makes the work from the board and the command; nothing is created or played here.
 * A command without a line isn't an error at start-up: the factory warns when it arrives and
 * returns no work, so a new command needs its line here.
 */
#include "match3/works/WorksRegisteration.h"

#include "match3/works/CellWorks.h"
#include "match3/works/CompositeWorks.h"
#include "match3/works/HelpWorks.h"
#include "match3/works/LevelWorks.h"
#include "match3/works/ThrowWorks.h"
#include "match3/works/WorksFactory.h"
#include "match3/works/bonuses/HelperWorks.h"
#include "match3/works/bonuses/HighlightWorks.h"
#include "match3/works/bonuses/PathWorks.h"
#include "match3/works/moves/AddSlotWorks.h"
#include "match3/works/moves/MixingSlotsWork.h"
#include "match3/works/moves/MoveWorks.h"
#include "match3/works/moves/PortalWorks.h"
#include "match3/works/moves/SpawnSlotWorks.h"
#include "match3/works/moves/SwipeWorks.h"
#include "match3/works/obstacles/AppleGirlWorks.h"
#include "match3/works/obstacles/GardenWorks.h"
#include "match3/works/obstacles/MachineWorks.h"
#include "match3/works/obstacles/StoveWorks.h"
#include "match3/works/removals/DestroyItemsWork.h"
#include "match3/works/removals/LayerWorks.h"
#include "match3/works/removals/PlayEffectWork.h"
#include "match3/works/removals/TriggerDestroyWork.h"

namespace Tallow {

void WorksRegisteration::Register() {
    static bool isRegistered = false;
    // The flag makes a second call return at once. Without it the second call would throw on its
    // first line, since the factory refuses a command that has a work already.
    if (std::exchange(isRegistered, true)) return;
    using namespace QuillEngine;
    using WorksFactory::Register;

    // Register is the factory's template here: the using-declaration above hides this function's
    // own name inside its body.
    Register<ParallelCommand, ParallelWork>();
    Register<SerialCommand, SerialWork>();
    Register<TriggerDestroyCommand, TriggerDestroyWork>();

    // The board, and new things on it
    Register<AddCellsCommand, AddCellsWork>();
    Register<AddCellCommand, AddCellWork>();
    Register<UpdateFieldCommand, UpdateFieldWork>();
    Register<AddSlotsCommand, AddSlotsWork>();
    Register<AddSlotCommand, AddSlotWork>();
    Register<ChangeSlotCommand, ChangeSlotWork>();
    Register<SetBoostersCommand, PutBoostersWork>();
    Register<SpawnSlotCommand, SpawnSlotWork>();
    Register<SpawnSlotsCommand, SpawnSlotsWork>();
    // AddRainbowWork takes the command by const reference and copies the slot that it needs, so it
    // doesn't hold on to the command.
    Register<AddRainbowCommand, AddRainbowWork>();
    Register<AddFinalBlastSlotsCommand, FinalBlastWork>();

    // Movement
    Register<SwitchSlotsCommand, SwitchSlotsWork>();
    Register<FenceSlotsCommand, FenceSlotsWork>();
    Register<MoveOrderCommand, MoveOrderWork>();
    Register<MoveSlotCommand, MoveSlotWork>();
    // PortalInWork takes a Shared command instead, because it reads the cells again in later calls
    // of Process, long after the factory has returned. The factory picks this form whenever the
    // work's constructor accepts it.
    Register<PortalInCommand, PortalInWork>();
    Register<PortalOutCommand, PortalOutWork>();
    Register<MixingSlotsCommand, MixingSlotsWork>();

    // Destruction
    Register<DestroyItemsCommand, DestroyItemsWork>();
    // Written with its namespace because the using-directive only makes the engine's names visible
    // as if they stood outside Tallow; a Tallow name that is spelled the same would win.
    Register<QuillEngine::PlayEffectCommand, PlayEffectWork>();
    Register<LayerDestroyCommand, LayerDestroyWork>();
    Register<DestroyAllLayersCommand, DestroyAllLayersWork>();
    Register<DestroyCellChildCommand, DestroyCellChildWork>();
    Register<EvadeDestroyCommand, EvadeCellsWork>();

    // Obstacles that act
    Register<ConveyorCommand, ConveyorWork>();
    Register<GenerateBoxCommand, GenerateBoxWork>();
    Register<AppleGirlStartMovingCommand, AppleGirlStartMovingWork>();
    Register<AppleGirlMoveCommand, AppleGirlMoveWork>();
    Register<AppleGirlStopMovingCommand, AppleGirlStopMovingWork>();
    Register<AppleGirlFinishMovingCommand, AppleGirlFinishMovingWork>();
    Register<RemoveAppleCellLayerCommand, RemoveAppleCellLayerWork>();
    Register<StoveStepCommand, StoveStepWork>();
    Register<StoveActivateCommand, StoveActivateWork>();
    Register<FlowerbedStepCommand, FlowerbedStepWork>();
    Register<FlowerbedActivateCommand, FlowerbedActivateWork>();
    Register<LianaSwitchStateCommand, LianaActivateWork>();
    Register<AddHoneyCommand, AddHoneyWork>();
    Register<RemovedHoneyCommand, RemoveHoneyWork>();

    // Bonuses
    Register<HighlightBonusCommand, HighlightBonusWork>();
    Register<RemoveHighlightBonusCommand, RemoveHighlightBonusWork>();
    Register<BonusCancelCommand, CancelBonusWork>();
    Register<BasketBonusGameCommand, BasketBonusDestroyWork>();
    Register<RoosterDestroyCommand, RoosterDestroyWork>();
    // BroomDestroyWork and BeehiveWork start further works through StartTriggered, which asks the
    // same factory. The commands filed for their waypoints therefore need lines of their own here,
    // or the bonus plays without their effect.
    Register<BroomGameCommand, BroomDestroyWork>();
    Register<TractorDestroyCommand, TractorDestroyWork>();
    Register<RacoonDestroyCommand, RacoonRemoveWork>();
    Register<BeeDestroyCommand, BeehiveWork>();
    Register<HammerBonusCommand, HammerDestroyWork>();

    // Hints, goals and the end
    Register<HelpCommand, HelpWork>();
    Register<HelpSpecialCommand, HelpSpecialWork>();
    Register<GoalCompleteCommand, GoalCompleteWork>();
    Register<EndGameCommand, EndGameWork>();
}

} // namespace Tallow
