/*
 * Checks how the rainbow meter fills from blasts and when it throws. Begin replaces the meter's
 * settings, so that fillings can be worked out by hand, and most tests then publish the events of
 * a blast themselves and read Filling, where 1 is a full bottle. SpeedIn measures the bonus that
 * applies in a newly entered level, which purchases, wins and failed attempts change. The last
 * test checks the help for a returning player by moving the time on.
 */
#include "data/config/DataHolder.h"
#include "data/config/packs/TutorialsData.h"
#include "match3/board/slots/SlotViews.h"
#include "match3/session/Match3Initer.h"
#include "tests/app/board/PlaybackTest.h"
#include "tests/driver/LevelDeeds.h"

namespace Tallow {
namespace {

struct RainbowMeterTest : PlaybackTest {
    // Taught minus one is a level still without the meter, and Plain lies past the levels 9 and 10
    // that get the automatic bonus.
    static constexpr int Taught = 8, Plain = 13; // levels

    /// With a meter that 100 fill, and a petard that is worth so much.
    void Begin(int level, int petard, float total = 100) {
        Quit();
        // Replaced after Quit, so that the next start reads the new values. A petard of 20 with a
        // total of 100 fills a fifth of the bottle.
        UseAsset("Data/DataPacks/config/common/rainbow.json",
                 Format(R"({{"BonusesData": {{"Petard": {0}}}, "Total": {1}, "FillingTime": 0.3, "Bonus": 1.5,
                            "Auto": {{"FromLevel": 9, "ToLevel": 10, "Bonus": 0.25}}}})",
                        petard, total));
        UseLevel(MapOf("flowerbeds"), level);
        PlaybackTest::Begin(level, 1);
    }
    RainbowBonus& Meter() { return The<RainbowBonus>(); }
    /// So many trails are in the air together.
    void SendBatch(int trails) {
        // All trails start before the first one arrives. Finishing each at once would make batches
        // of one, which earn no bonus.
        for (int i = 0; i < trails; ++i) EventsBus::Publish(CrossRemovedStarted{{}, RemoveSources::Petard});
        for (int i = 0; i < trails; ++i) EventsBus::Publish(CrossRemovedCompleted{RemoveSources::Petard});
    }
    int Rainbows() { return int(Field().SlotsTransform().GetAllInChildren<RainbowSlotView>().size()); }
    /// How much faster than usual it fills in a level that begins now, without a restart of the game.
    float SpeedIn(int level) {
        LevelDeeds::Enter(*this, LevelStart::Of(level));
        AwaitBoard();
        SendBatch(1);
        // Works only after Begin with a petard of 10: one trail then fills 0.1, which makes a
        // speed of 1.
        return Meter().Filling() * 10;
    }
};

TEST_F(RainbowMeterTest, ABlastSendsItsTrailAndTheFullBottleThrows) {
    Begin(Plain, 100);
    Give(SlotType::Petard, Index2D{5, 2});
    Play({{5, 2}, {5, 2}});
    EXPECT_EQ(Meter().Filling(), 0); // not before the trail is there
    Await("the cork", [this] { return Find("Rainbow/Cork").Get<Image>()->Alpha() == 1; }, 3);
    Await("the rainbow", [this] { return Rainbows() > 0; }, 10);
    Rest();
}

