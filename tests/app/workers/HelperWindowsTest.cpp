/*
 * Opens the windows that sell or announce the helpers of a building, in the town and inside a
 * level, and checks what each costs, shows and leads to. The tests open a window by a tap in the
 * town, by command, or by losing a level three times, then buy or leave and compare gold and the
 * player's data. Many tap twice on the same point, because the second tap may land on whatever
 * comes next and must neither pay again nor set anything off.
 */
#include "data/story/LevelBuilding.h"
#include "framework/commands/Commands.h"
#include "tests/app/workers/WorkersTest.h"
#include "tests/driver/LevelDeeds.h"
#include "town/windows/buildings/BuildingWindowsData.h"
#include "town/workers/bonuses/GeneratedBonusesPickUper.h"
#include "town/workers/windows/WorkerWindowsData.h"
#include "ui/character/Match3Character.h"
#include "ui/windows/DiscardOfferData.h"
#include "ui/windows/HelperWindowsData.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

struct HelperWindowsTest : WorkersTest {
    template <class Window>
    void Open(IOpenWindowCommand::DataOf<Window> data) {
        The<IOpenWindowCommand>().Execute<Window>(std::move(data));
        AwaitWindow<Window>();
    }
    /// The cross of a sale, and then the button of that name.
    void Leave(const std::string& answer) {
        CloseWindow();
        AwaitWindow<DiscardOfferWindowModel>();
        Tap("DiscardOfferWindow/" + answer);
    }
};

TEST_F(HelperWindowsTest, LeavingIsFreeAndWhatIsSoldIsPaidOnce) {
    // The helper to tap in the town, the window it opens and the button that buys.
    const std::vector<std::array<std::string, 3>> sales{
        {"PoultryYard_Support", "SupportWorkerWindowModel", "ForTime"},
        {"PoultryYard_Support", "SupportWorkerWindowModel", "ForEver"},
        {"PoultryYard_BonusGenerator", "BonusGeneratorWindowModel", "ForTime"},
        {"PoultryYard_BonusGenerator", "BonusGeneratorWindowModel", "ForEver"},
        {"amulet_poultryyard", "ActivateAmuletWindowModel", "Buy"}};
    for (const auto& [helper, window, button] : sales) {
        SCOPED_TRACE(helper + " " + button);
        UseDataFolder("first " + helper + button);
        OpenYard();
        // Left once by the cross and once by a tap beside the window. The second tap falls while
        // the window is going and must not open or cost anything.
        for (bool byTheCross : {true, false}) {
            TapInTown(helper);
            AwaitWindow(window);
            const glm::vec2 point = byTheCross ? PointOf("Frame/Close") : glm::vec2(20, 20);
            TapAt(point);
            TapAt(point);
            AwaitNoWindow();
        }
        EXPECT_EQ(Gold(), 2000);

        TapInTown(helper);
        AwaitWindow(window);
        const int price = std::stoi(TextOf(button + "/Price"));
        // One coin too few, so the button leads to the bank, and closing the bank leads back to
        // the sale.
        The<PlayerProfile>().SetGold(price - 1);
        Tap(button);
        AwaitWindow<BankWindowModel>();
        CloseWindow();
        AwaitWindow(window);
        The<PlayerProfile>().AddGold(2000);
        // Looked up before the first tap, as the button may be gone by the second.
        const glm::vec2 point = PointOf(button);
        TapAt(point);
        TapAt(point);
        PlayThroughTown();
        // (price - 1) + 2000 - price is 1999 whatever the price is. Paying twice would leave less.
        EXPECT_EQ(Gold(), 1999);
    }
}

TEST_F(HelperWindowsTest, TheBuildingIsShownAsItStands) {
    OpenYard();
    // The picture's name ends in the level, so 2 here asks for "poultryyard_context_2".
    The<BuildingsContainer>().GetBuildingData(BuildingType::PoultryYard)->Level = 2;
    // Also closes the window, so that the next one opens over a free town.
    const auto expectPicture = [&] {
        EXPECT_EQ(Find("Place/Banner").Get<Image>()->Sprite()->name, "poultryyard_context_2");
        CloseWindow();
        AwaitNoWindow();
    };
    Open<ActivateAmuletWindowModel>({.Type = BuildingType::PoultryYard});
    expectPicture();
    Open<BonusGeneratorWindowModel>({.WorkerInfo = Trainer});
    expectPicture();
}

TEST_F(HelperWindowsTest, ABuildingIsAnnouncedWithThoseWhoEverCome) {
    OpenYard();
    // The worker and the amulet share one flag, since in these cases they come together or not at
    // all.
    const std::tuple<BuildingType, bool, bool> cases[] = {{BuildingType::PoultryYard, true, true},
                                                          {BuildingType::Fruitgarden, true, false},
                                                          {BuildingType::Apiary, false, false}};
    for (const auto& [building, hasWorkerAndAmulet, hasGenerator] : cases) {
        SCOPED_TRACE(EnumName(building));
        Open<NewBuildingWindowModel>({EnumName(building), "new_building_description", false});
        EXPECT_EQ(Sees("Helpers/Worker"), hasWorkerAndAmulet);
        EXPECT_EQ(Sees("Helpers/Amulet"), hasWorkerAndAmulet);
        EXPECT_EQ(Sees("Helpers/Generator"), hasGenerator);
        Tap("NewBuildingWindow/Ok");
        AwaitNoWindow();
    }
}

