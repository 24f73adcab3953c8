/*
 * Plays the way from the start of the game through the welcome screen into the town, against a
 * sandbox server. The tests boot the game, answer its dialogs and press the play button, or lead
 * past it by a scene command, and then check which scenes, windows, requests and analytics lines
 * are left. Faults are set before the step they are to hit, and Heal clears the sandbox between
 * cases. Kill followed by Boot stands for a game that is cut off, so the next run has only what
 * was stored by then.
 */
#include "app/welcome/PlayButton.h"
#include "data/economy/ScriptedStore.h"
#include "platform/interface/EventSystem.h"
#include "platform/system/NativeDialog.h"
#include "tests/app/analytics/AnalyticsLines.h"
#include "tests/app/server/ServerTest.h"
#include "tests/driver/Travel.h"
#include "town/account/OblivionService.h"
#include "ui/loading/LoadSceneCommands.h"
#include "ui/tooltips/TooltipController.h"

namespace Tallow {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;

struct WelcomeTest : ServerTest {
    static constexpr const char* PlayPath = "WelcomeMenu/Play";

    /// Until the town is there; tells how many seconds of film came before it.
    double WatchUntilTheTown() {
        int frames = 0;
        // The condition is also the counter: it adds one for each look that finds the clip, and 60
        // looks make a second. 660 of them come out as 11.
        Await("the town", [&] {
            frames += Scenes::FindNamed("startClip") != nullptr;
            return Scenes::Active().Name() == "Map";
        });
        return frames / 60.0;
    }
    void ExpectNoWayOn() {
        // Two seconds pass first, so that a button which appears late is caught as well.
        PlayFor(2);
        EXPECT_FALSE(Sees(PlayPath));
    }
};

} // namespace

TEST_F(WelcomeTest, ANewPlayerIsAskedOnceAndSeesTheFilmOnce) {
    Boot();
    Answer("Terms of use");
    PlayFor(3);
    // Reading the terms opens their page but does not count as consent: the question stays, and no
    // request or product event may go out until it is accepted.
    EXPECT_THAT(OpenedAddresses(), ElementsAre(EndsWith("/pages/terms.html")));
    EXPECT_EQ(Sandbox().CountOf(""), 0);
    EXPECT_THAT(AnalyticsLines("product"), IsEmpty());

    Answer("Accept");
    AwaitWelcome();
    EXPECT_GT(UserId(), 0);
    for (const char* event : {"Start Loading", "Finish Loading", "App Open"})
        EXPECT_THAT(AnalyticsLines("product"), Contains(HasSubstr(event)));
    Tap(PlayPath);
    // The listener is called once more, past the button itself, to stand for a second press. One
    // scene at the end shows that the town was not opened twice.
    Find(PlayPath).Get<PlayButton>()->PlayButtonListener();
    EXPECT_NEAR(WatchUntilTheTown(), 11, 1);
    PlayFor(1);
    EXPECT_EQ(Scenes::All().size(), 1u);
    Kill();

    Boot();
    EXPECT_FALSE(NativeDialog::Current());
    Tap(PlayPath);
    // The second run neither asks nor shows the film, although the first was killed. Both answers
    // must therefore have been stored by then.
    EXPECT_EQ(WatchUntilTheTown(), 0);
    EXPECT_THAT(AnalyticsLines("attribution"), Contains(HasSubstr("NewDevice")).Times(1));
}

TEST_F(WelcomeTest, TheWaitingTownIsOutOfReach) {
    PreparePlayer(5);
    Open();
    ASSERT_TRUE(Scenes::Find("Map"));
    const glm::vec2 screen(Device.Screen.Size);
    // Points 40 pixels apart, starting at 20, cover the screen. The topmost hit at each has to
    // belong to the welcome scene, though the town is already loaded; a point with no hit at all
    // fails too.
    for (float x = 20; x < screen.x; x += 40)
        for (float y = 20; y < screen.y; y += 40)
            ASSERT_EQ(EventSystem::Raycast({x, y}).at(0).Object->GetScene()->Name(), "Welcome");

    Tap("SaveProgress");
    EXPECT_EQ(AwaitWindow<SaveProgressWindowModel>().GetScene()->Name(), "Welcome");
    EXPECT_TRUE(Sees("ScreenSpaceUIWelcome/FadeScreen"));
}

