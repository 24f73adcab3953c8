/*
 * Turns a request from the game into something the systems can react to. AddCommand visits the
 * variant and, for nearly every type, creates an entity in the command context and lets the
 * matching Fill overload add the component by which its system finds it. A new type in the variant
 * needs its own Fill, or the visit doesn't compile.
 */
#include "engine/requests/Requests.h"

namespace Tallow::QuillEngine {

using namespace Requests;

namespace {

// The namespace is spelled out because the engine has its own ChangeSlotCommand, which the
// handlers queue.
void Fill(CommandEntity& entity, const Requests::ChangeSlotCommand& request) {
    entity.SetForce(request.IsForce);
    entity.AddSlot(request.SlotType);
    // No component means no place: ChangeSlots asks hasIndex and then searches.
    if (request.Index) entity.AddIndex(*request.Index);
}
void Fill(CommandEntity& entity, const ThrowRainbowCommand& request) {
    // The optional is stored even when empty, as the component itself marks the request.
    entity.AddThrowRainbow(request.Index);
}
void Fill(CommandEntity& entity, const UseBonusCommand& request) { entity.AddBonus(request.BonusType); }
void Fill(CommandEntity& entity, const Requests::SetBoostersCommand& request) {
    entity.AddBoosters({request.Data, request.ExcludedIndexes});
}
void Fill(CommandEntity& entity, const AddMovesCommand& request) { entity.AddAddMoves(request.Count); }
void Fill(CommandEntity& entity, const SetMovesCommand& request) { entity.AddSetMoves(request.Count); }
void Fill(CommandEntity& entity, const WinCommand&) { entity.SetWin(true); }
void Fill(CommandEntity& entity, const Requests::HelpCommand&) { entity.SetHelp(true); }
void Fill(CommandEntity& entity, const ActivateCrossBoostersCommand&) {
    entity.SetActivateCrossBoosters(true);
}
void Fill(CommandEntity& entity, const ActivateRainbowCommand&) { entity.SetActivateRainbow(true); }
void Fill(CommandEntity& entity, const ActivateFinalBlastCommand& request) {
    entity.AddActivateFinalBlast({request.Count, request.EvenType, request.OddType});
}
void Fill(CommandEntity& entity, const MixCommand&) { entity.SetMix(true); }
void Fill(CommandEntity& entity, const NextMoveCommand&) { entity.SetNextMove(true); }
void Fill(CommandEntity& entity, const ApplyAdvantageCommand& request) {
    entity.AddAdvantage(request.AdvantageType);
}

} // namespace

void AddCommand(Contexts& contexts, const RequestCommand& request) {
    std::visit(
        [&]<class Request>(const Request& command) {
            // Written straight to the game context, without an entity or a wait for a system. The
            // branch must be constexpr, since no Fill takes this type.
            if constexpr (std::is_same_v<Request, SetGeneratorCheatCommand>)
                contexts.game.SetGeneratorCheat(command.Value);
            else
                Fill(contexts.command.CreateEntity(), command);
        },
        request);
}

} // namespace Tallow::QuillEngine