TEST_F(RainbowMeterTest, ABatchWorthMoreThanTwoBottlesThrowsTwoAndKeepsTheRest) {
    Begin(Plain, 20);
    for (int i = 0; i < 4; ++i) SendBatch(1);
    EXPECT_FLOAT_EQ(Meter().Filling(), 0.8f);
    // Five trails of 0.2 make 1, times the bonus of 1.5, on top of the 0.8 already there.
    SendBatch(5);
    EXPECT_FLOAT_EQ(Meter().Filling(), 2.3f);

    // While the field is locked the meter has to wait, though it is full twice over.
    Field().Lock();
    PlayFor(2);
    EXPECT_TRUE(Meter().IsReady());
    Field().Unlock();
    PlayFor(0.5);
    EXPECT_FLOAT_EQ(Meter().Filling(), 0.3f);
    // Adds 3 times 0.2 times 1.5, or 0.9, to the 0.3 left: a third rainbow, and 0.2 remain.
    SendBatch(3); // full again before it has opened
    PlayFor(5);
    EXPECT_EQ(Rainbows(), 3);
    EXPECT_NEAR(Find("Rainbow/Liquid").Get<Image>()->Material()->GetFloat("_Filling"), 0.2f, 0.001f);
    EXPECT_EQ(Meter().Object().Get<Animator>()->State(), "Idle");
    SendBatch(2);
    EXPECT_FLOAT_EQ(Meter().Filling(), 0.8f) << "together they are worth half as much again";
}

TEST_F(RainbowMeterTest, OnTheLevelThatTeachesItTheFirstBlastFillsItAndTheLessonThrows) {
    Begin(Taught, 1);
    int full = 0;
    Subscription listening = Meter().OnFull.Subscribe([&] { ++full; });
    // By its worth this blast would fill only a hundredth.
    SendBatch(1);
    PlayFor(3);
    EXPECT_EQ(full, 1);
    EXPECT_EQ(Rainbows(), 0);
    Meter().Throw();
    Rest();
    Index2D place = DataHolder::Instance().TryGetData<TutorialsData>()->RainbowThrowIndex;
    EXPECT_EQ(Field().SlotViews()[place]->Type(), SlotType::Rainbow);
}

TEST_F(RainbowMeterTest, ItIsHiddenBeforeItsLevelAndWhenNothingCouldFillIt) {
    Begin(Taught - 1, 10);
    EXPECT_FALSE(Meter().Object().IsActive());
    Begin(Plain, 10, 0);
    EXPECT_FALSE(Meter().Object().IsActive());
}

TEST_F(RainbowMeterTest, APurchaseSpeedsItUpUntilALevelBegunAfterItIsWon) {
    auto win = [] { EventsBus::Publish(LevelFinishedEvent{LevelFinishedEvent::Win}); };
    Begin(Plain, 10);
    EXPECT_FLOAT_EQ(SpeedIn(9), 1.25f);
    The<IPaymentService>().OnPurchase.Raise(false, "", 0, "");
    EXPECT_FLOAT_EQ(SpeedIn(Plain), 1);
    The<IPaymentService>().OnPurchase.Raise(true, "", 0, "");
    // Wins the level that was running before the purchase, so the bonus stays.
    win();
    // The purchase takes the place of the automatic 0.25 here and isn't added to it.
    EXPECT_FLOAT_EQ(SpeedIn(9), 1.5f);
    EXPECT_FLOAT_EQ(SpeedIn(Plain), 1.5f);
    // This level was begun after the purchase, so its win ends the bonus.
    win();
    EXPECT_FLOAT_EQ(SpeedIn(Plain), 1);

    Player().playerData.SetProperty(GamePropertyNames::LastLevelAttempt,
                                    LoyaltyFlagsController::LastLevelAttemptMax);
    EXPECT_FLOAT_EQ(SpeedIn(Plain), 1.5f);
}

TEST_F(RainbowMeterTest, WhoIsBackAfterFourDaysIsHelped) {
    using namespace std::chrono_literals;
    Start(Plain);
    // Four days are 96 hours, so the two cases stand on either side of the limit.
    for (auto [away, isHelped] : {std::pair(95h, false), std::pair(96h, true)}) {
        Player().SaveData(UserDataContainer::OnlyChanged);
        Quit();
        Pass(away);
        Start(Plain);
        EXPECT_EQ(The<LoyaltyFlagsController>().RetentionLoyalty(), isHelped);
    }
}

} // namespace
} // namespace Tallow
