/*
 * Plays the two rating contests, one for blasted chips and one for medals, from the player's side
 * against a sandboxed server. Points are gathered on the device, a join sends enough of them to
 * get a group, later visits upload what is new, and the end of the event turns the place in the
 * group into an award. The tests steer this by winning levels, revisiting the town, moving the
 * clock, changing the configuration and delaying or breaking single server calls, and a fault has
 * to be set up before the step that makes its call. Where a test loops over cases, a data folder
 * for each keeps their players apart.
 */
#include "tests/app/rating/RatingTest.h"

#include "events/group/rating/RatingAward.h"
#include "match3/session/EventPictures.h"
#include "server/social/LoginService.h"
#include "tests/driver/AccountDeeds.h"
#include "tests/driver/LevelDeeds.h"
#include "tests/driver/VisitDeeds.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

TEST_F(RatingTest, EachIsAnnouncedOnceAndKeepsALockedIcon) {
    for (const auto& [level, icon] :
         {std::pair{BlastsLevel, "BoosterEventIconView"}, {MedalsLevel, "WinnersEventIconView"}}) {
        SCOPED_TRACE(icon);
        // One level short of the contest, which is where it is announced without being open.
        Arrive(level - 1);
        bool isTold = false;
        // Polled while the town plays itself, so it also notes whether the announcement was ever
        // seen; the window may be gone by the time the town is free.
        const auto isOver = [&] {
            isTold |= !OpenWindows().empty() && Reads(Format("Reach level {0}", level));
            return IsTownFree();
        };
        PlayThroughTown(isOver);
        // The check also resets the flag, so that the second visit starts from false.
        EXPECT_TRUE(std::exchange(isTold, false));
        Travel::Revisit(*this);
        PlayThroughTown(isOver);
        EXPECT_FALSE(isTold);

        AwaitShown(std::string(icon) + "/Lock");
        Tap(icon);
        AwaitWindow<AnnouncementEventWindowModel>();
        CloseWindow();
        AwaitTown();
    }
}

TEST_F(RatingTest, EachBlastOfItsChipIsAPointUntilTheBoardIsWon) {
    using namespace QuillEngine;
    Start(LevelDeeds::PlainLevel);
    LevelDeeds::StartContests(); // for bombs
    int bombs = 0;
    // An independent count to hold the contest's own against. It stops as soon as the game has a
    // result, since blasts after the win must earn nothing, and it lasts only as long as the
    // subscription is held.
    const Subscription counting =
        Session().EventsAggregator().OnSlotCollected.Subscribe([&](SlotType type, Index2D) {
            bombs += type == SlotType::Bomb && !Board().contexts.game.hasGameResult();
        });
    Session().SendCommand(Requests::SetBoostersCommand{{{SlotType::Bomb, {{4, 3}}},
                                                        {SlotType::Bomb, {{5, 3}}},
                                                        {SlotType::Dynamite, {{8, 3}}},
                                                        {SlotType::Rainbow, {{4, 6}}},
                                                        {SlotType::Rainbow, {{5, 6}}}}});
    PlayFor(1.5);
    // A swap of a cell with itself sets off the bomb where it lies.
    Play({{4, 3}, {4, 3}});
    AwaitShown("AddBooster");
    WinLevel();
    EXPECT_GE(bombs, 2);
    // Up to here the points count as fresh; the visit to the town below moves them into the
    // current count.
    Await("the points of the winning move", [&] { return FreshBlasts() == bombs; });
    TapThroughWin();
    PlayThroughTown();
    EXPECT_EQ(Blasts().CurrentCount(), bombs);
}

