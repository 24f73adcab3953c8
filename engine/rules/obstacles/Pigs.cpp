/*
 * Moves pigs that were driven off to new places. The event handler notes where a pig sat, and
 * OnQuiet works through these notes later. For each note it picks one of the suitable places,
 * clears a chip there and builds a pig, or, with no place left, reports the pig as collected. The
 * choice goes into the log as a number into the list of places, so the order of that list matters
 * to a replay.
 */
#include "engine/factories/CellFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/obstacles/ObstacleRules.h"

namespace Tallow::QuillEngine {

namespace {

class PigAppearSystem final : public QuietRule {
public:
    explicit PigAppearSystem(Services& services)
        : QuietRule(services),
          _onCellRemoved(services.events.OnCellRemoved.Subscribe([this](const RemovedCellData& data) {
              if (data.CellType == CellType::Pig && data.RemoveSource == RemoveSource::Around)
                  _driven.push_back(data.Index);
          })) {}

private:
    void OnQuiet() override {
        if (_driven.empty()) return;
        auto places = GetPlaces();
        // The list is emptied before the loop, so an index noted while a pig appears waits for the
        // next call instead of changing the list being walked.
        for (Index2D old : std::exchange(_driven, {})) {
            if (places.empty()) {
                // It has nowhere to go: that counts as caught.
                _services.events.OnCellCollected.Raise(CellType::Pig);
                _services.commands.Enqueue(
                    Make<GoalCompleteCommand>(GameMode::CollectCell, int(CellType::Pig)));
                continue;
            }
            auto place = places.begin() + std::ptrdiff_t(ChoosePlace(places, old));
            Appear(*place);
            // One list serves the whole round, so a used place must leave it, or two pigs could
            // land together.
            places.erase(place);
        }
    }

    std::vector<Index2D> GetPlaces() const {
        std::vector<Index2D> places;
        for (auto* cell : _services.cells) {
            auto* chip = _services.Slot(cell->position());
            // A coloured chip without ice doesn't bar a place, since Appear destroys it.
            if (IsAvailableForPigAppear(*cell) && (!chip || (chip->isColored() && !chip->hasIce())))
                places.push_back(cell->position());
        }
        return places;
    }

    /// Another place than the old one, if there is another. Each choice in the log is one that the policy was
    /// asked for, so that a replay stays in step.
    size_t ChoosePlace(const std::vector<Index2D>& places, Index2D old) {
        constexpr int MostDraws = 100;
        size_t chosen = 0;
        for (int draws = 0; draws < MostDraws; ++draws) {
            chosen = Choose(_services.policies.PigAppearPolicy, places.size());
            if (places[chosen] != old || places.size() == 1) break;
        }
        // If the draws kept hitting the old place, the next one is taken: with three places and
        // the old one at 2, (2 + 1) % 3 gives 0. A single place stays 0.
        if (places[chosen] == old) chosen = (chosen + 1) % places.size();
        _services.log.AddPigAppearId(int(chosen));
        return chosen;
    }

    void Appear(Index2D index) {
        auto& cell = *_services.Cell(index);
        if (auto* chip = _services.Slot(index)) {
            std::vector<RemovedIndex> chips{ToRemoveIndex(*chip)};
            _services.commands.Enqueue(
                Make<DestroyItemsCommand>(chips, RemoveSourceData{RemoveSources::Pig, index}));
            RemoveSlotsInIndexes(_services, chips);
        }
        cell.SetSlotOnStart(true);
        auto& pig = GenerateChild(_services, index, CellType::Pig);
        // With dirt on top the pig goes directly on the cell; otherwise it goes on the child cell,
        // which must exist.
        bool onDirt = HasTopChildWithType(cell, CellType::Dirt);
        AddChild(onDirt ? cell : *cell.childCell(), pig);
        auto state = onDirt ? CompositeCellPositionState::Front : CompositeCellPositionState::UnderTop;
        _services.commands.Enqueue(Make<AddCellCommand>(CreatableCell(pig), index, state));
    }

    std::vector<Index2D> _driven; // where they sat
    Subscription _onCellRemoved;
};

} // namespace

void AddPigs(FeatureSystems& systems, Services& services) {
    if (HasCells(services, CellType::Pig)) systems.Add<PigAppearSystem>(services);
}

} // namespace Tallow::QuillEngine
