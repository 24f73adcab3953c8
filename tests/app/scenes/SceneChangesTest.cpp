/*
 * Drives the game between the town and level 9 and checks what a journey shows, announces and
 * leaves behind. The tests subscribe to scene and bus events, note them in local lists while the
 * driver travels, and compare the whole sequence afterwards, so both a missing step and an extra
 * one fail. Broken journeys are staged by exchanging a scene's asset before the travel that loads
 * it. The last tests measure what stays resident, first as atlas pages and then as bytes.
 */
#include "data/progress/Match3LastLevelInfo.h"
#include "data/story/LevelEventData.h"
#include "framework/core/ServerTime.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/graphics/textures/AtlasPage.h"
#include "platform/system/NativeDialog.h"
#include "tests/BytesInUse.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/Travel.h"
#include "ui/loading/LoadingScreenFactory.h"

namespace Tallow {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// This is well-formed JSON, so reading it succeeds and the failure comes from building the unknown
// component.
constexpr const char* FaultyScene = R"({ "children": { "Board": { "NoSuchComponent": {} } } })";

struct SceneChangesTest : PlayTest {
    void GoToLevel() {
        Travel::ToLevel(9);
        AwaitBoard();
    }
    void GoToTown() {
        Travel::ToTown();
        AwaitTown();
    }
    static std::vector<std::string> ResidentPages() {
        std::vector<std::string> names;
        for (const AtlasPage* page : AtlasPage::Resident()) names.push_back(page->File().filename());
        return names;
    }
};

TEST_F(SceneChangesTest, NoSceneEndsOrBeginsInSight) {
    OpenTown(9);
    std::vector<std::string> story;
    // A scene counts as hidden only under a loading screen whose alpha is exactly 1. At 0.98, or
    // with no screen at all, the entry ends in " in sight" and no longer matches the expected
    // list.
    auto tell = [&](const std::string& what) {
        const auto* screen = Scenes::FindComponent<BaseLoadingScreenView>();
        const bool isHidden = screen && screen->Object().Get<CanvasGroup>()->Alpha() == 1;
        story.push_back(what + (isHidden ? "" : " in sight"));
    };
    // The subscriptions refer to story and tell, so they are declared after them and are destroyed
    // first.
    const Subscription ends = Scenes::Unloaded.Subscribe([&](Scene& scene) { tell("-" + scene.Name()); });
    const Subscription beginnings = Scenes::Loaded.Subscribe([&](Scene& scene, LoadMode) {
        // A scene without roots has nothing to show, so its beginning is not told. That is why the
        // expected list has "-Loading" but no "+Loading".
        if (!scene.Roots().empty()) tell("+" + scene.Name());
    });
    GoToLevel();
    GoToTown();
    EXPECT_THAT(story, ElementsAre("-Map", "+Match3", "-Loading", "-Match3", "+Map", "-Loading"));
    EXPECT_EQ(The<Match3LastLevelInfo>().Level(), 9);
}

TEST_F(SceneChangesTest, ASecondCommandIsDroppedUnlessTheFirstHasArrived) {
    Start(9);
    std::vector<std::string> loads;
    const Subscription ear =
        Scenes::Loaded.Subscribe([&](Scene& scene, LoadMode) { loads.push_back(scene.Name()); });
    std::vector<bool> screens;
    const auto eye = EventsBus::Listen<LoadingScreenEvent>(
        [&](const LoadingScreenEvent& e) { screens.push_back(e.Show); });
    Travel::ToTown();
    PlayFor(0.3);
    // The first command is still on its way after 0.3 seconds, so this one must vanish. Otherwise
    // a second "Loading" and "Map" would stand in loads.
    Travel::ToTown();
    // The town is the active scene now, even while the banner may still cover it. From here on a
    // new command counts, and the level's pair of loads follows.
    Await("the town behind the banner", [] { return Scenes::Active().Name() == "Map"; });
    PlayFor(0.3);
    GoToLevel();
    EXPECT_THAT(loads, ElementsAre("Loading", "Map", "Loading", "Match3"));
    EXPECT_THAT(screens, ElementsAre(true, false, true, false));
}

TEST_F(SceneChangesTest, ALevelThatCannotBeBuiltLeadsToTheWelcomeScene) {
    Complaints.Expect("exception while loading scene. _sceneType: Match3");
    UseAsset("scenes/Match3.json", FaultyScene);
    PreparePlayer(9);
    BootIntoTown();
    Travel::ToLevel(9);
    AwaitScene(SceneType::Welcome);
    // A failed load has to take its loading scene away too, or it would stay beside the welcome
    // scene.
    EXPECT_EQ(Scenes::Find("Loading"), nullptr);
    AwaitWelcome();
    // The way from the welcome scene to the town shows that travel still works after the failure.
    Tap("WelcomeMenu/Play");
    AwaitScene(SceneType::Map);
}

TEST_F(SceneChangesTest, WithoutAWelcomeSceneThePlayerIsTold) {
    // Two failures are due in one journey: the level, and then the welcome scene that is loaded in
    // its place.
    for (const char* scene : {"Match3", "Welcome"})
        Complaints.Expect(Format("exception while loading scene. _sceneType: {0}", scene));
    OpenTown(9);
    UseAsset("scenes/Match3.json", FaultyScene);
    UseAsset("scenes/Welcome.json", FaultyScene);
    Travel::ToLevel(9);
    Await("the dialog", [] { return NativeDialog::Current() != nullptr; });
    EXPECT_EQ(NativeDialog::Current()->Title(), "We lost the way");
}

TEST_F(SceneChangesTest, OnlyALossWithoutLivesAsksForMore) {
    for (const auto [lives, isWon, isAsked] :
         {std::tuple(0, false, true), {0, true, false}, {1, false, false}}) {
        PreparePlayer(9, [count = lives](UserDataContainer& player) {
            player.playerData.SetProperty(GamePropertyNames::LivesCount, count);
            // The date has to agree with the count. With 0 lives it lies 5 * 1800 - 60 = 8940
            // seconds ahead, with 1 life 7140.
            player.playerData.SetProperty(GamePropertyNames::FullRecoveryTime,
                                          ServerTime::ToUnixTimeSeconds() + (5 - count) * 1800 - 60);
        });
        OpenTown(9);
        bool wasAsked = false;
        const auto ear = EventsBus::Listen<InsertIntoQueueEvent>([&](const InsertIntoQueueEvent& e) {
            // The flag is only ever raised, so another event that enters the queue later cannot
            // wipe out the answer.
            wasAsked |= e.EventData.Type == LevelEventType::AddLivesAfterGame;
        });
        // The result is handed over instead of played, so a win and a loss differ in nothing but
        // isWon.
        const auto initer = The<ISceneIniters>().MapAfterGame(9, isWon);
        LoadMapSceneWithBannerCommand().ExecuteAsyncWithData(BuildingType::None, initer);
        // Two of the three cases expect that nothing comes, and there is no event to await for
        // that, hence a fixed time.
        PlayFor(3);
        EXPECT_EQ(wasAsked, isAsked) << lives << " lives, won: " << isWon;
    }
}

TEST_F(SceneChangesTest, EveryBannerHasItsPictureAndCaptionAndWaitsForItsLevel) {
    OpenTown(9);
    const auto& banners = The<LoaderWithBannerModelData>();
    std::set<std::string> seen;
    for (const auto& item : banners.Items)
        for (const BannerItem& image : item.Images) {
            // The second member of insert's result is false for a key that is already in the set.
            EXPECT_TRUE(seen.insert(image.assetReference.Key).second)
                << image.assetReference.Key << " comes twice";
            EXPECT_TRUE(FindSprite(image.assetReference.Key));
            // A caption that equals its key counts as missing.
            EXPECT_NE(LocalizationExtensions::Localize(image.assetReference.Key), image.assetReference.Key);
        }
    // The picture is drawn by chance, so 60 draws are gathered. If three pictures were equally
    // likely, a given one would be missed with a chance of (2/3)^60, less than one in ten billion.
    // The set also sorts the keys, which lets ElementsAre name them in order.
    auto drawnAt = [&](int level) {
        std::set<std::string> keys;
        for (int i = 0; i < 60; ++i)
            keys.insert(banners.GetImageFromSetting(BuildingType::Gardenbed, level)->Key);
        return keys;
    };
    EXPECT_THAT(drawnAt(1), ElementsAre("postcard_gardenbed_1", "postcard_gardenbed_3"));
    EXPECT_THAT(drawnAt(2),
                ElementsAre("postcard_gardenbed_1", "postcard_gardenbed_2", "postcard_gardenbed_3"));
}

TEST_F(SceneChangesTest, ALevelHoldsNoneOfTheTownsPages) {
    Device.CanDraw = true;
    OpenTown(9);
    Look();
    EXPECT_THAT(ResidentPages(), Contains(HasSubstr("town_land")));
    GoToLevel();
    Look();
    // This is wider than the check before: any page with "town_" in its name fails, not just the
    // land.
    EXPECT_THAT(ResidentPages(), Not(Contains(HasSubstr("town_"))));
    GoToTown();
    Look();
    EXPECT_THAT(ResidentPages(), Contains(HasSubstr("town_land")));
    EXPECT_THAT(ResidentPages(), Not(Contains(HasSubstr("chips"))));
}

TEST_F(SceneChangesTest, MemoryStaysFlatFromRoundToRound) {
    OpenTown(9);
    auto afterRounds = [&](int rounds) {
        while (rounds-- > 0) GoToLevel(), GoToTown();
        return double(BytesInUse());
    };
    // The variable has to hold a whole number above 0, because it is the divisor below and atoi
    // turns other text into 0.
    const char* wish = std::getenv("TALLOWMERE_ROUNDS");
    const int rounds = wish ? std::atoi(wish) : 5;
    // Three rounds go first, so that what is loaded once and then kept is not taken for growth.
    // After that, 5 rounds which add 200'000 bytes make 40'000 a round and pass.
    const double settled = afterRounds(3);
    EXPECT_LT((afterRounds(rounds) - settled) / rounds, 50'000); // the driver keeps the log and the events
}

} // namespace
} // namespace Tallow