TEST_F(RatingTest, BlastsLeadFromTheIntroToTheBoxAndTheNextEvent) {
    Arrive(BlastsLevel);
    PlayUpTo<BoosterEventIntroWindowModel>();
    const int event = Blasts().CurrentEventId(), needed = Blasts().BoosterTypeDataConfig()->startCount;
    PlayThroughTown();
    EXPECT_EQ(TextOf("BoosterEventIconView/Bar"), Format("0/{0}", needed));
    EXPECT_FALSE(Sees("WinnersEventIconView"));

    // One point below the threshold must not start a group.
    ComeBackWith(needed - 1);
    PlayThroughTown();
    EXPECT_FALSE(Group().IsEventStartedOnServer());

    // The win may bring more blasts than asked for, so the sum uses the number that the helper
    // reports.
    const int earned = needed - 1 + WinWithBlasts(2);
    PlayThroughTown([&] { return Sees("AddBoosterMap/Points/Picture"); });
    PlayUpTo<BoosterEventIntroWindowModel>();
    PlayUpTo<BoosterEventRatingWindowModel>();
    EXPECT_TRUE(The<InfinityLivesHolder>().IsActive());
    EXPECT_EQ(TextOf("BoosterOwnRow/Score/Count"), std::to_string(earned));
    const int before = Group().GetMyPlace();
    PlayThroughTown();

    // Enough points to overtake the whole group. The window opens with the old place and must then
    // be seen to climb to the first.
    ComeBackWith(1000);
    PlayUpTo<BoosterEventRatingWindowModel>();
    EXPECT_EQ(OwnPlace(), std::to_string(before));
    Await("the climb", [&] { return OwnPlace() == "1"; });
    PlayThroughTown();
    // One more point cannot lift him above the first place, so the visit has to end in a free town
    // without the rating.
    ComeBackWith(1);
    PlayThroughTown(
        [&] { return IsTownFree() || WindowsController::IsOpened<BoosterEventRatingWindowModel>(); });
    EXPECT_TRUE(IsTownFree()) << "without a climb the rating is no news";

    const int gold = Gold();
    PassTheEnd();
    AwaitShown("RatingAwardScreenView");
    EXPECT_EQ(Gold(), gold + 200);
    ServerConfig config = The<ServerConfigProvider>().ServerConfig();
    // The finished event is made to run again after its award was paid. He must stay in the next
    // one, and the gold must remain at 200 more than before the end, not 400.
    config.data->groupEvent->boosterEvent->events[event].end += std::chrono::hours(1);
    The<ServerConfigProvider>().SetConfig(config); // prolonged too late for him
    PlayUpTo<BoosterEventIntroWindowModel>();
    PlayThroughTown();
    EXPECT_EQ(Blasts().CurrentEventId(), event + 1);
    EXPECT_EQ(Gold(), gold + 200);
    EXPECT_TRUE(Sees("BoosterEventIconView"));
    EXPECT_FALSE(Scenes::FindComponent<EventAwardBoxView>());
}

TEST_F(RatingTest, ACrowdedVisitLeavesHowItGoesAndTheResultToTheNext) {
    // Plays until either the town is free or the given window is open, and tells which it was.
    const auto comesTo = [this](bool (*isOpened)()) {
        PlayThroughTown([&] { return IsTownFree() || isOpened(); });
        return isOpened();
    };
    Arrive(BlastsLevel);
    PlayThroughTown();
    ComeBackWith(EnoughToJoin);
    // The others take up the visit for as long as these subscriptions are held; clearing them
    // makes room again.
    std::vector<Subscription> others = VisitDeeds::Crowd();
    EXPECT_FALSE(comesTo(&WindowsController::IsOpened<BoosterEventIntroWindowModel>));
    // The join itself does not wait for its window: the group exists after this visit, and only
    // the telling is left to the next.
    EXPECT_TRUE(Group().IsEventStartedOnServer());
    others.clear();
    Travel::Revisit(*this);
    PlayUpTo<BoosterEventIntroWindowModel>();
    PlayThroughTown();

    PassTheEnd();
    // The result has to outlast a restart as well, before the crowded visit puts it off once more.
    Kill();
    BootIntoTown();
    others = VisitDeeds::Crowd();
    EXPECT_FALSE(comesTo(&WindowsController::IsOpened<BoosterEventRatingWindowModel>));
    others.clear();
    Travel::Revisit(*this);
    PlayUpTo<BoosterEventRatingWindowModel>();
}

TEST_F(RatingTest, AConfigurationThatComesDuringTheVisitBeginsTheEvent) {
    Sandbox();
    Reach(BlastsLevel);
    Boot();
    AwaitWelcome();
    const ServerConfig config = The<ServerConfigProvider>().ServerConfig();
    // The configuration is emptied after the boot and before the town, and given back later in the
    // same visit. No new visit lies between, so its arrival alone must open the intro.
    The<ServerConfigProvider>().SetConfig({});
    BootIntoTown();
    PlayThroughTown();
    EXPECT_FALSE(Sees("BoosterEventIconView"));
    The<ServerConfigProvider>().SetConfig(config);
    PlayUpTo<BoosterEventIntroWindowModel>();
    PlayThroughTown();
    EXPECT_TRUE(Sees("BoosterEventIconView"));
}

