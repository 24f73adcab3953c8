/*
 * Runs the stoves, which cover two by two cells, count hits down and then throw white chips on the
 * board. StovePrepareSystem finds them at the start and lowers their steps when they are hit;
 * StoveGenerateSystem looks for stoves whose steps have run out, winds them up again and calls
 * GenerateWhiteSlots. The two systems share the stove component, which holds the steps and the
 * covered cells besides the corner. Places that got white chips are then tried for matches and set
 * falling.
 */
#include "engine/rules/obstacles/Stoves.h"

#include "engine/factories/SlotFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/obstacles/ObstacleRules.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

static constexpr auto& StovesLog = QLog::LoggerOf<"StovePrepareSystem">;
// The hits that a stove takes before it throws, and the number of white chips it throws at most.
static constexpr int StoveStepsCount = 3, StoveCookieCount = 4;

CellEntity* FindStove(Services& services, Index2D index) {
    // The stove's own position is its corner and the list holds just the other three cells, so
    // both must be compared.
    for (auto* stove : services.contexts.cell.GetGroup(CellMatcher::Stove))
        if (stove->position() == index || std::ranges::count(stove->stove().cells, index) > 0) return stove;
    return nullptr;
}

namespace {

/// Where a white chip lands: on a plain chip of another colour, else in an empty cell. The policy is asked
/// only when there is such a place, since a replay answers with those that were found.
std::optional<Index2D> FindCookiePlace(Services& services) {
    auto isPlain = [](const SlotEntity& chip) {
        return !chip.isSpecial() && chip.isColored() && chip.slotColor() != SlotColor::White;
    };
    auto isOpen = [&](const CellEntity& cell) {
        auto* chip = services.Slot(cell.position());
        return !IsLockedForActions(cell, ActionType::Remove) &&
               (chip ? isPlain(*chip) : IsSlotAvailable(&cell));
    };
    if (std::ranges::none_of(services.cells, [&](auto* cell) { return isOpen(*cell); })) return {};
    auto place = services.policies.CookiePolicy(services.contexts, isPlain);
    // The policy is given a test for chips alone. When it has no answer, the first open cell is
    // taken, which may be empty.
    return place ? place : GetFirstAvailableCell(services, isOpen);
}

} // namespace

std::vector<CreatableSlot> GenerateWhiteSlots(Services& services) {
    std::vector<CreatableSlot> chips;
    for (int i = 0; i < StoveCookieCount; ++i) {
        auto place = FindCookiePlace(services);
        if (!place) break;
        if (auto* old = services.Slot(*place)) {
            // The old chip goes first, so that the place doesn't hold two chips once the white one
            // is created.
            RemoveWholeSlot(services, *old);
            old->Destroy();
        }
        auto& chip = CreateSlot(services.contexts.slot, SlotType::Ordinary, *place);
        // White also makes the chip fail isPlain, so the next round doesn't count it as a chip to
        // replace.
        chip.AddSlotColor(SlotColor::White);
        chips.push_back(CreatableSlot(chip));
        services.log.AddCookie(*place);
    }
    return chips;
}

namespace {

// The component is replaced as a whole, so the covered cells have to be passed on.
void SetSteps(CellEntity& stove, int steps) { stove.ReplaceStove({stove.stove().cells, steps}); }

/// Finds the stoves, each of two by two cells, and counts the hits they take: one for all matches of an
/// update.
class StovePrepareSystem final : public HitRule, public IInitializeSystem {
public:
    explicit StovePrepareSystem(Services& services) : HitRule(services, CellType::Stove) {}

    void Initialize() override {
        std::vector<Index2D> loose;
        for (auto* cell : _services.cells)
            if (HasChildWithType(*cell, CellType::Stove)) loose.push_back(cell->position());
        // CreateStove takes the front place for the upper left corner, so this order has to bring
        // a corner before the cells that belong to it.
        std::ranges::stable_sort(loose, {}, &Index2D::Magnitude);
        while (!loose.empty()) CreateStove(loose);
    }

private:
    /// Takes the first of these places and the three that belong to it.
    void CreateStove(std::vector<Index2D>& loose) {
        Index2D corner = loose.front();
        // Gone from the list even if the check below fails, which makes the loop in Initialize
        // end.
        loose.erase(loose.begin());
        std::vector others{Move(corner, Direction::Right), Move(corner, Direction::Bottom),
                           Move(corner, Direction::BottomRight)};
        if (!std::ranges::all_of(others, [&](Index2D index) { return std::ranges::count(loose, index) > 0; }))
            return StovesLog().Error(Format("stove {0} cell null", corner.ToString()));
        // Otherwise these cells would later be taken for corners themselves.
        for (Index2D index : others) std::erase(loose, index);
        FindLayer(*_services.Cell(corner), CellType::Stove)->AddStove({std::move(others), StoveStepsCount});
    }

    void OnHit(const std::vector<CellEntity*>& layers) override {
        // Two cells of one stove may be hit in the same update; the set lets the first through, so
        // the steps go down by one, not two.
        IndexSet heated;
        for (auto* layer : layers) {
            auto* stove = FindStove(_services, layer->position());
            if (!stove)
                StovesLog().Error(
                    Format("can't find stove with position {0}'", layer->position().ToString()));
            else if (heated.Add(stove->position()))
                DecrementStep(*stove);
        }
    }

    void DecrementStep(CellEntity& stove) {
        int steps = stove.stove().steps - 1;
        // Steps go 3, 2, 1, 0 and stay at 0 under further hits until StoveGenerateSystem sets them
        // to 3 again.
        if (steps < 0) return;
        SetSteps(stove, steps);
        _services.commands.Enqueue(Make<StoveStepCommand>(stove.position(), steps));
    }
};

class StoveGenerateSystem final : public QuietRule {
public:
    explicit StoveGenerateSystem(Services& services) : QuietRule(services) {}

private:
    void OnQuiet() override {
        auto together = Make<ParallelCommand>();
        std::vector<Index2D> places;
        for (auto* stove : _stoves) {
            if (stove->stove().steps > 0) continue;
            SetSteps(*stove, StoveStepsCount);
            auto chips = GenerateWhiteSlots(_services);
            // The positions are read before the chips are moved into the command.
            for (auto& chip : chips) places.push_back(chip.Position);
            together->Add(Make<StoveActivateCommand>(false, stove->position(), std::move(chips)));
        }
        _services.commands.Enqueue(std::move(together));
        if (places.empty()) return;
        CreateMatchesAround(_services, places);
        // One thrown into an empty cell may have nothing to stand on.
        SetFalling(_services, places);
    }

    Group<CellEntity>& _stoves = _services.contexts.cell.GetGroup(CellMatcher::Stove);
};

} // namespace

void AddStoves(FeatureSystems& systems, Services& services) {
    if (HasCells(services, CellType::Stove))
        systems.Add<StovePrepareSystem>(services).Add<StoveGenerateSystem>(services);
}

} // namespace Tallow::QuillEngine
