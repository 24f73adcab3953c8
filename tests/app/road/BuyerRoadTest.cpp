#include "app/player/StoryPast.h"
#include "data/story/BuildingSavesDataGetter.h"
#include "data/story/LevelBuilding.h"
#include "data/town/AmuletsContainer.h"
#include "framework/core/DateTimeExtensions.h"
#include "tests/app/workers/WorkersTest.h"
#include "tests/driver/QuickWin.h"

namespace Tallow {

/// One who takes whatever he is offered, in the town and after a win: he hires each helper for hours, orders
/// each bonus and fetches it late, buys each amulet and dresses the decorations anew. His boards are quick
/// ones: he is here to see what becomes of all that while the town grows.
struct BuyerRoadTest : WorkersTest, testing::WithParamInterface<int> {
    static constexpr int ChapterLength = 14;

    BuyerRoadTest() { Device.FramesPerSecond = 20; }

    /// He has bought each amulet and hired each worker so far, and each generator holds up a bonus. Only
    /// those of this level's building are still to be had.
    static void GivePast(UserDataContainer& player, int level) {
        constexpr int Shift = 8 * 3600;
        const int now = DateTimeExtensions::ToIntDate(Clock::UtcNow());
        StoryPast::Give(player, level);
        player.playerData.SetProperty(GamePropertyNames::Gold, 20000);
        for (BuildingType building : EnumValues<BuildingType>()) {
            if (building == LevelBuilding::OpeningOf(level).BuildingType) continue;
            const int amulet = BuildingSavesDataGetter().GetAmuletLevel(0, building);
            if (amulet > 0 && amulet < level) player.bonusesData.AddAmulet(int(building));
            const int worker = WorkerInfo{building}.GetId();
            const int generator = WorkerInfo{building, WorkerType::BonusGenerator}.GetId();
            WorkersData& workers = player.workersData;
            if (workers.IsOpenWorkerWindowTutorialShown(worker) && !workers.IsWorkerEternal(worker))
                workers.AddTimer({worker, now, Shift});
            if (workers.IsOpenWorkerWindowTutorialShown(generator))
                player.bonusesData.AddGenerator(building, 1, now);
        }
    }

    /// Until nothing more comes.
    void TakeAll() {
        constexpr const char *Panel = "ChooseDecorPanel/Accept", *Hire = "ForTime",
                             *Buy = "ActivateAmuletWindow/Buy";
        const auto isOffered = [&] { return Sees(Panel) || Sees(Hire) || Sees(Buy); };
        const auto isFree = [&] { return IsTownFree() && !Sees("BonusAwardScreenView"); };
        do {
            PlayThroughTown([&] { return isOffered() || isFree(); }, 300);
            if (Sees(Panel)) WearAnother();
            for (const char* button : {Hire, Buy}) {
                if (!Sees(button)) continue;
                Tap(button);
                AwaitGone(button);
            }
        } while (PlayUntil([&] { return isOffered() || !isFree(); }, 1.5));
    }
    void WearAnother() {
        Tap(Sees("Skin1/Chosen") ? "Skin2" : "Skin1");
        Tap("ChooseDecorPanel/Accept");
        AwaitGone("Skin1");
    }
    void Redecorate() {
        Tap("DecorationTooltipsButton");
        PlayFor(4); // which may bring the camera to another place
        ASSERT_TRUE(TapAny("Decorations/Bubble"));
        AwaitShown("ChooseDecorPanel/Accept");
        WearAnother();
        Tap("DecorationTooltipsHideButton");
        AwaitShown("PlayM3Button/Body");
    }

    /// One for each who works by the hour, also where the building has just grown.
    static void ExpectRings() {
        const auto rings = Sight::Named("WorkerTimerView");
        const WorkersData& workers = Player().workersData;
        EXPECT_EQ(std::ranges::count_if(rings, &SceneObject::IsActiveInHierarchy),
                  std::ranges::count_if(workers.Workers(), [&](const auto& entry) {
                      return workers.IsActiveWorker(entry.first) &&
                             entry.second.Duration != TimerData::Eternal;
                  }));
    }

    /// Whoever serves this level and has nothing to do, and what has been ready for long.
    void SendForHelpers(bool fetches) {
        const BuildingType building = The<CurrentLevelInfoContainer>().Info().BuildingType;
        for (const auto& [id, worker] : OrderedMap(The<WorkersContainer>().Workers())) {
            const WorkerInfo& slot = worker->WorkerInfo();
            const bool hasBonus = slot.WorkerType == WorkerType::BonusGenerator &&
                                  Player().bonusesData.GetGeneratorsCount(slot.ForBuilding) > 0;
            if (hasBonus ? !fetches : worker->Active() || slot.ForBuilding != building) continue;
            TapInTown(slot.GetKey() + (hasBonus ? "/GeneratedBonusByWorkerView" : ""));
            PlayFor(0.5);
            TakeAll();
            if (hasBonus) EXPECT_EQ(Player().bonusesData.GetGeneratorsCount(slot.ForBuilding), 0);
            EXPECT_EQ(worker->Active(), slot.ForBuilding == building);
        }
        if (The<AmuletsContainer>().GetState(building) != SupportState::Opened) return;
        TapInTown("amulet_" + ToLower(EnumName(building)));
        TakeAll();
        EXPECT_TRUE(The<AmuletsContainer>().IsBought(building));
    }

    void Win() {
        WinLevel();
        const auto isOver = [] { return Scenes::Active().Name() != EnumName(SceneType::Match3); };
        while (!isOver() && !Sees("Support/Hire") && !PlayUntil(isOver, 0.2)) TapTheSky();
        if (!isOver()) {
            Tap("Support/Hire");
            Tap("ForTime");
        }
        TapThroughWin();
    }
};

TEST_P(BuyerRoadTest, LeadsThroughTheChapter) {
    const int first = GetParam(), next = std::min(first + ChapterLength, 101);
    for (int level = first; level < next; ++level) UseLevel(QuickWin::Map, level);
    PreparePlayer(first, [=](UserDataContainer& player) { GivePast(player, first); });
    EnterTown();
    for (int level = first; level < next; ++level) {
        SCOPED_TRACE(Format("level {0}", level));
        TakeAll();
        ExpectRings();
        if (level == first + ChapterLength / 2) Pass(std::chrono::hours(5));
        if (level > first) SendForHelpers(level + 3 > next);
        if (level % 5 == 0 && The<DecorationController>().HasSomethingToDress()) Redecorate();
        StartLevelFromTown();
        Win();
        ASSERT_EQ(Player().playerData.GetLevel(), level + 1);
    }
    TakeAll();
}
INSTANTIATE_TEST_SUITE_P(From, BuyerRoadTest, testing::Range(3, 101, BuyerRoadTest::ChapterLength),
                         testing::PrintToStringParamName());

} // namespace Tallow
