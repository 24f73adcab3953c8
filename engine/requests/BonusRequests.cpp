/*
 * Carries out requests that act on an area of the board: showing where a bonus can be used, and
 * applying an advantage at once. HighlightBonuses keeps its state in the game context's
 * highlightIndexes, so a request that comes while an unapplied bonus is shown switches that one
 * off. ApplyAdvantages queues the removal that an advantage returns, then passes the same removal
 * to FallInto, which starts the falling from its cells.
 */
#include "engine/requests/CommandSystems.h"
#include "engine/rules/Bonuses.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Matches.h"

namespace Tallow::QuillEngine {

void HighlightBonuses(Services& services, const RequestSystem::Batch& requests) {
    auto& game = services.contexts.game;
    if (game.hasHighlightIndexes()) {
        // A bonus that has been used ends by itself.
        if (game.highlightIndexes().appliedAt) return;
        services.commands.AddForced(Make<RemoveHighlightBonusCommand>(BonusResult::Cancel));
        return game.RemoveHighlightIndexes();
    }
    // Reached only while nothing is highlighted. If a batch holds several usable bonuses, each
    // queues its command, but the last one stays in the game context.
    for (auto* request : requests) {
        auto* bonus = GetBonus(request->bonus());
        if (!bonus) continue;
        auto indexes = std::make_shared<std::vector<Index2D>>(bonus->Highlight(services));
        if (indexes->empty()) {
            services.commands.AddForced(Make<BonusCancelCommand>());
            continue;
        }
        services.commands.AddForced(Make<HighlightBonusCommand>(request->bonus(), indexes));
        game.ReplaceHighlightIndexes({request->bonus(), indexes, {}});
    }
}

namespace {

/// Lets chips fall into what an advantage has cleared, and finds the lines that it completed.
void FallInto(Services& services, const Advantage& advantage, const DestroyItemsCommand& removal) {
    std::vector<Index2D> places;
    for (auto& removed : removal.CellsToRemove) places.push_back(removed.Index);
    if (!services.portals.IsEmpty())
        SetFalling(services, services.Rows());
    else if (!places.empty())
        SetFalling(services, places);

    if (!advantage.CanCreateMatch) return;
    // What remains are unlocked places for which CanMove fails; lines are looked for around those.
    std::erase_if(places, [&](Index2D place) {
        return IsLockedForActions(*services.Cell(place), ActionType::Moving) || CanMove(services, place);
    });
    if (!places.empty()) CreateMatchesAround(services, places);
}

} // namespace

void ApplyAdvantages(Services& services, const RequestSystem::Batch& requests) {
    for (auto* request : requests) {
        auto* advantage = GetAdvantage(request->advantage());
        // A type without an advantage and an advantage without a removal end alike: no command, no
        // falling, no mark in the log.
        auto removal = advantage ? advantage->Apply(services) : nullptr;
        if (!removal) continue;
        services.commands.Enqueue(removal);
        FallInto(services, *advantage, *removal);
        services.log.WithAdvantage = true;
    }
}

} // namespace Tallow::QuillEngine
