/*
 * Tests the panel in which a decoration, here the weathercock, is given another skin.
 * OpenPanelWith prepares a player of level 15 with some gold and a saved skin, then opens the town
 * and the panel. The tests tap skins, accept or decline, and compare the skin shown, the gold and
 * whether the town is free again. Two more tests look at the brush button that leads to the panel.
 */
#include "tests/app/story/StoryTest.h"

namespace Tallow {

struct SkinPanelTest : StoryTest {
    static constexpr int Price = 120; // of its skin 1

    void OpenPanelWith(int gold, int savedSkin = 0) {
        PreparePlayer(15, [&](UserDataContainer& player) {
            player.playerData.SetProperty(GamePropertyNames::Gold, gold);
            player.decorationSkinsData.AddSkin(Weathercock.GetKey(), savedSkin);
        });
        OpenTown(15);
        OpenPanel();
    }
    void OpenPanel() {
        The<DecorationController>().ShowDecorPanel(Weathercock, true, DecorPanelSource::Default);
        AwaitShown("Skin1");
        PlayFor(0.7);
    }
};

TEST_F(SkinPanelTest, APaidSkinCostsOnlyWhenItIsAcceptedAndOnlyOnce) {
    OpenPanelWith(500);
    Tap("Skin1");
    EXPECT_EQ(SkinShown(), "poultryyard_decoration_1_1");
    EXPECT_EQ(TextOf("Skin1/Gold"), std::to_string(Price));
    Tap("Decline");
    // A tap on the closing panel must not buy the skin that was just declined, so the gold stays
    // at 500.
    TapAt(PointOf("Accept")); // while it slides out
    AwaitGone("Skin1");
    PlayFor(0.5);
    EXPECT_EQ(SkinShown(), "poultryyard_decoration_1");
    EXPECT_EQ(Gold(), 500);

    // The first round pays 120, the second goes back to skin 0, and the third takes up skin 1
    // again without paying, which leaves 380.
    for (const char* skin : {"Skin1", "Skin0", "Skin1"}) {
        OpenPanel();
        Tap(skin);
        Tap("Accept");
        PlayFor(0.7);
    }
    EXPECT_TRUE(IsTownFree());
    Kill();
    OpenTown(15);
    EXPECT_EQ(SkinShown(), "poultryyard_decoration_1_1");
    EXPECT_EQ(Gold(), 500 - Price);
}

TEST_F(SkinPanelTest, WithoutTheGoldOrBehindAWindowItKeepsItsPreview) {
    // A saved skin number that the panel does not offer; skin 0 is then shown as chosen.
    constexpr int NoLongerThere = 7;
    OpenPanelWith(Price - 1, NoLongerThere);
    EXPECT_TRUE(Sees("Skin0/Chosen"));
    Tap("Skin1");
    Tap("Accept");
    AwaitWindow<BankWindowModel>();
    AwaitGone("Skin1");
    CloseWindow();
    PlayFor(1);
    EXPECT_TRUE(Sees("Skin1/Chosen"));
    // The panel is back after the bank window with its preview kept, so the map must still not
    // move.
    EXPECT_FALSE(The<InputSystem>().IsMovementActive());
    EXPECT_EQ(Gold(), Price - 1);
    Tap("Decline");
    AwaitShown("PlayM3Button/Body");
    EXPECT_TRUE(IsTownFree());
}

TEST_F(SkinPanelTest, ATownWithNothingToDressHasNoBrush) {
    OpenTown(4);
    EXPECT_FALSE(Sees("DecorationTooltipsButton"));
}

TEST_F(SkinPanelTest, TheBrushLeadsToTheBubblesAndBack) {
    OpenTown(15);
    LookAt(BuildingType::PoultryYard);
    Tap("DecorationTooltipsButton");
    PlayFor(3);
    EXPECT_FALSE(Sees("PlayM3Button/Body"));
    Tap("poultryyard_decoration_1/Bubble");
    Tap("Decline");
    Tap("DecorationTooltipsHideButton");
    AwaitShown("PlayM3Button/Body");
    EXPECT_TRUE(IsTownFree());
}

} // namespace Tallow
