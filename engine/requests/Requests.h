#pragma once
#include "engine/entities/Contexts.h"

#include <variant>

/// What the game may ask of a running level besides touching it. A request is carried out in the next update;
/// one that places chips, as soon as the board is at rest.
namespace Tallow::QuillEngine::Requests {

/// Puts another chip in place of one; without a place the engine picks it. Only a forced one is shown at
/// once.
struct ChangeSlotCommand {
    QuillEngine::SlotType SlotType{};
    std::optional<Index2D> Index;
    bool IsForce = false;
};
/// Throws a rainbow chip onto the board.
struct ThrowRainbowCommand {
    std::optional<Index2D> Index;
};
/// Shows where a bonus can be used, and uses it at the next tap there. While one is shown it is cancelled.
struct UseBonusCommand {
    QuillEngine::BonusType BonusType{};
};
/// Places boosters. Where no place is given, the engine picks one that isn't excluded.
struct SetBoostersCommand {
    std::vector<std::pair<SlotType, std::optional<Index2D>>> Data;
    std::vector<Index2D> ExcludedIndexes;
};
/// More moves; a lost level goes on.
struct AddMovesCommand {
    int Count = 0;
};
struct SetMovesCommand {
    int Count = 0;
};
/// The level is won, whatever is left to do: a tester's wish.
struct WinCommand {};
/// Shows a move that can be made.
struct HelpCommand {};
/// Sets off all special chips but rainbows, now and whenever the board has settled.
struct ActivateCrossBoostersCommand {};
/// The same with rainbows.
struct ActivateRainbowCommand {};
/// Turns some ordinary chips, spread over the board, into special ones.
struct ActivateFinalBlastCommand {
    int Count = 0;
    SlotType EvenType{}, OddType{};
};
/// Shuffles the board.
struct MixCommand {};
/// Plays the next step of a recorded game.
struct NextMoveCommand {};
struct ApplyAdvantageCommand {
    QuillEngine::AdvantageType AdvantageType{};
};
/// Switches the aid of the colour generation, at once.
struct SetGeneratorCheatCommand {
    bool Value = false;
};

} // namespace Tallow::QuillEngine::Requests

namespace Tallow::QuillEngine {

/// Any of the requests.
using RequestCommand =
    std::variant<Requests::ChangeSlotCommand, Requests::ThrowRainbowCommand, Requests::UseBonusCommand,
                 Requests::SetBoostersCommand, Requests::AddMovesCommand, Requests::SetMovesCommand,
                 Requests::WinCommand, Requests::HelpCommand, Requests::ActivateCrossBoostersCommand,
                 Requests::ActivateRainbowCommand, Requests::ActivateFinalBlastCommand, Requests::MixCommand,
                 Requests::NextMoveCommand, Requests::ApplyAdvantageCommand,
                 Requests::SetGeneratorCheatCommand>;

/// Makes a request known to the systems that carry it out.
void AddCommand(Contexts& contexts, const RequestCommand& request);

} // namespace Tallow::QuillEngine
