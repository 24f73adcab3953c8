/*
 * Shows tooltips through the controller and follows them by handle, which turns false once the
 * view is gone. The first tests check how long a tooltip stays, what a press does to it and how
 * its text counts. The last one fills the view with hints on various screen shapes and checks that
 * they keep clear of the HUD's images.
 */
#include "tests/app/town/TownTest.h"

#include "town/map/tooltips/TownTooltips.h"
#include "ui/tooltips/TooltipController.h"

namespace Tallow {

struct TooltipsTest : TownTest {
    TooltipsTest() { OpenTown(1); }
    template <class Model>
    static Handle<ITooltipView> Show(const Model& model, bool replacesOldOne = false) {
        return The<TooltipController>().Show(model, TooltipRoot::Interface, replacesOldOne);
    }
};

TEST_F(TooltipsTest, OneStaysItsTimeUnlessAnotherReplacesIt) {
    const auto first = Show(UiTooltip{{}, "first"}), second = Show(UiTooltip{{}, "second"});
    const auto third = Show(UiTooltip{{}, "third"}, true);
    Task<> closed = first->WaitClosed();
    // At 1.9 seconds the first still stands; half a second later, at 2.4, its time must be over.
    PlayFor(1.9);
    EXPECT_TRUE(first && !second && third && !closed.IsDone());
    PlayFor(0.5);
    EXPECT_TRUE(!first && !third && closed.IsDone());
}

TEST_F(TooltipsTest, TheStartWindowsGoesWithTheNextPress) {
    const auto tooltip = Show(StartLevelWindowTooltip{{{}, "hint"}});
    PlayFor(0.5);
    EXPECT_TRUE(Reads("hint"));
    TapAt({20, 20});
    PlayFor(0.3);
    EXPECT_FALSE(tooltip);
}

TEST_F(TooltipsTest, TheVaultsCountsUpToItsGoalAndGoes) {
    const auto tooltip = Show(CashVaultTooltip{{.StartValue = 10, .FinishValue = 30}});
    std::vector<std::string> counted;
    Await("the count's end", [&] {
        // Has to come before the text is read, as the handle is empty once the tooltip has gone.
        if (!tooltip) return true;
        const std::string& text = tooltip->Object().GetInChildren<Text>()->Value();
        // The text is looked at repeatedly, so a value is noted only when it differs from the
        // last.
        if (counted.empty() || counted.back() != text) counted.push_back(text);
        return false;
    });
    EXPECT_THAT(counted, testing::ElementsAre("17", "24", "30"));
}

// Built on the base fixture, since TooltipsTest would open a town before the screen could be set.
TEST_F(TownTest, AHintNearTheEdgeLiesUnderNothingOfTheHud) {
    for (const ScreenShape& screen : Screens::All) {
        SCOPED_TRACE(screen.Name);
        Device.Screen = screen;
        OpenTown(30);
        const Camera& camera = The<ICamerasContainer>().WorldUICamera();
        std::vector<Handle<ITooltipView>> hints;
        for (const float x : {0.03f, 0.3f, 0.5f, 0.7f, 0.97f})
            for (const float y : {0.03f, 0.3f, 0.7f, 0.97f})
                hints.push_back(The<TooltipController>().Show(
                    AreaTooltip{camera.ViewportToWorld({x, y, 0}), 0}, TooltipRoot::World));
        PlayFor(2.5); // it rises all the time
        const Rect hud = Sight::AreaOf(Find("HUD")).value();
        for (const auto& hint : hints) {
            // Shrunk by one on each side, so that touching edges don't count as an overlap.
            const Rect sheet = Sight::AreaOf(*hint->Object().Find("Body/Sheet")).value().Grown(-1);
            // Joining leaves the HUD's area unchanged only if the sheet lies wholly inside it.
            EXPECT_EQ(sheet.Joined(hud), hud);
            for (const Image* part : Find("HUD").GetAllInChildren<Image>())
                if (Sight::IsShown(part->Object()))
                    EXPECT_FALSE(Sight::AreaOf(part->Object())->Overlaps(sheet)) << part->Object().Path();
        }
        Quit();
    }
}

} // namespace Tallow
