/*
 * Plays the parts of a won level's end. ActivateFinalBlast turns ordinary chips into special ones,
 * while ActivateCrossBoosters and ActivateRainbows mark the special chips on the board as
 * activated through the shared Activate. The places for new specials are gathered and sorted by
 * FindCandidates, then picked by SpreadSpecials.
 */
#include "engine/model/MathUtils.h"
#include "engine/requests/ChipRequests.h"
#include "engine/requests/CommandSystems.h"
#include "engine/rules/Cells.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

namespace {

/// Sets off special chips, now and from now on whenever the board has settled.
void Activate(Services& services, bool (*test)(const SlotEntity&), bool isCrossOnly) {
    for (auto* chip : services.chips.GetEntities())
        if (test(*chip) && !IsLockedForActions(*services.Cell(chip->position()), ActionType::Remove))
            chip->SetActivated(true);
    // Set even if no chip passed the test. A later call replaces the flag, so the last kind asked
    // for counts.
    services.contexts.game.gameBoardEntity()->ReplaceFinalBlast(isCrossOnly);
}

/// The chips that can become special, column by column.
std::vector<Index2D> FindCandidates(const Services& services) {
    std::vector<Index2D> places;
    for (auto* chip : services.chips)
        if (!chip->isSpecial() && !IsLockedForActions(*services.Cell(chip->position()), ActionType::Rainbow))
            places.push_back(chip->position());
    // Sorting makes the choice independent of the group's order and gives the steps of
    // SpreadSpecials a meaning on the board.
    std::ranges::sort(places, {}, [](Index2D place) { return std::pair(place.x, place.y); });
    return places;
}

/// Which places turn special: as far apart as their number allows, the two types in turn.
std::vector<std::pair<Index2D, SlotType>> SpreadSpecials(std::vector<Index2D> places,
                                                         const ActivateFinalBlastComponent& blast) {
    std::vector<std::pair<Index2D, SlotType>> specials;
    auto typeOf = [&](int number) { return MathUtils::IsEven(number) ? blast.evenType : blast.oddType; };
    int size = int(places.size());
    if (size == 0 || blast.count < 1) return specials;
    // With too few places every one turns special, and the types start with the even one at 0.
    if (size <= blast.count) {
        for (int i = 0; i < size; ++i) specials.emplace_back(places[size_t(i)], typeOf(i));
        return specials;
    }
    // The step is rounded up: 12 places for 3 chips give (12 + 2) / 3 = 4.
    int step = (size + blast.count - 1) / blast.count, at = 0;
    for (int left = blast.count; left > 0; --left) {
        // Erasing moves the later places up by one. In that example the picks are 4, then 8 of the
        // remaining 11, which was 9 at first, then 12 % 10 = 2. Counting down from 3, their types
        // are odd, even, odd. The list can't run empty, as it starts longer than the count.
        at = (at + step) % int(places.size());
        specials.emplace_back(places[size_t(at)], typeOf(left));
        places.erase(places.begin() + at);
    }
    return specials;
}

} // namespace

void ActivateCrossBoosters(Services& services, const RequestSystem::Batch&) {
    Activate(
        services, [](auto& chip) { return chip.isSpecial() && chip.slotType() != SlotType::Rainbow; }, true);
}

void ActivateRainbows(Services& services, const RequestSystem::Batch& requests) {
    if (requests.size() > 1) QLog::LoggerOf<"ActivateRainbowsSystem">().Error("entities count > 1");
    Activate(services, [](auto& chip) { return chip.slotType() == SlotType::Rainbow; }, false);
}

void ActivateFinalBlast(Services& services, const RequestSystem::Batch& requests) {
    // The first request alone is carried out; others in the batch are ignored.
    auto& blast = requests.front()->activateFinalBlast();
    auto places = FindCandidates(services);
    if (!places.empty() && int(places.size()) < blast.count)
        QLog::LoggerOf<"ActivateFinalBlastSystem">().Error("BoostersCount > slotsCount");
    std::vector<CreatableSlot> slots;
    // ReplaceSlot and not CollectAndReplaceSlot: the chips that give way aren't collected.
    for (auto [place, type] : SpreadSpecials(std::move(places), blast))
        slots.emplace_back(ReplaceSlot(services, type, place));
    if (!slots.empty()) services.commands.Enqueue(Make<AddFinalBlastSlotsCommand>(std::move(slots)));
}

} // namespace Tallow::QuillEngine
