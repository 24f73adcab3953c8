#include "app/player/StoryPast.h"
#include "data/config/DataHolder.h"
#include "data/story/LevelEventExecutingEvent.h"
#include "economy/bank/BankItemViews.h"
#include "framework/events/EventsBus.h"
#include "match3/session/awards/Match3AwardsApplyer.h"
#include "match3/session/start/LevelReward.h"
#include "server/events/GroupEventsServerProviders.h"
#include "tests/app/road/RoadLedger.h"
#include "tests/app/workers/WorkersTest.h"
#include "tests/driver/AccountDeeds.h"
#include "tests/driver/KitchenDeeds.h"
#include "tests/driver/TestSandbox.h"
#include "town/achievements/list/AchievementViewsController.h"
#include "ui/windows/IWindowModel.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

namespace {

constexpr int ChapterLength = 20, LevelsADay = 5, LastContestOpens = 43;

/// The whole game by finger, from an empty device to the end of the last level. Its chapters run side by
/// side: each but the first begins with a player who has what the one before leaves him.
struct RoadTest : WorkersTest, testing::WithParamInterface<int> {
    RoadTest() { TakesLessons = true; }

    void BeginDay() {
        BootIntoTown();
        Books.Open();
        _meetings =
            EventsBus::Listen<LevelEventExecutingEvent>([this](const LevelEventExecutingEvent& event) {
                Met.insert(event.Data.Type);
                _achievement = event.Data.AchievementId;
            });
        ++_day;
        _windows = EventsBus::Listen<OpenWindowEvent>([this](const OpenWindowEvent& event) {
            const std::string name(event.WindowModel->Name());
            if (Scenes::Active().Name() == EnumName(SceneType::Map) &&
                name != WindowOf<StartLevelWindowModel>::Name)
                TownWindows[{Player().playerData.GetLevel(), _day}].push_back(name);
            if (name == WindowOf<AchievementsDoneWindowModel>::Name)
                Announced[_achievement] = Stages().at(_achievement);
        });
    }
    /// The battery dies, and the next morning all is as it was.
    void SleepOverIt() {
        ComeToRest();
        Kill();
        Pass(std::chrono::hours(20));
        BeginDay();
    }
    /// From the town, whose story may be running, through the level and back.
    void PlayLevel(int level) {
        SCOPED_TRACE(Format("level {0}", level));
        if (level == 1) {
            PlayThroughTown(); // which leads to the board by itself
            AwaitBoard();
        } else {
            ComeToRest();
            if (const auto* deed = Deeds.TryGet(level); deed && HasPlans) (this->**deed)();
            StartLevelFromTown();
        }
        ASSERT_EQ(AppModel::Level, level);
        if (level % LevelsADay == 0) LoseAndBuyMoves();
        WinLevel();
        if (DIContainerShell::Container().Resolve<LevelRewardGetter>()->Get(level).Type ==
            SpecialContainerType::ExtraCoins)
            Books.Add("Gold", The<Match3AwardsApplyer>().ExtraCoinsAward());
        TapThroughWin();
        ASSERT_EQ(Player().playerData.GetLevel(), level + 1);
        EXPECT_THAT(Books.Differences(), testing::IsEmpty());
    }

    void LoseAndBuyMoves() {
        LoseLevel();
        AwaitWindow<PurchaseMovesWindowModel>();
        Tap("PurchaseMovesWindow/GoOn");
        AwaitNoWindow();
    }
    void BuyTheParcel() {
        TapInTown("StartBundleBox");
        AwaitWindow<StartBundleOfferWindowModel>();
        Tap("Pay/Button");
        AwaitNoWindow();
        ComeToRest();
    }
    void HireMrsPlum() {
        Hire<SupportWorkerWindowModel>(Plum, "ForTime");
        ComeToRest();
    }
    void ClaimAnAward() {
        TapBuilding(BuildingType::Home);
        AwaitWindow<HomeWindowModel>();
        PlayFor(1.1);
        const auto claims = Sight::Named("Reward/Claim");
        const auto inReach = std::ranges::find_if(
            claims, [](SceneObject* claim) { return Sight::ReachOf(*claim).Obstacle.empty(); });
        ASSERT_NE(inReach, claims.end());
        Tap(**inReach);
        KitchenDeeds::TapThroughScreen(*this, "ItemsAwardScreenView");
        Await("the claim's end", [] { return !The<AchievementViewsController>().IsClaiming(); });
        ComeToRest();
    }
    void SignIn() {
        SignInFromTown(*this);
        Books.Add("Gold", 50); // a thank-you that only its window tells of
    }
    void BuyGold() {
        Tap("GoldPanel/Plus");
        AwaitWindow<BankWindowModel>();
        const int gold = Gold();
        auto* tile = Scenes::FindNamed("BankWindowView")->GetInChildren<IBankView>();
        Tap(*tile->Object().GetInChildren<CustomButton>());
        Await("the gold", [&] { return Gold() > gold; });
        PlayFor(2);
        ComeToRest();
    }
    void FinishTheKitchen() {
        KitchenDeeds::EnterKitchen(*this);
        for (int step = 1; step <= 10; ++step) {
            KitchenDeeds::StartStep(*this, step);
            WinLevel();
            TapThroughWin();
            KitchenDeeds::FinishStep(*this, step);
        }
        KitchenDeeds::TapThroughScreen(*this, "CookingEventScreenView");
        ComeToRest();
        EXPECT_FALSE(Sees("CookingEventIconView"));
    }

