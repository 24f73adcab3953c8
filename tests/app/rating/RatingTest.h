#pragma once
#include "data/resources/InfinityLivesHolder.h"
#include "events/group/rating/RatingWindowViews.h"
#include "server/events/GroupEventsServerProviders.h"
#include "tests/app/story/StoryTest.h"
#include "tests/driver/QuickWin.h"
#include "tests/driver/Savings.h"
#include "tests/driver/TestSandbox.h"
#include "tests/driver/Travel.h"

namespace Tallow {

/// The competitions against the sandbox.
struct RatingTest : StoryTest {
    static constexpr int BlastsLevel = 28, MedalsLevel = 43;
    static constexpr int EnoughToJoin = 14; // with any chip

    static BoosterEventProvider& Blasts() { return The<BoosterEventProvider>(); }
    /// Of levels that the town hasn't seen yet.
    static int FreshBlasts() { return Blasts().TempCount() + Blasts().WonCount(); }
    static BoosterEventServerDataProvider& Group() { return The<BoosterEventServerDataProvider>(); }

    /// One to whom nothing else is offered.
    void Reach(int level) {
        StoryTest::Reach(level);
        PreparePlayer(level, [](UserDataContainer& player) {
            Savings::FillBox(player, 0);
            player.offers.SetCompleteDiscount(true);
        });
    }
    /// While an event runs that such a player is new to.
    void Arrive(int level) {
        const bool isForMedals = level >= MedalsLevel - 1;
        Sandbox().LetFollow(isForMedals ? GroupEventTypes::WinnersGoldEventName
                                        : GroupEventTypes::BoosterEventName);
        if (isForMedals) Pass(std::chrono::days(1)); // the blasts are over
        UseLevel(QuickWin::Map, level);
        Reach(level);
        BootIntoTown();
    }
    /// As a won level does.
    static void WinBlasts(int points) {
        for (int i = 0; i < points; ++i) Blasts().IncrementTempCount();
        Blasts().KeepTempCount();
    }
    /// A new visit, as after a level with so many blasts.
    void ComeBackWith(int points) {
        WinBlasts(points);
        Travel::Revisit(*this);
    }
    /// From the free town through a level, in which the finger sets off that many of the event's chips in a
    /// row; gives the points that the level brings.
    int WinWithBlasts(int chips) {
        StartLevelFromTown();
        QuillEngine::Requests::SetBoostersCommand row;
        for (int x = 4; x < 4 + chips; ++x)
            row.Data.push_back({Blasts().CurrentBoosterType().value(), {{x, 3}}});
        Session().SendCommand(row);
        PlayFor(1.5);
        Play({{4, 3}, {4, 3}});
        Await("their points", [&] { return FreshBlasts() >= chips && IsPlayable(); });

        int points = 0;
        const Subscription leaving =
            EventsBus::Listen<LoadSceneEvent>([&] { points = std::max(points, FreshBlasts()); });
        if (!Board().contexts.game.hasGameResult()) WinLevel();
        TapThroughWin();
        return points;
    }
    /// The player is in the group for blasts, and the town is free.
    void Join() {
        Arrive(BlastsLevel);
        PlayThroughTown();
        ComeBackWith(EnoughToJoin);
        PlayThroughTown();
        ASSERT_TRUE(Group().IsEventStartedOnServer());
    }
    /// A reconnection, when nothing else is saved, makes the call that joins the group. The server hears it,
    /// and the game is killed before an answer, or after that is cut off.
    void LoseTheJoin(bool diesDuringTheCall) {
        Sandbox().Unplug();
        PlayFor(1.1);
        ComeBackWith(EnoughToJoin);
        PlayThroughTown();
        if (diesDuringTheCall)
            Sandbox().Hold("GroupEvent/start", 4);
        else
            Sandbox().Break("GroupEvent/start", Fault::CutAfter);
        const int calls = Sandbox().CountOf("GroupEvent/start");
        Sandbox().Unplug(false);
        Await("the call", [&] { return Sandbox().CountOf("GroupEvent/start") > calls; });
        PlayFor(1);
        EXPECT_FALSE(The<InfinityLivesHolder>().IsActive());
        Kill();
    }
    void PassTheEnd(const BaseGroupEventsDataProvider& event = Blasts()) {
        Pass(std::chrono::ceil<std::chrono::seconds>(event.EndTime() - ServerTime::UtcNow()) +
             std::chrono::seconds(1));
    }
    /// As the server knows it.
    static int ScoreOnServer(Driver& driver, BaseGroupEventsServerProvider& group = Group()) {
        Task<> refresh = group.GetData(true);
        driver.Await("the group", [&] { return refresh.IsDone(); });
        return group.GetMyScore();
    }
    std::string OwnPlace() { return TextOf("BoosterOwnRow/Place"); }
};

} // namespace Tallow
