/*
 * Checks that a window due at some level is not lost when a visit to the town is taken up by other
 * things and the game is killed afterwards. Each News parameter gives a window, a level and
 * changes to the saved player. The test holds what VisitDeeds::Crowd returns during the first
 * visit, where the window must stay away, then saves, kills and boots again. IsTold then plays one
 * visit at a time until the window comes, and one further visit must pass without it.
 */
#include "server/calls/GroupEventCalls.h"
#include "tests/app/story/StoryTest.h"
#include "tests/driver/Savings.h"
#include "tests/driver/TestSandbox.h"
#include "tests/driver/Travel.h"
#include "tests/driver/VisitDeeds.h"

namespace Tallow {

/// What a player of that level is to be told.
struct News {
    // Compared with the window model's Name(), and used again in the name of the test instance.
    std::string_view Window;
    int Level = 0;
    void (*Prepare)(UserDataContainer& player) = [](UserDataContainer&) {};
};

struct CrowdedVisitTest : StoryTest, testing::WithParamInterface<News> {
    /// Looks around in the town; tells whether that window comes.
    bool IsTold() {
        // A window that opened before the call sends no further event, so the open ones are
        // counted first and the listener below catches the rest.
        bool isTold = std::ranges::count(OpenWindows(), GetParam().Window) > 0;
        const auto windows = EventsBus::Listen<OpenWindowEvent>(
            [&](const OpenWindowEvent& event) { isTold |= event.WindowModel->Name() == GetParam().Window; });
        ComeToRest();
        PlayFor(3);
        ComeToRest();
        return isTold;
    }
};

TEST_P(CrowdedVisitTest, LeavesItToALaterOneThoughTheGameDies) {
    // IsTold may fail at visits 1, 2 and 3; a failure at the fourth stops the test, since 4 is not
    // below 4.
    constexpr int MostVisits = 4; // other news may go first
    const auto& [window, level, prepare] = GetParam();
    Sandbox().LetFollow(GroupEventTypes::BoosterEventName);
    Reach(level);
    PreparePlayer(level, [&](UserDataContainer& player) {
        Savings::FillBox(player, 0);
        prepare(player);
    });
    BootIntoTown();
    std::vector<Subscription> others = VisitDeeds::Crowd();
    EXPECT_FALSE(IsTold());
    others.clear();
    // Saved before the kill, so that a window wrongly marked as seen in the crowded visit would be
    // missing afterwards.
    Player().SaveData(UserDataContainer::OnlyChanged);
    Kill();
    BootIntoTown();
    for (int visit = 1; !IsTold(); ++visit) {
        ASSERT_LT(visit, MostVisits);
        Travel::Revisit(*this);
    }
    Travel::Revisit(*this);
    EXPECT_FALSE(IsTold());
}

// One window stands here at levels 18, 19 and 20 with different books, so the level in the test
// name keeps the names distinct.
INSTANTIATE_TEST_SUITE_P(
    With, CrowdedVisitTest,
    testing::Values(News{WindowOf<AchievementsDoneWindowModel>::Name, 5,
                         [](UserDataContainer& player) {
                             player.achievements.UpdateAchievement({.Id = 1, .Value = 10});
                         }},
                    News{WindowOf<CashVaultIntroWindowModel>::Name, 13,
                         [](UserDataContainer& player) { player.cashVaultData.SetAlreadyAppeared(false); }},
                    News{WindowOf<CumulativeOfferIntroWindowModel>::Name, 18},
                    News{WindowOf<CumulativeOfferIntroWindowModel>::Name, 19,
                         [](UserDataContainer& player) {
                             Savings::FillBook(player, 5, CumulativeOfferStatus::ReadyToComplete);
                         }},
                    News{WindowOf<CumulativeOfferIntroWindowModel>::Name, 20,
                         [](UserDataContainer& player) {
                             Savings::FillBook(player, 5, CumulativeOfferStatus::Expired);
                         }},
                    News{WindowOf<AnnouncementEventWindowModel>::Name, 27}),
    [](const auto& news) { return Format("{0}At{1}", news.param.Window, news.param.Level); });

} // namespace Tallow