    /// The last one that he has reached of each achievement.
    static std::map<int, int> Stages() {
        std::map<int, int> stages;
        for (const auto& [id, saved] : Player().achievements.Achievements())
            if (saved.CurrentStage >= 0) stages[id] = saved.CurrentStage;
        return stages;
    }

    RoadLedger Books;
    std::set<LevelEventType> Met;
    /// Those that the town has told him of.
    std::map<int, int> Announced;
    /// What the town has shown in each visit, by its level and day, but for the way into a level.
    std::map<std::pair<int, int>, std::vector<std::string>> TownWindows;
    /// Else he does nothing in the town but play on.
    bool HasPlans = true;
    /// What he does in the town before he plays that level.
    inline static const OrderedMap<int, void (RoadTest::*)()> Deeds{
        {12, &RoadTest::BuyTheParcel}, {16, &RoadTest::HireMrsPlum},      {17, &RoadTest::ClaimAnAward},
        {18, &RoadTest::SignIn},       {21, &RoadTest::FinishTheKitchen}, {44, &RoadTest::BuyGold},
    };

private:
    Subscription _meetings, _windows;
    int _day = 0, _achievement = 0;
};

/// The same of a real player, apart from what luck and time decide.
JsonValue EstateOf(const UserDataContainer& player, int level) {
    JsonObject estate;
    JsonObject workers = ParseJson(player.workersData.ToJson()).as_object();
    workers.erase("workers"); // their hours
    estate["workers"] = workers;
    estate["skins"] = ParseJson(player.decorationSkinsData.ToJson());
    estate["boosters"] = ParseJson(player.unlockedBoostersData.ToJson());
    estate["amulets"] = WriteJson(player.bonusesData.Amulets());
    estate["name"] = player.playerData.PlayerName();
    auto& lessons = estate["lessons to come"].emplace_array();
    for (int lesson : StoryPast::LessonsBefore(level))
        if (!std::ranges::count(player.finishedTutorialIds, lesson)) lessons.push_back(lesson);
    return estate;
}

} // namespace

TEST_P(RoadTest, LeadsThroughTheChapter) {
    const int first = GetParam(), next = first + ChapterLength;
    Sandbox();
    if (first > 1) PreparePlayer(first, [&](UserDataContainer& player) { StoryPast::Give(player, first); });
    BeginDay();
    if (first > 1) ComeToRest();
    const int blasts = The<BoosterEventProvider>().CurrentEventId();
    for (int level = first; level < next; ++level) {
        ASSERT_NO_FATAL_FAILURE(PlayLevel(level));
        if ((level + 1) % LevelsADay == 0) SleepOverIt();
    }
    ComeToRest();
    if (first == 1) {
        using enum LevelEventType;
        EXPECT_THAT(Met, testing::IsSupersetOf({TreasureLevelEvent, AddWorker, UnlockedBooster, OpenAmulet,
                                                ActivateDailyBonus, AchievementDone, RateUsLevelEvent}));
    } else if (first > LastContestOpens) {
        EXPECT_TRUE(The<BoosterEventServerDataProvider>().HasInHistory(blasts));
        EXPECT_TRUE(The<WinnersEventServerDataProvider>().IsEventStartedOnServer());
    }
    Quit();
    UserDataContainer real;
    real.LoadDataFromSave();
    UseDataFolder("the next chapter");
    PreparePlayer(next, [&](UserDataContainer& player) {
        StoryPast::Give(player, next);
        EXPECT_EQ(EstateOf(player, next), EstateOf(real, next));
    });
}
INSTANTIATE_TEST_SUITE_P(From, RoadTest, testing::Values(1, 21, 41, 61, 81),
                         testing::PrintToStringParamName());

