#pragma once
#include "engine/Services.h"

#include <span>

/// What chance brings onto the board.
namespace Tallow::QuillEngine {

/// A draw among colours by weight; without weights all are equally likely. None when there are too few
/// weights or there is nothing to choose.
std::optional<SlotColor> GetRandomColor(Random& random, std::span<const int> colours,
                                        std::span<const int> weights = {});
/// The most common colour that a rainbow can take.
std::optional<SlotColor> GetRainbowColor(const Services& services);

/// Makes the chips that come in at the entries.
class Generators {
public:
    explicit Generators(Services& services) : _services(services) {}

    /// Once the board is built. What the goals say of apples then holds for the whole level.
    void Initialize();
    /// A chip of one of these kinds at a place. Apples come before eggs, then iced chips, trash and ordinary
    /// ones. None when no kind has anything to bring now: chance alone leaves no entry empty.
    SlotEntity* Generate(EntryType kinds, Index2D index);

private:
    /// What chance decides is asked of it, or taken for granted if it can happen at all.
    enum class Chance { Asked, Granted };

    bool Happens(Chance chance, int percent, const Policies::Probability& policy,
                 void (GameSessionLogger::*record)(int));
    SlotEntity* Slot(Index2D index, Chance chance);
    SlotEntity* Ice(Index2D index, Chance chance);
    SlotEntity* Trash(Index2D index, Chance chance);
    SlotEntity* Egg(Index2D index, Chance chance);
    SlotEntity* Apple(Index2D index, Chance chance);

    Services& _services;
    Group<GameEntity>& _dueEggs = _services.contexts.game.GetGroup(GameMatcher::DropItemOnMove);
    std::optional<TrashData> _apples;
    int _mostApples = 0;
};

} // namespace Tallow::QuillEngine