TEST_F(RatingTest, ALateAnswerLeadsNobodyBackAndTakesNoPointsFromWhatCameAfter) {
    Join();
    const auto earn = [](int points) {
        WinBlasts(points);
        Blasts().UpdateCurrentCount();
    };
    const int event = Blasts().CurrentEventId();
    // The first turn moves on to the next event, the second back to the earlier id, so an answer
    // cannot be told from a current one by comparing ids alone.
    for (const int next : {event + 1, event}) { // the latter as another profile
        ScoreOnServer(*this);
        ASSERT_TRUE(Group().IsEventStartedOnServer());
        earn(3);
        // Both answers are held for two seconds. In the meantime the group is forgotten and the
        // event changed, so they arrive for a state that no longer exists.
        Sandbox().Hold("GroupEvent/getData", 2);
        Sandbox().Hold("GroupEvent/updateScore", 2);
        const Task<> refresh = Group().GetData(true);
        const Task<bool> upload = Group().UpdateScore();
        PlayFor(0.5);
        Group().Forget();
        Blasts().SetCurrentEventId(next);
        earn(5);
        Await("the answers", [&] { return refresh.IsDone() && upload.IsDone(); });
        EXPECT_FALSE(Group().IsEventStartedOnServer());
        // All five points won since must be left. If the late upload still took off the three it
        // had sent, there would be two.
        EXPECT_EQ(Blasts().CurrentCount(), 5);
    }
}

TEST_F(RatingTest, ASpinnerTurnsUntilTheListHasCome) {
    Join();
    Pass(std::chrono::minutes(1)); // what he last heard is stale
    // The answer takes two seconds, so a look after one second falls into the wait.
    Sandbox().Hold("GroupEvent/getData", 2);
    The<IOpenWindowCommand>().Execute<BoosterEventRatingWindowModel>();
    PlayFor(1);
    EXPECT_TRUE(Sees("List/Spinner"));
    AwaitShown("BoosterOwnRow");
    EXPECT_FALSE(Sees("List/Spinner"));
}

TEST_F(RatingTest, MedalsGoByTheTryAndWinABox) {
    Arrive(MedalsLevel);
    PlayUpTo<WinnersEventIntroWindowModel>();
    PlayThroughTown();
    StartLevelFromTown();
    WinLevel();
    TapThroughWin();
    PlayThroughTown([&] { return Sees("WinnersEventInfoScreenView/Ribbon"); });
    PlayUpTo<WinnersEventRatingWindowModel>();
    EXPECT_EQ(TextOf("WinnersOwnRow/Score/Count"), "10");
    Tap("WinnersEventRatingWindow/Info");
    AwaitShown("WinnersEventInfoScreenView/Ribbon");
    PlayThroughTown();

    StartLevelFromTown();
    // Each lost try costs a medal: the first loss takes the gold, the second the silver, and the
    // third try wins what remains.
    for (const char* medal : {"gold", "silver"}) {
        LoseLevel();
        // The first tap only brings up the warning about the medal; the second one leaves.
        Tap("PurchaseMovesWindow/Leave");
        EXPECT_TRUE(Reads(Format("the {0} medal is gone", medal)));
        Tap("PurchaseMovesWindow/Leave");
        LevelDeeds::PlayAgain(*this);
    }
    WinLevel();
    TapThroughWin();
    PlayThroughTown();
    auto& medals = The<WinnersEventServerDataProvider>();
    // Ten points for the win at the first try and three for the win at the third.
    EXPECT_EQ(ScoreOnServer(*this, medals), 13);

    const int event = The<WinnersEventProvider>().CurrentEventId(), gold = Gold();
    PassTheEnd(The<WinnersEventProvider>());
    PlayUpTo<WinnersEventRatingWindowModel>();
    PlayUpTo<WinnersEventIntroWindowModel>();
    EXPECT_TRUE(medals.HasInHistory(event));
    EXPECT_FALSE(medals.IsEventStartedOnServer()) << "the next group waits for a win";
    EXPECT_EQ(Gold(), gold + 25);
}

TEST_F(RatingTest, AnEndUnderTheEyesOfOneWhoHasNotJoinedLeadsToTheNextEvent) {
    Arrive(MedalsLevel);
    PlayUpTo<WinnersEventIntroWindowModel>();
    PlayThroughTown();
    // Opened by command, because without a win there is no group whose rating the town would show
    // by itself.
    The<IOpenWindowCommand>().Execute<WinnersEventRatingWindowModel>();
    AwaitWindow<WinnersEventRatingWindowModel>();
    PassTheEnd(The<WinnersEventProvider>());
    AwaitWindow<WinnersEventIntroWindowModel>();
}

