/*
 * Gives the tests of the town's helpers their slots and the short steps they share. OpenYard
 * prepares the player, enters through ComeBack and then sets the gold; Hire goes through
 * TapInTown, so both need a town that is already open.
 */
#pragma once
#include "data/town/WorkersContainer.h"
#include "tests/app/story/StoryTest.h"
#include "town/workers/WorkerTables.h"

namespace Tallow {

/// Those who help in the town, and their windows.
struct WorkersTest : StoryTest {
    static constexpr WorkerInfo Barnaby{BuildingType::Gardenbed}, Plum{BuildingType::PoultryYard};
    // Shares her building with Plum; only the worker type tells the two slots apart.
    static constexpr WorkerInfo Trainer{BuildingType::PoultryYard, WorkerType::BonusGenerator};

    static IWorker& WorkerAt(const WorkerInfo& slot) { return *The<WorkersContainer>().GetWorker(slot); }
    static WorkerPrice PriceOf(const WorkerInfo& slot) {
        return WorkerPricesContainer::GetPrice(slot.GetKey());
    }
    int Ropes() {
        int count = 0;
        // Only the top child is looked at, so a cell counts once at most, and an empty one not at
        // all.
        for (const Handle<ICellView>& cell : Session().GameField().CellViews())
            if (const ICellView* top = cell ? cell->TryGetChild(false) : nullptr)
                count += top->Type() == QuillEngine::CellType::Rope;
        return count;
    }
    static int Roosters() { return Player().bonusesData.GetBonusCount(BonusType::Rooster); }

    /// The quiet town of a level at which he has met them all.
    void OpenYard(int gold = 2000, int level = 16) {
        PreparePlayer(level,
                      [](UserDataContainer& player) { player.workersData.AddWorkerUsed(Trainer.GetId()); });
        ComeBack();
        // Adds the difference: from 150 to 2000 that is 1850, and a negative amount when the
        // player has more than asked for.
        The<PlayerProfile>().AddGold(gold - Gold());
    }
    void ComeBack() {
        OpenTown();
        PlayFor(1);
    }
    void TapInTown(const std::string& name) {
        LookAt(Sight::Named(name).at(0)->Position());
        PlayFor(0.6);
        Tap(name);
    }
    template <class Window>
    void Hire(const WorkerInfo& slot, const std::string& button) {
        // The key of a slot is also the name of what is tapped in the town.
        TapInTown(slot.GetKey());
        AwaitWindow<Window>();
        Tap(button);
    }
};

} // namespace Tallow