TEST_F(HelperWindowsTest, AWorkerSaysAtWhichLevelsHisHoursServe) {
    // The cases copy these very pointers, so comparing addresses below is enough to tell which
    // words are meant; nullptr stands for neither.
    const char *later = "For hire at the next level", *onlyHere = "A shift is for this level only";
    const std::tuple<int, BuildingType, const char*> cases[] = {
        {15, BuildingType::PoultryYard, nullptr}, {16, BuildingType::PoultryYard, onlyHere},
        {16, BuildingType::Livestock, later},     {88, BuildingType::PoultryYard, onlyHere},
        {89, BuildingType::PoultryYard, nullptr}, {99, BuildingType::Fruitgarden, onlyHere}};
    for (const auto& [level, building, words] : cases) {
        SCOPED_TRACE(Format("{0}, level {1}", EnumName(building), level));
        PreparePlayer(level);
        ComeBack();
        Open<SupportWorkerWindowModel>({.WorkerInfo = {building}});
        EXPECT_EQ(Reads(later), words == later);
        EXPECT_EQ(Reads(onlyHere), words == onlyHere);
        // Hiring for a time is offered only at a level that opens this same building. At 16 that
        // holds for the poultry yard but not for the livestock, which can be hired one level
        // later.
        EXPECT_EQ(Sees("ForTime"), LevelBuilding::OpeningOf(level).BuildingType == building);
    }
}

TEST_F(HelperWindowsTest, ASaleIsLeftOnlyByWhoMeansIt) {
    OpenYard();
    int left = 0;
    // Used for two windows, whose callbacks both count into the same variable.
    const BonusGeneratorWindowModelData sale{.WorkerInfo = Trainer,
                                             .OfferState = BonusGeneratorOfferState::NonActiveSale,
                                             .OfferPrice = 400,
                                             .CloseCallback = [&] { ++left; }};
    Open<BonusGeneratorWindowModel>(sale);
    // Yes returns to the sale, so the callback must not run yet; No is the answer that leaves.
    Leave("Yes");
    AwaitWindow<BonusGeneratorWindowModel>();
    EXPECT_EQ(left, 0);
    Leave("No");
    AwaitNoWindow();
    EXPECT_EQ(left, 1);
    EXPECT_EQ(Gold(), 2000);

    Open<BonusGeneratorWindowModel>(sale);
    Tap("ForEver");
    PlayThroughTown();
    EXPECT_EQ(Gold(), 1600);
    EXPECT_TRUE(Player().workersData.IsWorkerEternal(Trainer.GetId()));
    // Buying is not leaving: the count stays at 1, and 2000 - 400 = 1600 is all that was paid.
    EXPECT_EQ(left, 1);
}

TEST_F(HelperWindowsTest, AnAmuletOfferedInALevelIsBoughtOnceOrLeftAndBothLeadOn) {
    for (bool buys : {false, true}) {
        UseDataFolder(buys ? "first buyer" : "first miser");
        LevelDeeds::LoseThreeTimes(*this, 15);
        AwaitWindow<OfferAmuletWindowModel>();
        // With no gold the offer leads to the bank and must be there again afterwards, still open
        // to both answers.
        The<PlayerProfile>().SetGold(0);
        Tap("Buy");
        AwaitWindow<BankWindowModel>();
        CloseWindow();
        AwaitWindow<OfferAmuletWindowModel>();
        The<PlayerProfile>().SetGold(1000);
        const glm::vec2 button = PointOf(buys ? "Buy" : "Frame/Close");
        TapAt(button);
        TapAt(button); // where the next window has its own
        LevelDeeds::PlayAgain(*this);
        EXPECT_EQ(Gold() < 1000, buys);
        // Leaves room for a single price of up to 300.
        EXPECT_GE(Gold(), 700);
        EXPECT_EQ(Player().bonusesData.IsHaveAmulet(int(BuildingType::PoultryYard)), buys);
    }
}

TEST_F(HelperWindowsTest, AfterThreeLossesHazelPointsAtABonusThatHeHas) {
    for (const char* button : {"Buy", "Frame/Close"}) {
        UseDataFolder(Format("first {0}", button));
        // The bonus is put in stock before the window comes, so there is one for her to point at.
        LevelDeeds::LoseThreeTimes(*this, 18, [this] { SetBonusStock(BonusType::Broom, 1); });
        AwaitWindow<BonusSelectWindowModel>();
        Await("her to point at it", [] {
            // Either clip will do, as both show her drawing attention to it.
            const std::string clip = The<Match3Character>().SkeletonView()->ClipName();
            return clip == "pointing" || clip == "presenting";
        });
        // A tap beside this window must not close it; only its buttons lead on.
        TapAt({20, 20});
        EXPECT_EQ(OpenWindows().size(), 1u);
        Tap(std::string("BonusSelectView/") + button);
        LevelDeeds::PlayAgain(*this);
        // The one in stock is neither used up nor added to, whichever button was pressed.
        EXPECT_EQ(Player().bonusesData.GetBonusCount(BonusType::Broom), 1);
    }
}

TEST_F(HelperWindowsTest, ABonusIsGivenAndShownAtOnce) {
    OpenYard();
    const int roosters = Roosters();
    CommandsExecuter::Execute<AddAndPickUpBonus>(BuildingType::PoultryYard);
    // Counted before the award screen shows. The same number after it proves that the screen does
    // not give the bonus again.
    EXPECT_EQ(Roosters(), roosters + 1);
    AwaitShown("BonusAwardScreenView/Ribbon");
    PlayThroughTown();
    EXPECT_EQ(Roosters(), roosters + 1);
    // Where the building has no such bonus to give, the command throws instead of quietly doing
    // nothing.
    EXPECT_THROW(CommandsExecuter::Execute<AddAndPickUpBonus>(BuildingType::Mill), NotFoundError);
}

} // namespace Tallow
