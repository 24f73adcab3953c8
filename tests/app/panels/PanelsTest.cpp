/*
 * Checks three pieces of the town's surface: the column of icons, the sheet with the level's task
 * and the announcement of a new booster. The icons are read back from the scene in their order,
 * and only the active ones count as shown, so an icon can exist in the panel without being seen.
 * The other two tests visit the town at chosen levels and look at what appears or is queued.
 */
#include "data/progress/UnlockedBoostersProvider.h"
#include "data/story/LevelEventData.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/Savings.h"
#include "town/boosters/LockedBoostersController.h"
#include "town/hud/task/LevelTaskController.h"
#include "ui/hud/icons/IconPanelContainer.h"

namespace Tallow {
namespace {

using PanelsTest = PlayTest;
using testing::ElementsAre;

TEST_F(PanelsTest, APanelShowsItsFirstThreeIcons) {
    using enum IconTypes;
    PreparePlayer(8, [](UserDataContainer& player) {
        Savings::FillBox(player, 0);
        Savings::FillBook(player, 0);
    });
    OpenTown();
    PlayFor(1);
    auto& panel = The<IconPanelContainer>();
    const auto icons = [&] { return panel.Object().GetAllInChildren<BaseIconView>(); };
    const auto shown = [&] {
        std::vector<IconTypes> types;
        for (BaseIconView* icon : icons())
            if (icon->Object().IsActive()) types.push_back(icon->Type());
        return types;
    };
    // Built out of order on purpose: the panel sorts by type, not by the time of building.
    for (IconTypes type : {Offer, CumulativeOffer, Offer}) panel.BuildIcon(type);
    EXPECT_THAT(shown(), ElementsAre(CumulativeOffer, Offer, Offer));

    int landings = 0;
    // With three icons already shown, the fourth flies in from the left and is then hidden, but
    // its callback still comes, and once.
    panel.BuildWithAnimation(CashVault, [&] { ++landings; });
    EXPECT_LT(icons()[3]->Object().LocalPosition().x, -500);
    PlayFor(1);
    EXPECT_EQ(landings, 1);
    EXPECT_THAT(shown(), ElementsAre(CumulativeOffer, Offer, Offer));

    // Only one of the two offers goes, and the freed place brings out the hidden icon.
    panel.DestroyViewByType(Offer);
    EXPECT_THAT(shown(), ElementsAre(CumulativeOffer, Offer, CashVault));
    panel.BuildIcon(Offer);
    icons()[0]->Hide();
    // Hiding alone leaves a gap; the sorting fills it with the icon that was waiting.
    panel.SortIconsPositions();
    EXPECT_THAT(shown(), ElementsAre(Offer, Offer, CashVault));
    PlayFrame();
    EXPECT_NEAR(icons()[1]->Object().LocalPosition().y - icons()[2]->Object().LocalPosition().y, 182, 1);
}

TEST_F(PanelsTest, TheTaskPopsUpFromTheThirdLevelToTheLast) {
    // One level below the range, its first one and one beyond its end.
    for (int level : {2, 3, 101}) {
        Quit();
        OpenTown(level);
        EventsBus::Publish(ShowLevelTaskEvent{});
        PlayFor(1.8);
        EXPECT_EQ(Sees("LevelTaskView/Sheet"), level == 3);
        EXPECT_EQ(Reads("2/2"), level == 3) << "the step of the garden's upgrade";
        PlayFor(0.7);
        EXPECT_FALSE(Sees("LevelTaskView/Sheet"));
        // At level 101 nothing pops up, but the controller must still report the task as done, or
        // whatever waits for it would be held up.
        EXPECT_EQ(DIContainerShell::GetController<LevelTaskController>()->LevelTaskCompleted(), level > 2);
    }
}

TEST_F(PanelsTest, ABoosterIsAnnouncedOnceAtItsLevel) {
    OpenTown(9);
    auto& boosters = The<UnlockedBoostersProvider>();
    std::vector<std::string> announced;
    // The subscription is kept for the whole test, as it has to hear all three visits.
    const auto ear = EventsBus::Listen<InsertIntoQueueEvent>(
        [&](const InsertIntoQueueEvent& event) { announced.push_back(event.EventData.Data); });
    const auto visit = [] { CreateControllerCommand().Create<LockedBoostersController>()->Start(); };
    visit();
    EXPECT_TRUE(boosters.IsLocked(PackageType::Rainbow));
    Player().playerData.SetProperty(GamePropertyNames::Level, 10);
    visit();
    visit();
    // The visit at level 9 announces nothing, the first at level 10 does, and the second there
    // adds no repetition.
    EXPECT_THAT(announced, ElementsAre("1"));
    EXPECT_TRUE(boosters.UnlockingOnThisLevelAndNeedTutorial(PackageType::Rainbow));
    boosters.OnTutorialDone();
    EXPECT_FALSE(boosters.UnlockingOnThisLevelAndNeedTutorial(PackageType::Rainbow));
}

} // namespace
} // namespace Tallow