TEST_F(RatingTest, EachPointReachesTheServerOnce) {
    Join();
    AllowServerErrors();

    Sandbox().Break("GroupEvent/updateScore", Fault::Error, 2); // the visit tries twice
    ComeBackWith(1);
    PlayThroughTown();
    // The refused point stays on the device, to be sent later.
    EXPECT_EQ(Blasts().CurrentCount(), 1);

    Sandbox().Unplug();
    PlayFor(1.1);
    const int offline = WinWithBlasts(2);
    PlayThroughTown();
    EXPECT_EQ(Blasts().CurrentCount(), 1 + offline);

    // The town is left, and entered with more, during the call that the reconnection makes.
    const int calls = Sandbox().CountOf("GroupEvent/updateScore");
    // The held call carries the points won so far, and four more arrive before its answer. When
    // the answer comes, only the carried ones may be struck off.
    Sandbox().Hold("GroupEvent/updateScore", 4.5);
    Sandbox().Unplug(false);
    Await("the upload", [&] { return Sandbox().CountOf("GroupEvent/updateScore") > calls; });
    ComeBackWith(4);
    ASSERT_EQ(Blasts().CurrentCount(), 1 + offline + 4);
    Await("all to be sent", [] { return Blasts().IsEmpty(); });
    // With two points won offline, for example, the server must hold 1 + 2 + 4 = 7 beyond the
    // join. A larger sum would mean points sent twice, a smaller one points lost.
    EXPECT_EQ(ScoreOnServer(*this), EnoughToJoin + 1 + offline + 4);
}

TEST_F(RatingTest, AJoinWhoseAnswerIsLostCountsOnceAndStillBringsItsLivesOnce) {
    AllowServerErrors();
    for (const bool diesDuringTheCall : {false, true}) {
        UseDataFolder(diesDuringTheCall ? "dies" : "plays on");
        Arrive(BlastsLevel);
        PlayThroughTown();
        LoseTheJoin(diesDuringTheCall);
        // Counted after the join whose answer got lost. The next run must learn from the server
        // that it is in, without a second call to start.
        const int calls = Sandbox().CountOf("GroupEvent/start");
        BootIntoTown();
        PlayThroughTown();
        EXPECT_EQ(Sandbox().CountOf("GroupEvent/start"), calls);
        EXPECT_TRUE(The<InfinityLivesHolder>().IsActive());
        EXPECT_TRUE(Blasts().IsEmpty());
        const int end = The<InfinityLivesHolder>().EndTime();
        EXPECT_EQ(ScoreOnServer(*this), EnoughToJoin);
        // Asking the server again must not grant the lives anew, which would move their end.
        EXPECT_EQ(The<InfinityLivesHolder>().EndTime(), end);
    }
}

TEST_F(RatingTest, TheLivesOfALostJoinComeEvenAfterTheEventsEnd) {
    AllowServerErrors();
    Arrive(BlastsLevel);
    PlayThroughTown();
    // Rounded up, as the clock is moved by whole seconds: 90.4 seconds become 91, while 90 would
    // stop just before the end.
    const auto left = std::chrono::ceil<std::chrono::seconds>(Blasts().EndTime() - ServerTime::UtcNow());
    const int event = Blasts().CurrentEventId();
    LoseTheJoin(true);
    Pass(left);
    // Until the server is healed he cannot hear that the join succeeded, and by then the next
    // event is already running.
    Sandbox().Break("GroupEvent/getData", Fault::Error, TestSandbox::Always);
    BootIntoTown();
    PlayThroughTown();
    ASSERT_EQ(Blasts().CurrentEventId(), event + 1);
    Sandbox().Heal();
    // A visit without new points, so that the lives can only come from the old join.
    ComeBackWith(0);
    PlayThroughTown();
    EXPECT_TRUE(Group().HasInHistory(event));
    EXPECT_TRUE(The<InfinityLivesHolder>().IsActive());
}

TEST_F(RatingTest, APointThatWasWonCountsThoughTheGameDiedAndTheNextEventRuns) {
    Join();
    const int event = Blasts().CurrentEventId();
    const auto left = std::chrono::ceil<std::chrono::seconds>(Blasts().EndTime() - ServerTime::UtcNow());
    WinBlasts(1000);
    // Saved before the kill, for unsaved points would not survive it and there would be nothing to
    // make up for.
    Player().SaveData(UserDataContainer::OnlyChanged);
    Kill();
    Pass(left);
    BootIntoTown();
    PlayThroughTown();
    EXPECT_EQ(Blasts().CurrentEventId(), event + 1);
    EXPECT_TRUE(Blasts().IsEmpty());
    // The first place in the history shows that the 1000 points were counted for the old event and
    // not carried into the new one.
    EXPECT_EQ(Group().Data()->history.at(event), 1);
}