TEST_F(WelcomeTest, PlayIsReachedWhateverGoesWrong) {
    PreparePlayer(1);
    AllowServerErrors();
    // With a level pack published there is something to download, which the mishaps with packs
    // need.
    PublishLevel("00000_00006", 1, 77);
    const std::pair<const char*, std::function<void()>> mishaps[] = {
        {"a silent server", [&] { Sandbox().Hold("", 60, TestSandbox::Always); }},
        {"a corrupt pack", [&] { Sandbox().Break(".zip", Fault::Damage); }},
        {"the download", [&] { BreakStep("Downloading packs"); }},
        {"the authorization", [&] { BreakStep("Authorization"); }},
        {"a sign-in", [&] { BreakStep("Second sign-in"); }},
        {"its opening", [&] { BreakStep("The title's opening"); }},
        {"offline", [&] { Device.StartsOffline = true; }}};
    for (const auto& [what, cause] : mishaps) {
        Quit();
        // The last mishap is cleared before the next is set, and that happens before the game
        // opens, so each start meets its own.
        Sandbox().Heal();
        cause();
        Open();
        EXPECT_TRUE(Sees(PlayPath)) << what;
        // The button alone is not enough: the level goals must be there as well, or the player
        // could press it with nothing to play.
        EXPECT_FALSE(The<ILevelProvider>().GoalsData.empty()) << what;
    }
}

TEST_F(WelcomeTest, ATownThatCantBeLoadedIsToldAndTriedAgain) {
    PreparePlayer(1);
    BreakStep("Preloading the town");
    Boot();
    // The step fails on the first try only; the second has to lead into the town.
    Answer("Try again");
    BootIntoTown();
}

TEST_F(WelcomeTest, AFilmThatFailsIsSkipped) {
    // No player is prepared, so this is a new one, for whom the film is due.
    BreakStep("The film");
    BootIntoTown();
}

TEST_F(WelcomeTest, TheTownStartsWithoutItsStore) {
    PreparePlayer(1);
    Open();
    // The store now needs four seconds to start, longer than the game waits for it, hence the
    // timeout among the expected complaints.
    Store().Script.StartMilliseconds = 4000;
    Complaints.Expect("PaymentService initialization timeout");
    Complaints.Expect("Already initialized");
    BootIntoTown();
    // As long as the store's own start, so that its late answer still falls within the test.
    PlayFor(4);
}

TEST_F(WelcomeTest, AFailedChangeComesBackHereAndHePlaysOn) {
    Open();
    BreakStep("Showing Map");
    // The handle turns empty when this button is destroyed. The path alone could not tell the old
    // screen from the new one, as both have a button there.
    const Handle<SceneObject> first = &Find(PlayPath);
    Tap(PlayPath);
    Await("a new welcome screen", [&] { return !first; });
    AwaitWelcome();
    Tap("SaveProgress");
    AwaitWindow<SaveProgressWindowModel>();
    CloseWindow();
    Tap(PlayPath);
    // The film had its turn at the first press, so the second goes straight to the town.
    EXPECT_EQ(WatchUntilTheTown(), 0);
    EXPECT_THAT(AnalyticsLines("product"), Contains(HasSubstr("Finish Loading")).Times(1));
}

