/*
 * Plays match-3 boards by finger and checks what a bonus button does to the aim, the stock, the
 * lock and the windows around it. BeginWith puts up a board with a known stock, ChooseBonus starts
 * the aim and gives the cells it may strike, and a tap on a cell spends the bonus while a second
 * tap on the button withdraws it. Checks that should hold for each bonus run as parameterized
 * tests, and the single tests cover one bonus in one special situation. Most checks wait with Rest
 * or PlayFor first, since taps only start what the following frames carry out.
 */
#include "engine/rules/Bonuses.h"
#include "data/config/DataHolder.h"
#include "data/config/packs/TutorialsData.h"
#include "data/config/packs/UnlockingBonusesConfig.h"
#include "data/story/LevelBuilding.h"
#include "match3/session/Match3Initer.h"
#include "match3/session/bonuses/BonusControls.h"
#include "match3/session/bonuses/BuyBonusWindows.h"
#include "tests/app/board/PlaybackTest.h"
#include "tests/driver/LevelDeeds.h"
#include "tests/driver/QuickWin.h"

#include <SDL_keycode.h>

namespace Tallow {
namespace {

struct BonusesTest : PlaybackTest {
    static constexpr int LevelWithAllButtons = 13;

    /// On the small level of that bonus, with so many of it.
    void BeginWith(BonusType bonus, int stock) {
        // The map is found by the enum's name, BonusType::Racoon under "bonuses/Racoon", so a
        // renamed bonus needs its map renamed too.
        BeginWith(bonus, stock, MapOf("bonuses/" + EnumName(bonus)));
    }
    // The order matters: the running game is left first, so a test may call this repeatedly, as
    // the hasty one does for each seed. The map then has to take the place of level 13 before
    // Begin starts that level. The stock is set last, on the game that is now running.
    void BeginWith(BonusType bonus, int stock, const std::string& map) {
        Quit();
        UseLevel(map, LevelWithAllButtons);
        Begin(LevelWithAllButtons, 1);
        SetBonusStock(bonus, stock);
    }
    void Use(BonusType bonus) {
        // The middle cell is struck: of nine cells the one at index 4. The aim must offer at least
        // one cell, because an empty list has no index 0.
        std::vector<Index2D> cells = ChooseBonus(bonus);
        TapAt(PointOfCell(cells[cells.size() / 2]));
    }
    int Stock(BonusType bonus) { return Player().bonusesData.GetBonusCount(bonus); }
    BonusesProvider& Bonuses() { return The<BonusesProvider>(); }
    PlayerProfile& Profile() { return The<PlayerProfile>(); }
    // Either sign counts as aiming, so a test that expects false demands both that the provider is
    // idle and that the board has dropped its highlight.
    bool IsAiming() { return Bonuses().IsActive() || Board().contexts.game.hasHighlightIndexes(); }
    size_t Tooltips(BonusType bonus) {
        // The tooltips hang beside the button, under the same parent, so the count belongs to this
        // one bonus.
        return Find(ButtonOf(bonus)).Parent()->Find("Tooltips")->Children().size();
    }
};

// The parameter is read while the fixture is constructed, which googletest allows because it sets
// the parameter beforehand. Test bodies can then use Bonus like a constant.
struct EachBonusTest : BonusesTest, testing::WithParamInterface<BonusType> {
    const BonusType Bonus = GetParam();
};

TEST_P(EachBonusTest, IsWithdrawnForFreeAndUsedForOneAndItsLevelIsWon) {
    // Two in stock let one number tell the outcomes apart: 2 after a withdrawal, 1 after a single
    // use, 0 after a double one.
    BeginWith(Bonus, 2);
    ChooseBonus(Bonus);
    Tap(ButtonOf(Bonus));
    PlayFor(0.1);
    EXPECT_FALSE(IsAiming());

    ChooseBonus(Bonus);
    // Losing the focus withdraws an open aim just as a second tap on the button does, and the
    // stock stays at 2 after both.
    LoseFocus();
    GainFocus();
    PlayFor(0.1);
    EXPECT_FALSE(IsAiming());
    EXPECT_EQ(Stock(Bonus), 2);

    int used = 0;
    Subscription counting = The<TutorialController>().OnUsedBonus.Subscribe([&] { ++used; });
    Use(Bonus);
    LoseFocus(); // too late to take it back
    GainFocus();
    Rest();
    EXPECT_EQ(used, 1);
    EXPECT_EQ(Stock(Bonus), 1);
    EXPECT_EQ(TextOf(ButtonOf(Bonus) + "/Count"), "1");
    // A bonus is not a move, so the move limit of the level is untouched.
    EXPECT_EQ(Board().spentMoves, 0);
    EXPECT_FALSE(IsAiming());
    ASSERT_FALSE(Bonuses().IsLocked());

    // The autoplayer finishes the level to show that the board is still playable after the bonus.
    // The bound of 40 moves keeps a level that can't be won from looping for good, and a failure
    // inside a move ends the loop too.
    for (int made = 0; !IsOver() && !HasFailure(); ++made) {
        ASSERT_LT(made, 40);
        Play(QuillEngine::AutoPlayer(Board()).Choose().value());
        Rest();
    }
    EXPECT_TRUE(The<GoalsView>().IsCompleted());
}

TEST_F(BonusesTest, TheSettingsFoldForItAndTheBackKeyWithdrawsItBeforeItOpensThem) {
    BeginWith(BonusType::Hammer, 1);
    const auto areSettingsOpen = [this] { return Sees("SettingsPanel/OpenedState"); };
    // The panel is opened beforehand, so finding it closed after ChooseBonus shows that the aim
    // has folded it.
    Tap("SettingsPanel/Gear");
    PlayFor(1);
    ChooseBonus(BonusType::Hammer);
    PlayFor(1);
    EXPECT_FALSE(areSettingsOpen());
    // The same key is pressed twice. The first press finds an aim and only withdraws it, so the
    // panel stays closed (false); the second finds no aim and opens the panel (true).
    for (const bool opens : {false, true}) {
        PressKey(SDLK_ESCAPE);
        PlayFor(1);
        EXPECT_FALSE(IsAiming());
        EXPECT_EQ(areSettingsOpen(), opens);
    }
    EXPECT_EQ(Stock(BonusType::Hammer), 1);
}

TEST_F(BonusesTest, AChipThatWasTappedDoesNotSwallowTheStrikeBesideIt) {
    BeginWith(BonusType::Rooster, 1);
    const std::vector<Index2D> cells = ChooseBonus(BonusType::Rooster);
    // The cells are wanted now but the strike comes later, so the aim is withdrawn again.
    Tap(ButtonOf(BonusType::Rooster)); // not yet
    PlayFor(0.1);
    const Index2D target = cells[cells.size() / 2];
    // With no aim open this is an ordinary tap on a chip, in the target's column and one row
    // further. The strike that follows must still reach its own cell, which the stock of 0 proves.
    TapAt(PointOfCell({target.x, target.y + 1}));
    ChooseBonus(BonusType::Rooster);
    TapAt(PointOfCell(target));
    Rest();
    EXPECT_EQ(Stock(BonusType::Rooster), 0);
}

TEST_P(EachBonusTest, IsSoldOnceUnderADoubleTapAndNotWithoutGold) {
    BeginWith(Bonus, 0);
    int price = DataHolder::Instance().TryGetData<PaymentConfig>()->GetDataFromBonus(Bonus).Price;
    // One coin short is the tightest case that must be refused: Buy leads to the bank, and closing
    // that brings back the offer with gold and stock as they were.
    Profile().SetGold(price - 1);
    Tap(ButtonOf(Bonus));
    AwaitWindow<BuyBonusWindowModel>();
    EXPECT_TRUE(Bonuses().IsLocked());
    EXPECT_TRUE(Reads("x3"));
    Tap("Frame/Buy");
    AwaitWindow<BankWindowModel>();
    CloseWindow();
    AwaitWindow<BuyBonusWindowModel>();
    EXPECT_EQ(Stock(Bonus), 0);
    EXPECT_EQ(Profile().Gold(), price - 1);

    // Gold for two purchases is needed here. With the price of only one, a second sale would fail
    // for want of money and the double tap would prove nothing.
    Profile().SetGold(2 * price);
    // The point is taken once, before the first tap, because the button may already be leaving the
    // screen at the second.
    glm::vec2 buy = PointOf("Frame/Buy");
    TapAt(buy);
    TapAt(buy);
    AwaitNoWindow();
    EXPECT_EQ(Stock(Bonus), 3);
    EXPECT_EQ(TextOf(ButtonOf(Bonus) + "/Count"), "3");
    EXPECT_EQ(Profile().Gold(), price);
    EXPECT_EQ(Player().analyticsData.BuyBonusCounter(), 1);
    EXPECT_EQ(Player().analyticsData.CurrencySpentOthers(), price);
    EXPECT_FALSE(Bonuses().IsLocked());
}

TEST_P(EachBonusTest, MayBeLeftAtAnyMoment) {
    BeginWith(Bonus, 100);
    // The wait grows from round to round, so the level is left at a different frame of the bonus
    // each time. With a single game the waits are 0, 14, 28 and so on to 98, eight rounds; with
    // more games each wait from 0 to 99 is tried. The stock of 100 covers one use in each of them.
    for (int frames = 0; frames < 100 && !HasFailure(); frames += Games() > 1 ? 1 : 14) {
        Use(Bonus);
        for (int frame = 0; frame < frames; ++frame) PlayFrame();
        // The level is entered anew without Quit or Rest, so the bonus may still be at work when
        // its board goes away.
        LevelDeeds::Enter(*this, LevelStart::Of(LevelWithAllButtons));
        AwaitBoard();
        Settle();
        EXPECT_FALSE(IsAiming());
    }
}

// With an empty prefix and the enum's name as suffix, a case can be picked by a filter such as
// EachBonusTest.MayBeLeftAtAnyMoment/Basket.
INSTANTIATE_TEST_SUITE_P(, EachBonusTest,
                         testing::Values(BonusType::Basket, BonusType::Rooster, BonusType::Broom,
                                         BonusType::Tractor, BonusType::Racoon, BonusType::OvenGlove,
                                         BonusType::Beehive, BonusType::Hammer, BonusType::Sledgehammer),
                         [](const auto& info) { return EnumName(info.param); });

/// Everything comes in through one gap, so that falls are long.
constexpr const char* Bottle = R"(MoveLimit 900
BuildingType Basket
Colours Red Blue Green Yellow
CollectColor Red 9000
CollectColor Blue 9000
cells
  _ _ _ _ _ v v _ _ _ _ _
  _ _ _ _ . . . . _ _ _ _
  _ _ . . . . . . . . _ _
  _ . . . . . . . . . . _
  _ . . . . . . . . . . _
  _ . . . . . . . . . . _
  _ . . . . . . . . . . _
  _ . . . . . . . . . . _
  _ . . . . . . . . . . _
where
  v  Entry Slots
)";

// Two bonuses at three frame rates make six cases. A lower rate means longer steps, so the same
// taps fall on other moments of the cascade.
struct HastyBonusTest : BonusesTest, testing::WithParamInterface<std::tuple<BonusType, int>> {};
INSTANTIATE_TEST_SUITE_P(, HastyBonusTest,
                         testing::Combine(testing::Values(BonusType::Basket, BonusType::Hammer),
                                          testing::Values(20, 30, 60)),
                         [](const auto& info) {
                             // Gives names such as BasketAt20Frames. Googletest accepts only
                             // letters, digits and underscores here, and the names must differ.
                             return Format("{0}At{1}Frames", EnumName(std::get<0>(info.param)),
                                           std::get<1>(info.param));
                         });

TEST_P(HastyBonusTest, MayBeAimedAndUsedAtAnyMomentOfACascade) {
    const auto [bonus, framesPerSecond] = GetParam();
    for (int seed = 1; seed <= Games() && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        // At most 8 moves with 12 taps each are made, 96 taps in all, so a stock of 900 can't run
        // out and turn the button into a shop.
        BeginWith(bonus, 900, Bottle);
        Device.FramesPerSecond = framesPerSecond;
        // The seed fixes the random choices, and the traces name seed and move, so a failure can
        // be played again.
        _choice = Random(std::uint64_t(seed));
        for (int made = 0; made < 8 && !IsOver() && !HasFailure(); ++made) {
            SCOPED_TRACE(Format("move {0}", made));
            Give(Specials[made % 4], Index2D{3 + _choice.Next(5), 7});
            // No Rest follows the move: the taps below are meant to fall into its cascade.
            Play(*AnyMove());
            const glm::vec2 button = PointOf(ButtonOf(bonus));
            for (int taps = 0; taps < 12 && !IsOver(); ++taps) {
                for (int frames = _choice.Next(9); frames > 0; --frames) PlayFrame();
                // Taps take turns by the state they find: without an aim the button is tapped,
                // with one a random cell. The bounds 12 and 9 are the columns and rows of Bottle,
                // so a strike may also hit one of its empty corners.
                TapAt(IsAiming() ? PointOfCell({_choice.Next(12), _choice.Next(9)}) : button);
            }
            const auto& game = Board().contexts.game;
            // The last tap may have left an aim open. It is withdrawn before Rest, but one already
            // applied is left to finish.
            if (game.hasHighlightIndexes() && !game.highlightIndexes().appliedAt) TapAt(button);
            Rest();
        }
    }
}

TEST_F(BonusesTest, AWindowStopsTheTractorAndTheOfferRefillsItsButton) {
    BeginWith(BonusType::Tractor, 1);
    Use(BonusType::Tractor);
    PlayFor(1);
    // The handle becomes false once the object is destroyed, which lets the test ask later whether
    // the tractor has gone.
    Handle<SceneObject> tractor = Field().Transform().Find("Tractor");
    ASSERT_TRUE(tractor);
    The<IOpenWindowCommand>().Execute<BuyBonusOfferWindowModel>({BonusType::Tractor, {}});
    // The place is noted as soon as the window is ordered. If it is the same after the window has
    // come and three more seconds have passed, the ride has really stopped.
    glm::vec3 place = tractor->LocalPosition();
    AwaitWindow<BuyBonusOfferWindowModel>();
    PlayFor(3);
    ASSERT_TRUE(tractor);
    EXPECT_EQ(tractor->LocalPosition(), place);

    Tap("Frame/Buy");
    Rest();
    EXPECT_FALSE(tractor);
    // The only tractor was spent before the offer, so the 3 comes wholly from the purchase.
    EXPECT_EQ(TextOf(ButtonOf(BonusType::Tractor) + "/Count"), "3");
}

TEST_F(BonusesTest, AStoveThatTheGloveOpensStaysAsWarmAsItWas) {
    BeginWith(BonusType::OvenGlove, 1);
    const Index2D stove{5, 5}, beside{4, 5};
    Give(SlotType::Petard, beside);
    // Both ends of the move are the petard's own cell, so it goes off where it stands, next to the
    // stove.
    Play({beside, beside});
    Rest();
    // The case needs a stove that is already below state 3 when the glove comes; otherwise the
    // test stops here.
    ASSERT_LT(GameFieldExtension::LayerAt<StoveCellView>(Field(), stove)->State(), 3);
    Use(BonusType::OvenGlove);
    Rest(); // compares the heat with the engine's
}

TEST_F(BonusesTest, AShuffleWaitsUntilTheGlovesCookiesHaveLanded) {
    // Cells are nine rows of twelve: three playable, one gap, a stove two by two, three more gaps.
    // The first and third rows of chips run R G B Y and the middle one is shifted by two, so the
    // first column reads R B R and no swap brings three alike together. The board therefore has to
    // shuffle.
    const std::string row = " . . . . . . . . . . . .\n", gap = " _ _ _ _ _ _ _ _ _ _ _ _\n",
                      stove = " s s _ _ _ _ _ _ _ _ _ _\n", rows = row + row + row, gaps = gap + gap + gap,
                      withoutMove = " R G B Y R G B Y R G B Y\n B Y R G B Y R G B Y R G\n"
                                    " R G B Y R G B Y R G B Y\n";
    BeginWith(BonusType::OvenGlove, 1,
              "MoveLimit 900\nBuildingType OvenGlove\nColours Red Blue Green Yellow\nCollectColor Red 90\n"
              "cells\n" +
                  rows + gap + stove + stove + gaps + "where\n s Stove\nchips\n" + withoutMove + rows + rows);
    Use(BonusType::OvenGlove);
    Rest();
    EXPECT_FALSE(Board().log.MixingData.empty());
}

TEST_F(BonusesTest, ARefusalShowsOnTheButtonThatAsked) {
    BeginWith(BonusType::Hammer, 1);
    The<BonusesControl>().OnBonusSet(BonusType::Broom); // there is no pig
    // The Broom is in stock, so the refusal can only come from the board and not from an empty
    // button.
    SetBonusStock(BonusType::Broom, 1);
    Tap(ButtonOf(BonusType::Broom));
    PlayFor(0.5);
    EXPECT_EQ(Tooltips(BonusType::Broom), 1u);
    EXPECT_TRUE(Reads("pig"));
    EXPECT_FALSE(IsAiming());
    EXPECT_EQ(Stock(BonusType::Broom), 1);

    ChooseBonus(BonusType::Hammer);
    Tap(ButtonOf(BonusType::Hammer));
    // Four seconds let the Broom's tooltip fade, so that the count of 0 below is not spoiled by
    // the first refusal.
    PlayFor(4);
    Bonuses().ShowCancelAnimation();
    EXPECT_EQ(Tooltips(BonusType::Hammer), 1u);
    EXPECT_EQ(Tooltips(BonusType::Broom), 0u);
}

TEST_F(BonusesTest, PadlocksOpenAtTheirLevelsAndTheFirstBasketsComeOnce) {
    Start(3);
    for (BonusType bonus : {BonusType::Basket, BonusType::Hammer}) {
        Tap(ButtonOf(bonus));
        Tap(ButtonOf(bonus));
        // Both buttons get two taps, yet only the Hammer gathers two tooltips; the Basket shows
        // one.
        EXPECT_EQ(Tooltips(bonus), bonus == BonusType::Hammer ? 2u : 1u);
        EXPECT_FALSE(IsAiming());
    }
    Player().bonusesData.Adopt(BonusData()); // as a player from before the baskets
    Player().bonusesData.Invalidate();

    Begin(5, 1);
    EXPECT_FALSE(Sees(ButtonOf(BonusType::Hammer) + "/Locker"));
    EXPECT_TRUE(Sees(ButtonOf(BonusType::Sledgehammer) + "/Locker"));
    EXPECT_EQ(Stock(BonusType::Basket), 3);
    // Spending the gift and beginning the level again tells a gift given once from one given
    // whenever the stock is empty.
    SetBonusStock(BonusType::Basket, 0);
    Begin(5, 1);
    EXPECT_EQ(Stock(BonusType::Basket), 0);
}

TEST_F(BonusesTest, TheLockOfCompleteGoalsOutlastsTheBonusThatCompletedThem) {
    std::string map = MapOf("bonuses/Racoon");
    const std::string goal = "PickApples Apple 1";
    // Only the goal line changes, so the raccoon's own strike can complete the level. If the map
    // no longer held that line, find would give npos and replace would throw.
    UseLevel(map.replace(map.find(goal), goal.size(), "CollectSlot Apple 1"), LevelWithAllButtons);
    Begin(LevelWithAllButtons, 1);
    SetBonusStock(BonusType::Racoon, 2);
    Use(BonusType::Racoon);
    Await("the goal", [] { return The<GoalsView>().IsCompleted(); }, 2);
    // Ending the bonus must not open the lock, because the completed goals hold it as well.
    Bonuses().Deactivate();
    EXPECT_TRUE(Bonuses().IsLocked());
}

TEST_F(BonusesTest, AUsedOneIsGoneThoughTheGameIsKilled) {
    BeginWith(BonusType::Hammer, 2);
    // The save now holds 2 hammers. Nothing is saved by hand after the use, so reading 1 after the
    // kill shows that the use itself was written.
    Player().SaveData(UserDataContainer::OnlyChanged);
    Use(BonusType::Hammer);
    Rest();
    Kill();
    Start(LevelWithAllButtons);
    EXPECT_EQ(Stock(BonusType::Hammer), 1);
}

TEST_F(BonusesTest, AWonBoardTakesNoBonus) {
    BeginWith(BonusType::Hammer, 1, QuickWin::Map);
    WinLevel();
    const glm::vec2 button = PointOf(ButtonOf(BonusType::Hammer));
    // Thirty taps a tenth of a second apart cover three seconds after the win, and the message
    // tells which tap found an aim.
    for (int taps = 0; taps < 30; ++taps) {
        TapAt(button);
        PlayFor(0.1);
        ASSERT_FALSE(IsAiming()) << taps;
    }
}

TEST_F(BonusesTest, OnlyALessonThatExistsNarrowsTheAim) {
    // Each call opens an aim and leaves it open, which is why the button is tapped between the two
    // calls.
    auto aimsAtAnotherColour = [&] {
        return std::ranges::any_of(ChooseBonus(BonusType::Hammer), [&](Index2D index) {
            return Board().Slot(index)->slotColor() != SlotColor::Red;
        });
    };
    Begin(8, 1);
    EXPECT_TRUE(aimsAtAnotherColour());
    Tap(ButtonOf(BonusType::Hammer));

    auto tutorials = DataHolder::Instance().TryGetData<TutorialsData>();
    TutorialsData withLesson = *tutorials;
    // The added lesson has this level, 8, as its TriggerId. From then on the Hammer may aim at red
    // chips only.
    withLesson.Tutorials.push_back({.Id = 6, .TriggerId = 8});
    DataHolder::Instance().SetData(withLesson);
    PlayFor(0.1);
    EXPECT_FALSE(aimsAtAnotherColour());
}

TEST_F(BonusesTest, EachLevelOfTheStoryHasItsBuildingsBonusAndSomethingForIt) {
    for (int level = 1; level <= 100; ++level) {
        SCOPED_TRACE(level);
        Quit();
        Start(level);
        BuildingType building = LevelBuilding::OpeningOf(level).BuildingType;
        BonusType bonus = The<BonusesControl>().BonusType();
        EXPECT_TRUE(Sees("RightPanelUI/BonusContent/Button"));
        EXPECT_EQ(BonusDataHelper::ConvertBuildingTypeToBonusType(building), bonus);
        // Below its unlocking level a bonus only has to have the right button; from that level on,
        // the fresh board must also offer it a cell.
        if (level < DataHolder::Instance().TryGetData<UnlockingBonusesConfig>()->at(building)) continue;
        EXPECT_FALSE(QuillEngine::GetBonus(bonus)->Highlight(Board()).empty());
    }
}

} // namespace
} // namespace Tallow