TEST_F(RatingTest, WhoHasJoinedWithAnotherDeviceOnlyAddsHisPoints) {
    for (const bool isHeard : {true, false}) {
        UseDataFolder(isHeard ? "heard" : "unheard");
        Arrive(BlastsLevel);
        PlayThroughTown();
        // The call goes straight to the server, past this device's own state, as another device of
        // the same player would make it.
        const Task<GroupEventStartResponse> other = The<GroupEventStartApi>().Execute(
            GroupEventTypes::BoosterEventName, Blasts().CurrentEventId(), EnoughToJoin);
        Await("the other device", [&] { return other.IsDone(); });
        if (!isHeard) {
            AllowServerErrors();
            // In this case the device does not know of the group and may try to join by itself.
            // The result must be the same as when it has heard.
            Sandbox().Break("GroupEvent/getData", Fault::BadGateway, TestSandbox::Always);
        }
        ComeBackWith(EnoughToJoin);
        PlayThroughTown();
        if (!isHeard) {
            Sandbox().Heal();
            Travel::Revisit(*this);
            PlayThroughTown();
        }
        // Both devices bring the same number, and the server has to add them up; a join that
        // replaced the score would leave only half.
        EXPECT_EQ(ScoreOnServer(*this), 2 * EnoughToJoin) << isHeard;
        EXPECT_FALSE(The<InfinityLivesHolder>().IsActive()) << "the other device has them";
    }
}

TEST_F(RatingTest, AnEventThatIsProlongedDuringAVisitGoesOn) {
    // Pairs of whether he has joined and whether the new end arrives only after the old one has
    // passed.
    for (const auto& [joins, isLate] :
         {std::pair(false, false), {true, false}, {false, true}, {true, true}}) {
        SCOPED_TRACE(Format("joined: {0}, prolonged after the end: {1}", joins, isLate));
        UseDataFolder(Format("player {0} {1}", joins, isLate));
        Arrive(BlastsLevel);
        PlayThroughTown();
        ComeBackWith(joins ? EnoughToJoin : 1);
        PlayThroughTown();
        const int event = Blasts().CurrentEventId();
        const auto end = std::chrono::ceil<std::chrono::seconds>(Blasts().EndTime() - ServerTime::UtcNow());
        ServerConfig config = The<ServerConfigProvider>().ServerConfig();
        config.data->groupEvent->boosterEvent->events[event].end += std::chrono::hours(1);
        The<IOpenWindowCommand>().Execute<BoosterEventIntroWindowModel>();
        AwaitWindow<BoosterEventIntroWindowModel>();
        if (isLate) // a window holds up what would follow the end
            The<IOpenWindowCommand>().Execute<SettingsWindowModel>();
        else
            The<ServerConfigProvider>().SetConfig(config);
        // One second beyond the old end. Prolonged in time, the event simply runs on with its
        // window open; prolonged late, it has ended for a moment and must be taken up again.
        Pass(end + std::chrono::seconds(1));
        PlayFor(3);
        if (isLate)
            The<ServerConfigProvider>().SetConfig(config);
        else
            EXPECT_THAT(OpenWindows(), testing::Contains("BoosterEventIntroWindowModel"));
        PlayThroughTown();
        PlayFor(2);
        EXPECT_EQ(Blasts().CurrentEventId(), event);
        // After a join the points have gone to the server and none are left here; the single point
        // of one who has not joined stays on the device.
        EXPECT_EQ(Blasts().CurrentCount(), joins ? 0 : 1);
        EXPECT_TRUE(Sees("BoosterEventIconView"));
        if (joins) {
            // The new end is an hour after the old one, and some seconds of that hour have been
            // played, so the clock shows a little under an hour.
            EXPECT_THAT(TextOf("BoosterEventIconView"), testing::StartsWith("00:59:"));
        }
    }
}

