#include "engine/factories/SlotFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/obstacles/Obstacles.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

static constexpr auto& Log = QLog::LoggerOf<"StovePrepareSystem">;
static constexpr int StoveStepsCount = 3, StoveCookieCount = 4;

std::vector<CreatableSlot> GenerateWhiteSlots(Services& services) {
    auto isPlain = [](const SlotEntity& chip) {
        return !chip.isSpecial() && chip.isColored() && chip.slotColor() != SlotColor::White;
    };
    auto isEmpty = [&](const CellEntity& cell) {
        return IsSlotAvailable(&cell) && !IsLockedForActions(cell, ActionType::Remove) &&
               !services.Slot(cell.position());
    };
    std::vector<CreatableSlot> chips;
    for (int i = 0; i < StoveCookieCount; ++i) {
        auto place = services.policies.CookiePolicy(services.contexts, isPlain);
        if (!place) place = GetFirstAvailableCell(services, isEmpty);
        if (!place) continue;
        if (auto* old = services.Slot(*place)) {
            RemoveWholeSlot(services, *old);
            old->Destroy();
        }
        auto& chip = CreateSlot(services.contexts.slot, SlotType::Ordinary, *place);
        chip.AddSlotColor(SlotColor::White);
        chips.push_back(CreatableSlot(chip));
        services.log.AddCookie(*place);
    }
    return chips;
}

namespace {

/// Finds the stoves, each of two by two cells, and counts the hits they take: one for all matches of an
/// update.
class StovePrepareSystem final : public Rule<CellEntity>, public IInitializeSystem {
public:
    explicit StovePrepareSystem(Services& services)
        : Rule(services, services.contexts.cell,
               {Added(CellMatcher::AllOf(CellMatcher::Interaction, CellMatcher::ByMatch))}) {}

    void Initialize() override {
        IndexSet taken;
        for (int y = 0; y < _services.Rows(); ++y)
            for (int x = 0; x < _services.Cols(); ++x) {
                if (!GetStove({x, y}) || taken.Contains({x, y})) continue;
                std::vector<Index2D> others{{x + 1, y}, {x, y + 1}, {x + 1, y + 1}};
                auto isFree = [&](Index2D index) { return GetStove(index) && !taken.Contains(index); };
                if (!std::ranges::all_of(others, isFree)) {
                    Log().Error(Format("stove {0} cell null", Index2D{x, y}.ToString()));
                    continue;
                }
                for (Index2D index : others) taken.Add(index);
                GetStove({x, y})->AddStove({std::move(others), StoveStepsCount});
            }
    }

private:
    CellEntity* GetStove(Index2D index) const {
        auto* cell = _services.Cell(index);
        return cell && HasTopChildWithType(*cell, CellType::Stove) ? Below(*cell) : nullptr;
    }

    bool Filter(const CellEntity& layer) const override {
        return layer.isInteraction() && layer.hasByMatch() && layer.cellType() == CellType::Stove;
    }
    void Execute(const std::vector<CellEntity*>& layers) override {
        for (auto* stove : _stoves) {
            auto covers = [&](auto* layer) {
                return layer->position() == stove->position() ||
                       std::ranges::count(stove->stove().cells, layer->position()) > 0;
            };
            auto state = stove->stove();
            if (state.steps < 1 || std::ranges::none_of(layers, covers)) continue;
            --state.steps;
            stove->ReplaceStove(state);
            _services.commands.Enqueue(Make<StoveStepCommand>(stove->position(), state.steps));
        }
        for (auto* layer : layers) {
            layer->SetInteraction(false);
            layer->RemoveByMatch();
        }
    }

    Group<CellEntity>& _stoves = _services.contexts.cell.GetGroup(CellMatcher::Stove);
};

class StoveGenerateSystem final : public QuietRule {
public:
    explicit StoveGenerateSystem(Services& services) : QuietRule(services) {}

private:
    void OnQuiet() override {
        auto together = Make<ParallelCommand>();
        std::vector<Index2D> places;
        for (auto* stove : _stoves) {
            auto state = stove->stove();
            if (state.steps > 0) continue;
            state.steps = StoveStepsCount;
            stove->ReplaceStove(state);
            auto chips = GenerateWhiteSlots(_services);
            for (auto& chip : chips) places.push_back(chip.Position);
            together->Add(Make<StoveActivateCommand>(false, stove->position(), std::move(chips)));
        }
        if (together->Commands.empty()) return;
        _services.commands.Enqueue(std::move(together));
        CreateMatchesAround(_services, places);
    }

    Group<CellEntity>& _stoves = _services.contexts.cell.GetGroup(CellMatcher::Stove);
};

} // namespace

void AddStoves(FeatureSystems& systems, Services& services) {
    systems.Add<StovePrepareSystem>(services).Add<StoveGenerateSystem>(services);
}

} // namespace Tallow::QuillEngine
