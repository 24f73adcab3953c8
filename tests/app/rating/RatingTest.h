#pragma once
#include "events/group/rating/RatingWindowViews.h"
#include "server/events/GroupEventsServerProviders.h"
#include "tests/app/story/StoryTest.h"
#include "tests/driver/QuickWin.h"
#include "tests/driver/TestSandbox.h"
#include "tests/driver/Travel.h"

namespace Tallow {

/// The competitions against the sandbox.
struct RatingTest : StoryTest {
    static constexpr int BlastsLevel = 16, MedalsLevel = 18;
    static constexpr int EnoughToJoin = 14; // with any chip

    static BoosterEventProvider& Blasts() { return The<BoosterEventProvider>(); }
    static BoosterEventServerDataProvider& Group() { return The<BoosterEventServerDataProvider>(); }

    void Arrive(int level) {
        Sandbox();
        for (int next : {level, level + 1}) UseLevel(QuickWin::Map, next);
        Reach(level);
        BootIntoTown();
    }
    template <class Model>
    void PlayUpTo() {
        PlayThroughTown([] { return std::ranges::count(OpenWindows(), WindowOf<Model>::Name) > 0; }, 30);
        AwaitWindow<Model>();
    }
    /// A new visit, as after a level with so many blasts.
    void ComeBackWith(int points) {
        for (int i = 0; i < points; ++i) Blasts().IncrementTempCount();
        Travel::Revisit(*this);
    }
    /// The player is in the group for blasts, and the town is free.
    void Join() {
        Arrive(BlastsLevel);
        PlayThroughTown();
        ComeBackWith(EnoughToJoin);
        PlayThroughTown();
        ASSERT_TRUE(Group().IsEventStartedOnServer());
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