TEST_F(RatingTest, MedalsThatAreProlongedAtTheirEndComeBack) {
    Arrive(MedalsLevel);
    PlayUpTo<WinnersEventIntroWindowModel>();
    const WinnersEventProvider& medals = The<WinnersEventProvider>();
    const int event = medals.CurrentEventId();
    const auto prolong = [&] {
        // Read afresh at each call, so that a second call adds its hour to the end that the first
        // one set.
        ServerConfig config = The<ServerConfigProvider>().ServerConfig();
        config.data->groupEvent->winnerEvent->events[event].end += std::chrono::hours(1);
        The<ServerConfigProvider>().SetConfig(config);
    };
    const auto end = std::chrono::ceil<std::chrono::seconds>(medals.EndTime() - ServerTime::UtcNow());
    prolong();
    Pass(end + std::chrono::seconds(1));
    PlayFor(2);
    EXPECT_THAT(OpenWindows(), testing::Contains("WinnersEventIntroWindowModel"));
    PlayThroughTown();
    // With the first hour used up the event is over and its icon gone. The second prolongation
    // must bring back the same event, not a new one.
    Pass(std::chrono::hours(1));
    PlayFor(1);
    PlayThroughTown();
    EXPECT_FALSE(Sees("WinnersEventIconView"));
    prolong();
    PlayFor(1);
    PlayThroughTown();
    EXPECT_TRUE(Sees("WinnersEventIconView"));
    EXPECT_EQ(medals.CurrentEventId(), event);
}

TEST_F(RatingTest, AGroupOfAnEventThatTheConfigurationHasDroppedKeepsNobodyOutOfTheNext) {
    Join();
    const int event = Blasts().CurrentEventId();
    ServerConfig config = The<ServerConfigProvider>().ServerConfig();
    auto& events = config.data->groupEvent->boosterEvent->events;
    // The next event takes over the start of the dropped one, so that it runs at once. This has to
    // happen before the erasing, while there is still a start to read.
    events[event + 1].start = events[event].start;
    events.erase(event);
    The<ServerConfigProvider>().SetConfig(config);
    // Once with the group of the dropped event at hand, and once more to see that it does not come
    // back on the next visit.
    for (int visit = 0; visit < 2; ++visit) {
        PlayUpTo<BoosterEventIntroWindowModel>();
        PlayThroughTown();
        PlayFor(1);
        EXPECT_EQ(Blasts().CurrentEventId(), event + 1);
        EXPECT_FALSE(Group().IsEventStartedOnServer());
        EXPECT_EQ(Find("BoosterEventIconView/Picture").Get<Image>()->Sprite(),
                  EventPictures::Chip(*Blasts().CurrentBoosterType()));
        ComeBackWith(0);
    }
}

TEST_F(RatingTest, PointsWaitForAConfigurationThatHasGoneMissing) {
    Arrive(BlastsLevel);
    PlayThroughTown();
    ComeBackWith(1);
    PlayThroughTown();
    const ServerConfig config = The<ServerConfigProvider>().ServerConfig();
    The<ServerConfigProvider>().SetConfig({});
    // Announced beforehand, because the visit without a configuration is bound to log this.
    Complaints.Expect("can't find config with event id");
    // These points come while nobody can tell which event they belong to. They must neither be
    // sent nor dropped until the configuration is back.
    ComeBackWith(EnoughToJoin);
    PlayThroughTown();
    The<ServerConfigProvider>().SetConfig(config);
    PlayUpTo<BoosterEventRatingWindowModel>();
    EXPECT_EQ(ScoreOnServer(*this), 1 + EnoughToJoin);
}

TEST_F(RatingTest, AClockThatIsSetBackKeepsNoGroupFromBeingRenewed) {
    Join();
    // The clock goes back by 24 * 60 * 60 = 86,400 seconds. What was last heard then seems to come
    // from tomorrow, and an age reckoned from it would be negative and might pass for fresh for a
    // whole day.
    ServerTime::Init(ServerTime::ToUnixTimeSeconds() - 24 * 60 * 60);
    PlayFor(31);
    const int calls = Sandbox().CountOf("GroupEvent/getData");
    const Task<> renewal = Group().GetData(false);
    Await("the answer", [&] { return renewal.IsDone(); });
    EXPECT_EQ(Sandbox().CountOf("GroupEvent/getData"), calls + 1);
}