TEST_F(WelcomeTest, ACommandLeadsPastTheTownThatWaits) {
    PreparePlayer(5);
    const std::pair<SceneType, std::function<void()>> ways[] = {
        {SceneType::Map, [] { Travel::ToTown(); }},
        {SceneType::Map,
         [] {
             const auto initer = The<ISceneIniters>().MapAfterEntrypoint();
             AppScope().Run(LoadMapSceneCommand().ExecuteAsync(initer));
         }},
        {SceneType::Welcome, [] { AppScope().Run(LoadWelcomeSceneCommand().ExecuteAsync(nullptr)); }},
        {SceneType::Match3, [] { Travel::ToLevel(5); }},
    };
    for (const auto& [target, go] : ways) {
        Open();
        const Handle<Scene> title = Scenes::Find("Welcome");
        go();
        // The old title has to go before the target is awaited: when the target is the welcome
        // screen itself, a scene of that type is already there.
        Await("the title to be left", [&] { return !title; });
        AwaitScene(target);
        // The ways that end elsewhere are led on to the town, so that the check for a single scene
        // holds for all four.
        if (target == SceneType::Welcome) BootIntoTown();
        if (target == SceneType::Match3) Travel::ToTown();
        PlayThroughTown();
        EXPECT_EQ(Scenes::All().size(), 1u);
    }
}

TEST_F(WelcomeTest, RoundsThroughTheWelcomeScreenLeaveNothingBehind) {
    PreparePlayer(5);
    BootIntoTown();
    const UserDataContainer* player = &Player();
    std::vector<size_t> survivors;
    for (int round = 0; round < 5; ++round) {
        // A weak pointer watches the service without keeping it alive. It must have expired after
        // the round, which shows that the old town's services were released.
        const std::weak_ptr<void> townService =
            DIContainerShell::Container().Resolve<TooltipController>().Any().Object;
        AppScope().Run(LoadWelcomeSceneCommand().ExecuteAsync(nullptr));
        AwaitScene(SceneType::Welcome);
        BootIntoTown();
        EXPECT_TRUE(townService.expired());
        survivors.push_back(Scenes::Surviving().Roots().size());
    }
    // The first round sets the measure, so objects made once may stay, but none may be added with
    // each further round.
    EXPECT_THAT(survivors, testing::Each(survivors.front()));
    EXPECT_EQ(&Player(), player);
}

TEST_F(WelcomeTest, ABanAndADemandedUpdateEndAtTheirWindows) {
    PreparePlayer(1);
    AllowServerErrors();
    Sandbox().Refuse("", ServerErrorCodes::ForceUpdateApplication, TestSandbox::Always);
    Boot();
    AwaitWindow<UpdateAppWindowModel>();
    // The demanded update offers no way to close it, and a tap in the corner or a visit to the
    // store leaves the window where it is.
    EXPECT_FALSE(Sees("Frame/Close"));
    TapAt({20, 20});
    Tap("Update");
    EXPECT_THAT(OpenedAddresses(), ElementsAre(EndsWith("/pages/store.html")));
    ExpectNoWayOn();
    EXPECT_THAT(OpenWindows(), ElementsAre("UpdateAppWindowModel"));

    // The refusal was set to go on, so it is lifted before the ban takes its place.
    Sandbox().Heal();
    Sandbox().Ban();
    Open();
    AwaitWindow<UserBannedWindowModel>();
    // This window can be closed, yet the play button must still not appear.
    CloseWindow();
    ExpectNoWayOn();
}

TEST_F(WelcomeTest, AnOptionalUpdateCanWait) {
    PreparePlayer(1);
    Sandbox().TellLastVersion("99.0.0");
    Open();
    AwaitWindow<UpdateAppWindowModel>();
    CloseWindow();
    BootIntoTown();
}

TEST_F(WelcomeTest, ADeletedAccountStaysDeleted) {
    Open();
    const int user = UserId();
    Sandbox().Break("Oblivion", Fault::Decline);
    Finish(The<OblivionService>().Oblivion());
    EXPECT_THAT(OpenWindows(), IsEmpty());
    // The first request is declined, so the account must still be there. A deleted one reads as
    // -1, as the last check shows.
    EXPECT_GE(GoldInCloud(user), 0);

    Finish(The<OblivionService>().Oblivion());
    AwaitWindow<ReinstallAppWindowModel>();
    EXPECT_EQ(The<DataVersionController>().GetVersionFromPlatform(), 0);
    // The count is taken before gold is saved and the game booted again. It must not have risen
    // afterwards, so a deleted account sends nothing more, not even at the next start.
    const int requests = Sandbox().CountOf("");
    SaveGold(5);
    Kill();
    Boot();
    AwaitWindow<ReinstallAppWindowModel>();
    ExpectNoWayOn();
    EXPECT_EQ(Sandbox().CountOf(""), requests);
    EXPECT_EQ(GoldInCloud(user), -1);
}

