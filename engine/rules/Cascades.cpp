/*
 * Searches chips that have just stopped for new matches and ties the removal of each match to a
 * trigger. Execute gathers the matches, and Resolve cuts a match down to its resting chips if some
 * still move, then attaches it to a trigger already set for a released chip or has BindToLanding
 * pick a chip to fire it. The stopped and release flags are cleared only after every match is
 * resolved, because Resolve reads them.
 */
#include "engine/rules/Cascades.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Slots.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

static constexpr auto& CascadesLog = QLog::LoggerOf<"RemoveAutoMatchesSystem">;

namespace {

std::vector<SlotEntity*> GetChips(const Services& services, const CombinationInfo& match) {
    std::vector<SlotEntity*> chips;
    for (auto& index : match.MatchIndexes)
        if (auto* chip = FindSlot(services, index)) chips.push_back(chip);
    return chips;
}

// A chip can still carry its movement after it has stopped, so having one isn't enough to count as
// on its way.
bool IsOnItsWay(const SlotEntity* chip) { return chip->hasMoving() && !chip->isStopped(); }

/// The chip whose landing completes the match, or none.
SlotEntity* GetLastFallen(const CombinationInfo& match, const std::vector<SlotEntity*>& chips) {
    // A chip that already has a trigger id is not considered, so its trigger isn't replaced.
    auto isFree = [](auto* chip) { return chip->hasMoving() && !chip->hasTriggerId(); };
    if (match.CombinationMatchDisposition == MatchDisposition::Vertical && isFree(chips.front()))
        return chips.front();
    SlotEntity* last = nullptr;
    for (auto* chip : chips) {
        if (!isFree(chip) || !chip->isMoveOnLast()) continue;
        // The longest path wins, and the strict comparison keeps the first on a tie: of lengths 3,
        // 5 and 5 the second chip is taken.
        if (!last || chip->moving()->Lenght() > last->moving()->Lenght()) last = chip;
    }
    return last;
}

/// Fires the trigger when the chip lands; one that stays is shown with a layer less.
void Bind(SlotEntity& chip, const std::string& triggerId) {
    if (chip.hasLayer() && chip.layer() > 1) {
        AddDestroyTriggerByPath(chip, triggerId);
        AddLayerTriggerByPath(chip, chip.layer() - 1);
    } else if (chip.hasTriggerId()) {
        // The chip keeps the trigger id it has, and the new one is added to its path triggers.
        AddDestroyTriggerByPath(chip, triggerId);
    } else {
        chip.AddTriggerId(triggerId);
    }
}

} // namespace

void RemoveAutoMatchesSystem::Execute(const std::vector<SlotEntity*>& stopped) {
    std::vector<CombinationInfo> matches;
    // Several chips are covered by one search over the rectangle around them; a single chip needs
    // only a search from its own place. The list must not be empty, since its front is read.
    if (stopped.size() > 1) {
        matches = FindAllMatches(_services, CreateMatchRectangle(stopped, _services.Cols(), _services.Rows(),
                                                                 &SlotEntity::position));
    } else if (stopped.front()->isColored() && IsSlotAvailable(_services.Cell(stopped.front()->position()))) {
        if (auto match = FindMatch(_services, stopped.front()->position()))
            matches.push_back(std::move(*match));
    }

    for (auto& match : matches) Resolve(std::move(match));

    for (auto* chip : stopped) {
        chip->SetStopped(false);
        chip->SetRelease(false);
    }
}

void RemoveAutoMatchesSystem::Resolve(CombinationInfo match) {
    auto chips = GetChips(_services, match);
    if (std::ranges::any_of(chips, IsOnItsWay)) {
        // The chip that is still on its way will be searched when it stops.
        if (!ShrinkToResting(match)) return;
        chips = GetChips(_services, match);
    }

    auto released = std::ranges::find_if(chips, &SlotEntity::isRelease);
    if (released != chips.end()) {
        auto trigger =
            _services.commands.TryGetTrigger((*released)->position(), _services.contexts.game.gameCycle());
        if (!trigger.empty()) {
            CreateMatch(_services, std::move(match), true).AddByTrigger(_services.triggers.Next(trigger));
            return;
        }
    }
    BindToLanding(CreateMatch(_services, std::move(match), true, true));
}

// Tries to replace the match by a smaller one made of chips at rest. If five lie in a row with the
// third as centre and the last two still moving, the search from the centre can find the first
// three. It gives up when the match has fewer than 4 places, when all its chips move or when the
// centre does; the match is then unchanged and Resolve drops it.
bool RemoveAutoMatchesSystem::ShrinkToResting(CombinationInfo& match) {
    auto chips = GetChips(_services, match);
    Index2D center = GetCenterPosition(match);
    auto isCenter = [=](auto* chip) { return chip->position() == center; };
    auto moving = chips;
    std::erase_if(moving, [](auto* chip) { return !IsOnItsWay(chip); });
    if (match.MatchIndexes.size() < 4 || moving.size() == chips.size() ||
        std::ranges::any_of(moving, isCenter))
        return false;

    // The moving chips are uncoloured just for this search, to keep them out of the result. The
    // colour must be restored before any return.
    for (auto* chip : moving) chip->SetColored(false);
    auto resting = FindMatch(_services, center);
    for (auto* chip : moving) chip->SetColored(true);
    if (!resting) return false;
    if (CascadesLog().IsEnabled(QLog::LogLevel::Info))
        CascadesLog().Info(
            Format("Changing automatch: from {0} to {1}", ToString(match), ToString(*resting)));
    match = std::move(*resting);
    return true;
}

// Picks the chip that fires the match's trigger, from the best choice to the last resort: the
// match's own last fallen chip, the nearest suitable chip on the whole board, then a chip of the
// match that has a movement, layered ones first.
void RemoveAutoMatchesSystem::BindToLanding(MatchEntity& match) {
    auto& combination = *match.combination();
    auto chips = GetChips(_services, combination);
    if (auto* last = GetLastFallen(combination, chips)) return Bind(*last, match.triggerId());

    if (CascadesLog().IsEnabled(QLog::LogLevel::Info))
        CascadesLog().Info(Format("Can't get top fallen entity for match {0}", ToString(combination)));
    SlotEntity* nearest = nullptr;
    auto distance = [center = GetCenterPosition(combination)](auto* chip) {
        return Distance(chip->position(), center);
    };
    for (auto* chip : _services.chips)
        if (chip->isMoveOnLast() && !chip->hasTriggersByPath() && chip->hasMoving())
            if (!nearest || distance(chip) < distance(nearest)) nearest = chip;
    if (nearest) return AddDestroyTriggerByPath(*nearest, match.triggerId());

    std::erase_if(chips, [](auto* chip) { return !chip->hasMoving(); });
    if (!chips.empty()) {
        auto layered = std::ranges::find_if(chips, &SlotEntity::hasLayer);
        if (layered == chips.end()) return Bind(*chips.front(), match.triggerId());
        if (CascadesLog().IsEnabled(QLog::LogLevel::Info))
            CascadesLog().Info(
                Format("Founded moveOnLast from layered slots for match {0}", ToString(combination)));
        return Bind(**layered, match.triggerId());
    }
    CascadesLog().Warn(Format("Can't find moveOnLast entity for match {0}", ToString(combination)));
    // No chip was found to fire the trigger, so the match gives it up instead of waiting for it.
    match.RemoveTriggerId();
}

} // namespace Tallow::QuillEngine