TEST_F(RatingTest, AFinishThatLosesTheConnectionFreesTheTownAndIsMadeUpFor) {
    Join();
    AllowServerErrors();
    const int gold = Gold();

    // Before the window: it can be closed.
    Sandbox().Unplug();
    PlayFor(1.1);
    // The event ends while there is no connection, so the finish cannot be reported yet and the
    // rating can only say so.
    PassTheEnd();
    PlayFor(1.1);
    Tap("BoosterEventIconView");
    AwaitWindow<BoosterEventRatingWindowModel>();
    EXPECT_TRUE(Sees("NoInternet"));
    CloseWindow();
    AwaitTown();

    // In its two seconds
    Sandbox().Unplug(false);
    AwaitWindow<BoosterEventRatingWindowModel>();
    // The connection breaks while the window is already open but the award is still to come.
    Sandbox().Unplug();
    AwaitWindow<NoConnectionWindowModel>();
    PlayThroughTown();

    // During the call, while the queue waits
    Sandbox().Unplug(false);
    // The call is cut in two different ways. In both the town must be free after a few seconds,
    // and no gold may be paid without an answer.
    for (Fault fault : {Fault::CutBefore, Fault::CutAfter}) {
        Sandbox().Break("GroupEvent/finish", fault);
        ComeBackWith(0);
        PlayUpTo<BoosterEventRatingWindowModel>();
        PlayThroughTown();
        PlayFor(5);
        EXPECT_TRUE(IsTownFree());
        EXPECT_EQ(Gold(), gold);
    }

    Kill();
    BootIntoTown(); // and the server says that he has finished
    PlayUpTo<BoosterEventIntroWindowModel>();
    // After several failed attempts the award is paid just once.
    EXPECT_EQ(Gold(), gold + 25);
}

TEST_F(RatingTest, AnAwardWaitsForTheTownThatHeChooses) {
    for (const std::string choice : {"Cloud", "Device"}) {
        SCOPED_TRACE(choice);
        UseDataFolder(choice);
        Join();
        // The town on the server gets another name and another sum of gold, so that the two towns
        // differ and the player has to choose.
        Sandbox().PlayElsewhere(Group().UserId(), [](JsonValue& town) {
            town.at("playerData").at("playerName") = "Cloud";
            town.at("playerData").at("properties").at("gold") = 900;
        });
        PassTheEnd();
        PlayUpTo<BoosterEventRatingWindowModel>();
        const int own = Gold();
        AwaitTown();
        // Nothing is paid while the choice is still open, since gold given to the town that he
        // then drops would be lost.
        EXPECT_EQ(Gold(), own);

        Travel::Revisit(*this);
        PlayUpTo<SyncWindowModel>();
        ChooseTown(*this, choice);
        PlayUpTo<BoosterEventRatingWindowModel>();
        // Taken after the choice, so the award is measured against whichever town he kept.
        const int chosen = Gold();
        AwaitShown("RatingAwardScreenView");
        EXPECT_EQ(Gold(), chosen + 25);
        EXPECT_EQ(Player().playerData.PlayerName() == "Cloud", choice == "Cloud");
    }
}

TEST_F(RatingTest, AnUploadThatFailsOrTakesLongHoldsUpNoAward) {
    AllowServerErrors();
    Complaints.Allow("already running");
    for (const bool isSlow : {false, true}) {
        UseDataFolder(isSlow ? "slow" : "failing");
        Join();
        const int gold = Gold();
        // Both the reading and the writing of the saved town are disturbed, either by an answer
        // that takes 4.5 seconds or by an error.
        for (const char* call : {"Data/get", "Data/set"})
            isSlow ? Sandbox().Hold(call, 4.5, TestSandbox::Always)
                   : Sandbox().Break(call, Fault::BadGateway, TestSandbox::Always);
        PassTheEnd();
        AwaitShown("RatingAwardScreenView");
        EXPECT_EQ(Gold(), gold + 25);
        // The next case begins with a join, which needs a server that answers again.
        Sandbox().Heal();
    }
}

TEST_F(RatingTest, AKillOnTheAwardScreenGivesNothingTwice) {
    Join();
    const int event = Blasts().CurrentEventId();
    PassTheEnd();
    AwaitShown("RatingAwardScreenView");
    // Read with the screen already up, so the award is included in this sum.
    const int gold = Gold();
    Kill();

    AllowServerErrors();
    // The server cannot tell the new run that the event is finished; that has to come from what
    // the device stored before the kill.
    Sandbox().Break("GroupEvent/getData", Fault::Error, TestSandbox::Always);
    BootIntoTown();
    PlayThroughTown();
    EXPECT_EQ(Sandbox().CountOf("GroupEvent/finish"), 1);
    EXPECT_EQ(Blasts().CurrentEventId(), event + 1);
    EXPECT_EQ(Gold(), gold);
}