TEST_F(WelcomeTest, NewPacksAreAnnouncedOnceCountedAndReadInTheSameRun) {
    PreparePlayer(1);
    Sandbox().Publish("config/common", "daysData.json", R"({"data": [{"Level": 6}, {"Level": 44}]})");
    PublishLevel("00007_00044", 40, 77);
    // Each pack is held for a second, long enough for its count to be read on the screen.
    Sandbox().Hold(".zip", 1, TestSandbox::Always);
    Boot();
    Await("the prompt", [] { return NativeDialog::Current() != nullptr; });
    PlayFor(1);
    EXPECT_EQ(Sandbox().CountOf(".zip"), 0);
    Answer("OK");
    Await("the second pack", [&] { return Reads("(2/2)"); });
    // Killed during the second pack. The next run counts from (1/2) again, but this time no prompt
    // has to be answered.
    Kill();

    Complaints.Allow("daysData.json"); // of the pack that was left half applied
    Boot();
    for (const char* count : {"(1/2)", "(2/2)"}) Await(count, [&] { return Reads(count); });
    AwaitWelcome();
    const auto level = The<ILevelProvider>().GetLevelData({40});
    // The level's bytes must equal the published ones without another start, so the new pack is in
    // use in the run that fetched it.
    EXPECT_EQ(Files::Read(Sandbox().Folder() / "packs/levels/00007_00044/level_00040.bytes"),
              std::string(level.begin(), level.end()));
}

TEST_F(WelcomeTest, AFailedSignInLeavesTheButtonsAndAGoodOneBinds) {
    PreparePlayer(1);
    Open();
    AllowServerErrors();
    Sandbox().Break("bind", Fault::Error);
    Tap("Hedgerow/Offer");
    Answer("Robin");
    AwaitWindow<NoConnectionWindowModel>();
    // The sign-in itself went through and only the binding failed. The player must then be logged
    // out again with no platform recorded, so that the offer can be taken once more.
    EXPECT_FALSE(The<FbDecorator>().IsLoggedIn());
    EXPECT_EQ(Player().generalData.WasBindPlatform(), SignInPlatform::None);
    CloseWindow();

    Tap("SaveProgress");
    Tap("Frame/Hedgerow");
    Answer("Robin");
    Await("the binding", [] { return Player().generalData.WasBindPlatform() == SignInPlatform::Fb; });
    EXPECT_EQ(Finish(The<GetPlatformListApi>().Execute()).list.size(), 1u);
    // Once bound, the platform disappears from the welcome screen and, below, from the window as
    // well.
    EXPECT_FALSE(Sees("Hedgerow/Offer"));
    EXPECT_FALSE(Sees("Hedgerow/Gift"));

    Tap("SaveProgress");
    AwaitWindow<SaveProgressWindowModel>();
    EXPECT_FALSE(Sees("Frame/Hedgerow"));
    Tap("Frame/Latchkey");
    Answer("Sign in");
    // With both platforms bound there is nothing left to save progress with, so the button goes;
    // logging out of one brings it back.
    AwaitGone("SaveProgress");
    The<AppleDecorator>().Logout();
    AwaitShown("SaveProgress");

    Sandbox().Unplug();
    PlayFor(1.5);
    Tap("Latchkey/Offer");
    AwaitWindow<NoConnectionWindowModel>();
}

TEST_F(WelcomeTest, WhatWasPlayedOnTheDevelopersWayIsKept) {
    Start(1);
    SetGold(4321);
    // Saved by hand, so that the run through the welcome screen finds the gold on the device.
    Player().SaveData(UserDataContainer::OnlyChanged);
    Open();
    EXPECT_EQ(Gold(), 4321);
}

} // namespace Tallow