struct OfflineRoadTest : RoadTest {};

TEST_P(OfflineRoadTest, LeadsThroughTheFirstChapterToo) {
    Device.StartsOffline = true;
    HasPlans = false;
    BeginDay();
    for (int level = 1; level <= ChapterLength; ++level) ASSERT_NO_FATAL_FAILURE(PlayLevel(level));
}
INSTANTIATE_TEST_SUITE_P(From, OfflineRoadTest, testing::Values(1));

struct QuietRoadTest : RoadTest {
    static constexpr int Length = 25;

    /// He has claimed what the boards before that level have brought him, and has once ended a tea party.
    static void GivePast(UserDataContainer& player, int level) {
        StoryPast::Give(player, level);
        for (const AchievementData& achievement :
             DataHolder::Instance().TryGetData<AchievementsConfig>()->data) {
            const int count = achievement.StageValues.back() * (level - 1) / 100;
            const int stage = AchievementsUtils::StepsDone(count, achievement.StageValues);
            player.achievements.UpdateAchievement({achievement.Id, count, 0, stage});
            for (int claimed = 0; claimed <= stage; ++claimed)
                player.achievements.AddAchievementAward(
                    achievement.Id, {AchievementsProgressContainer::ToAwardId(achievement.Id, claimed), 0});
        }
        constexpr int FirstParty = 1;
        player.cookingEventData.StartEvent(FirstParty, 0);
        player.cookingEventData.FinishEvent(FirstParty);
    }

    /// The last new stage of each achievement.
    static std::map<int, int> Earned(const std::map<int, int>& before) {
        std::map<int, int> earned = Stages();
        std::erase_if(earned, [&](const auto& one) {
            return before.contains(one.first) && before.at(one.first) == one.second;
        });
        return earned;
    }
    /// A night, a week, two months, in turns.
    void StayAway() {
        using namespace std::chrono;
        constexpr hours Absences[] = {hours(20), weeks(1), days(1), days(60), weeks(1)};
        ComeToRest();
        Kill();
        Pass(Absences[_absences++ % std::size(Absences)]);
        BeginDay();
    }

private:
    size_t _absences = 0;
};

/// The rule of docs/story.md. He buys nothing and refuses all, so nobody is offered more.
TEST_P(QuietRoadTest, AnnouncesEachAchievementAndShowsAtMostThreeWindowsAVisitThatHeDidntAskFor) {
    const int first = GetParam(), next = first + Length;
    Device.FramesPerSecond = 20;
    HasPlans = false;
    Sandbox();
    Complaints.Allow("config with event id"); // of a contest that he looked at two months ago
    if (first > 1) PreparePlayer(first, [&](UserDataContainer& player) { GivePast(player, first); });
    BeginDay();
    const std::map<int, int> before = Stages();
    int visitsLeft = 8; // after the last level
    for (int level = first; level < next; ++level) {
        ASSERT_NO_FATAL_FAILURE(PlayLevel(level));
        if ((level + 1) % LevelsADay == 0) StayAway();
    }
    do {
        StayAway();
        ComeToRest();
    } while (Announced != Earned(before) && --visitsLeft > 0);
    EXPECT_EQ(Announced, Earned(before));
    EXPECT_FALSE(Announced.empty());
    for (const auto& [visit, windows] : TownWindows) {
        EXPECT_THAT(windows, testing::Not(testing::Contains("CookingEventFinishWindowModel")))
            << "he has never been to a party";
        const std::string line =
            Format("Level {0}, day {1}: {2}", visit.first, visit.second, Join(windows, ", "));
        Note(line);
        EXPECT_LE(windows.size(), 3u) << line;
    }
    EXPECT_GT(TownWindows.size(), size_t(Length / 2));
}
INSTANTIATE_TEST_SUITE_P(From, QuietRoadTest, testing::Values(1, 26, 51, 76),
                         testing::PrintToStringParamName());

} // namespace Tallow