TEST_F(RatingTest, TheEndClosesTheRulesTooAndAPlaceWithoutAnAwardLeadsOn) {
    Join();
    ServerConfig config = The<ServerConfigProvider>().ServerConfig();
    // With a single row left, his place finds no award, and the end has to lead on without the
    // award screen.
    config.data->groupEvent->boosterEvent->pedestal[1].resize(1); // for the first place alone
    The<ServerConfigProvider>().SetConfig(config);
    const int gold = Gold(), event = Blasts().CurrentEventId();
    Tap("BoosterEventIconView");
    AwaitWindow<BoosterEventRatingWindowModel>();
    Tap("BoosterEventRatingWindow/Info");
    AwaitWindow<BoosterEventInfoWindowModel>();
    // The event ends with the rules lying over the rating. Both must close, so that the intro of
    // the next event is the only window.
    PassTheEnd();

    AwaitWindow<BoosterEventIntroWindowModel>();
    EXPECT_EQ(OpenWindows().size(), 1u);
    EXPECT_TRUE(Group().HasInHistory(event));
    EXPECT_EQ(Gold(), gold);
    EXPECT_FALSE(Scenes::FindComponent<RatingAwardScreenView>());
    EXPECT_FALSE(Sees("WindowsRoot/Box"));
}

TEST_F(RatingTest, ASignInBringsTheRivalsPortraits) {
    Join();
    Task<LoginResultState> signingIn = The<LoginServiceFb>().LoginAwaitable("test");
    Answer("Robin");
    // More than one picture means that rivals have theirs too, not just the player.
    Await("their addresses", [] { return Player().boosterEventData.PicturesPath().size() > 1; });
    Tap("BoosterEventIconView");
    const SceneObject& window = AwaitWindow<BoosterEventRatingWindowModel>();
    Await("several faces", [&] {
        // Gathered anew at each poll, as the portraits arrive one by one. Equal sprites collapse
        // in the set, so the rows that still share a picture count once.
        std::set<const Sprite*> faces;
        for (auto* row : window.GetAllInChildren<GroupEventRatingItemView>())
            faces.insert(row->Object().Find("Portrait/Round/Picture")->Get<Image>()->Sprite().get());
        return faces.size() > 2;
    });
}

TEST_F(RatingTest, ThePlayerComesFirstAmongEqualsAndAnUnknownPlaceIsZero) {
    Arrive(BlastsLevel - 1);
    const int me = Group().UserId();
    // Three members have 50 points. Only the player is moved ahead among them; the other two keep
    // the order in which they were listed, which gives -2, me, -1, -3.
    Group().SetData(GroupEventObject{LastEventData{.members = {{-1, 50}, {-2, 70}, {me, 50}, {-3, 50}}}});
    std::vector<int> order;
    for (const auto& member : Group().Ranking()) order.push_back(member.UserId);
    EXPECT_EQ(order, (std::vector{-2, me, -1, -3}));
    EXPECT_EQ(Group().GetMyPlace(), 2);

    Group().SetData(GroupEventObject{LastEventData{.members = {{-1, 50}}}});
    // He is not among the members, and zero cannot be mistaken for a place, since places begin
    // with 1.
    EXPECT_EQ(Group().GetMyPlace(), 0);
}

TEST(RatingAward, APlaceWinsTheFirstRowThatHoldsIt) {
    const auto rules = FromJson<GroupEventRules>(R"({
        "pedestal": {"1": [{"placeFrom": 1, "placeTo": 1, "awardId": 10}, {"placeFrom": 1, "placeTo": 3, "awardId": 11}]},
        "awards": {"10": {"items": [{"type": "nonsense"}]}, "11": {"items": [{"type": "INFINITYLIVES", "count": 60}]}}})");
    // Place 3 lies outside the first row, from 1 to 1, and inside the second, from 1 to 3, so it
    // gets award 11.
    EXPECT_EQ(RatingAwardData::Of(rules, 1, 3)->Items.at(0).Type, ContentType::InfinityLives);
    // Both rows hold place 1, and the first one wins. Its award 10 has a type that cannot be read,
    // so the throw itself shows which row was taken.
    EXPECT_THROW(RatingAwardData::Of(rules, 1, 1), ArgumentError);
    EXPECT_FALSE(RatingAwardData::Of(rules, 1, 4));
    // The pedestal has no entry for 2, which gives no award rather than an error.
    EXPECT_FALSE(RatingAwardData::Of(rules, 2, 1));
}

} // namespace Tallow
