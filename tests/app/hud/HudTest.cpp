/*
 * Plays with what lies over the map: panels, wallet, play button, counters, inbox and progress
 * bar. Requests to hide the HUD come from events and from open windows, and the HUD returns when
 * none is left; the wallet can stay above a window that asks for it. Some tests send those events
 * by hand, others tap and open windows, and both judge by what can be seen once the movements have
 * ended. The counters are tested on exact texts, so the amounts of gold and the time played before
 * a check belong together.
 */
#include "data/story/LevelEventExecutingEvent.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/core/DebugBuild.h"
#include "framework/events/EventsBus.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Waits.h"
#include "server/sync/LivesProvider.h"
#include "tests/app/PlayTest.h"
#include "town/hud/OpenM3Button.h"
#include "town/map/MapController.h"
#include "town/map/camera/CameraMovementController.h"
#include "ui/Match3CharacterEvents.h"
#include "ui/awards/AwardEvents.h"
#include "ui/controls/ProgressBar.h"
#include "ui/hud/CollectCoinsCommand.h"
#include "ui/hud/HUDControllers.h"
#include "ui/hud/PlayerResourcesUI.h"
#include "ui/windows/CloseWindowCommand.h"

namespace Tallow {

namespace {

struct HudTest : PlayTest {
    /// Whether the player sees the play button once everything has come to rest.
    bool IsHudThere() {
        PlayFor(0.7);
        return Sees("PlayM3Button/Body");
    }
    static void OpenAWindow() { The<IOpenWindowCommand>().Execute<SoonWindowModel>(); }
};

// The first request to show has nothing to take back and must be ignored. Had it been saved up,
// the balance would go -1, 0, 1, 0 and the HUD would return during the award. Counted properly it
// goes 0, 1, 2, 1, and only the award's end brings it to 0.
TEST_F(HudTest, ItIsShownWhenTheLastRequestToHideIsTakenBack) {
    OpenTown(3);
    EXPECT_TRUE(IsHudThere());
    EventsBus::Publish(ShowHudEvent{true}); // nobody can save up such requests
    EventsBus::Publish(ShowHudEvent{false});
    EventsBus::Publish(LevelEventExecutingEvent{}); // only the first of a visit counts
    EventsBus::Publish(AwardGivingEvent{});
    EventsBus::Publish(ShowHudEvent{true});
    EXPECT_FALSE(IsHudThere());
    EventsBus::Publish(AwardGivenEvent{});
    EXPECT_TRUE(IsHudThere());

    // Neither a close without a window nor one told to keep too many may leave a request behind.
    The<ICloseWindowCommand>().Execute(); // of nothing
    OpenAWindow();
    EXPECT_FALSE(IsHudThere());
    The<ICloseWindowCommand>().Execute(true, 2); // keeps more than there are
    EXPECT_TRUE(IsHudThere());
}

TEST_F(HudTest, WhatTurnsRoundOnItsWayGoesOnFromWhereItIs) {
    OpenTown(3);
    ASSERT_TRUE(IsHudThere());
    const HUDView& hud = The<HUDView>();
    float panels = 1, wallet = 1;
    const auto play = [&](int frames) {
        for (; frames > 0; --frames) {
            PlayFrame();
            // exchange returns the share of the frame before and stores the present one, so each
            // frame is compared with its predecessor. A jump from 0.4 to 1 would be 0.6 and fail.
            EXPECT_NEAR(hud.PanelsShare(), std::exchange(panels, hud.PanelsShare()), 0.3);
            EXPECT_NEAR(hud.WalletShare(), std::exchange(wallet, hud.WalletShare()), 0.3);
        }
    };
    // The number of frames between two opposite requests: none at all, barely begun, under way and
    // further on.
    for (const int frames : {0, 1, 4, 12})
        for (const bool needsWallet : {false, true}) {
            SCOPED_TRACE(Format("{0} frames, {1}", frames, needsWallet));
            EventsBus::Publish(ShowHudEvent{false, needsWallet});
            play(30);
            if (needsWallet) EventsBus::Publish(ShowWalletEvent{false}); // as its window does when it closes
            EventsBus::Publish(ShowHudEvent{true});
            play(frames);
            EventsBus::Publish(ShowHudEvent{false, needsWallet});
            play(frames);
            EventsBus::Publish(ShowHudEvent{true});
            // Long enough to come to rest, so that both shares must be exactly 1 before the next
            // round starts from there.
            play(30);
            EXPECT_EQ(panels, 1);
            EXPECT_EQ(wallet, 1);
        }
}

TEST_F(HudTest, InTheKitchenHazelComesAndGoesWithIt) {
    OpenTown(3);
    auto& root = *DIContainerShell::GetMainController<MapController>();
    // The usual controller has to go first, or both would answer the same events.
    root.RemoveController<HUDController>(true);
    root.AddController(CreateControllerCommand().Create<EventsHUDController>());
    std::vector<bool> hazel;
    const auto ear = EventsBus::Listen<ShowMatch3CharacterEvent>(
        [&](const ShowMatch3CharacterEvent& event) { hazel.push_back(event.Value); });

    OpenAWindow();
    The<IOpenWindowCommand>().Execute<LocalizationWindowModel>();
    EXPECT_FALSE(IsHudThere());
    The<ICloseWindowCommand>().Execute(true);
    EXPECT_TRUE(IsHudThere());
    // Each of the two windows sends her away, but closing both at once calls her back a single
    // time.
    EXPECT_THAT(hazel, testing::ElementsAre(false, false, true));
}

TEST_F(HudTest, TheWalletStaysAboveAWindowThatAsksForIt) {
    OpenTown(3);
    OpenAWindow();
    EXPECT_FALSE(IsHudThere());
    EXPECT_FALSE(Sees("GoldPanel/Icon"));
    EventsBus::Publish(ShowWalletEvent{true});
    EXPECT_FALSE(IsHudThere());
    Tap("GoldPanel/Plus"); // not the window's catcher
    AwaitWindow<BankWindowModel>();
    Tap("GoldPanel/Plus");
    // The second tap finds the bank already open and must not open, or count, another.
    EXPECT_EQ(Player().analyticsData.BankShowCounter(), 1);
    CloseWindow();
    AwaitWindow<SoonWindowModel>();

    CloseWindow();
    EXPECT_TRUE(IsHudThere());
    EventsBus::Publish(ShowWalletEvent{false}); // too late to take it out of the HUD
    EXPECT_TRUE(IsHudThere());
    EXPECT_TRUE(Sees("GoldPanel/Icon"));
    // Once the wallet is part of the HUD again, it must have given up the raised order it had
    // above the window.
    EXPECT_LT(Find("GoldPanel").Get<Canvas>()->SortingOrder(), 12); // the next window covers it again
}

// The stack is bank, window, bank. Closing the upper bank must not give the HUD back while the
// lower one still wants it hidden.
TEST_F(HudTest, TwoBanksInTheStackGiveItBack) {
    OpenTown(3);
    const auto openBank = [this] {
        The<IMonetizationService>().ShowBankWindow(The<IOpenWindowCommand>(), "manual");
        AwaitWindow<BankWindowModel>();
    };
    openBank();
    OpenAWindow();
    AwaitWindow<SoonWindowModel>();
    openBank();
    for (int open = 3; open > 0; --open) {
        EXPECT_FALSE(IsHudThere());
        CloseWindow();
    }
    EXPECT_TRUE(IsHudThere());
}

TEST_F(HudTest, ThePlayButtonShowsTheLevelAndOpensItsWindowOnceNobodyHoldsItBack) {
    OpenTown(18);
    ASSERT_TRUE(IsHudThere());
    EXPECT_EQ(TextOf("PlayM3Button/Number"), "18");
    EXPECT_EQ(Find("PlayM3Button/Body").Get<Image>()->Sprite()->name, "play_button_map_bg_2");

    OpenM3Button& button = The<OpenM3Button>();
    int steps = 0, pointed = 0;
    // The first delay adds another while it is running. The window has to wait for that one too,
    // which steps proves once it is open.
    button.AddNextClickDelay([&]() -> Task<> {
        button.AddNextClickDelay([&]() -> Task<> {
            ++steps;
            co_return;
        });
        co_await Seconds(1.5);
    });
    The<PointersController>().Point(OpenM3Button::PointerTarget, [&] { ++pointed; });
    // Locks are counted and the unlock without a lock is ignored: 0, 1, 2, 1. One is left, so the
    // tap does nothing and the pointer stays until the unlock further down.
    for (bool isLocked : {false, true, true, false}) button.SetClickLocked(isLocked);
    Tap("PlayM3Button/Body");
    PlayFor(2);
    EXPECT_EQ(steps, 0);
    EXPECT_TRUE(Sees("ArrowPointerView/Arrow"));

    button.SetClickLocked(false);
    Tap("PlayM3Button/Body");
    // Without a guard this press would run the delays or the pointer's callback again. Both
    // counters must end at 1.
    Tap("PlayM3Button/Body"); // while the first press waits
    AwaitWindow<StartLevelWindowModel>();
    EXPECT_TRUE(Reads("Hard level 18"));
    EXPECT_EQ(steps, 1);
    EXPECT_EQ(pointed, 1);
}

TEST_F(HudTest, BeyondTheLastLevelThePlayButtonPromisesMore) {
    OpenTown(3);
    // The player is at level 3. If that is the last level it can still be played; if the last is
    // 2, there is none left for him.
    for (const auto& [last, window] :
         {std::pair(3, "StartLevelWindowModel"), std::pair(2, "SoonWindowModel")}) {
        ServerConfigData config;
        config.general = General{.lastLevel = last};
        The<ServerConfigProvider>().SetConfig({"1", config});
        Tap("PlayM3Button/Body");
        AwaitWindow(window);
        CloseWindow();
    }
}

TEST_F(HudTest, CoinsFlyToTheCounterAndCountItUp) {
    OpenTown(3);
    PlayFor(0.5);
    // The profile holds 3500 at once, but the counter is set back by 3000 and shows 500 until the
    // coins bring the rest.
    The<PlayerProfile>().SetGold(500);
    The<PlayerProfile>().AddGold(3000);
    PlayerResourcesUI& counters = The<PlayerResourcesUI>();
    counters.SubstractGoldValue(3000);
    EXPECT_EQ(TextOf("GoldPanel/Label"), "500");
    std::vector<std::string> shown;
    auto flight = The<ICollectCoinsCommand>().Execute<BoughtResourceCollector, CubicCoinsToIterations>(
        3000, glm::vec3(0), counters.GoldIconTransform(), [&](float share) {
            counters.GoldPanel().SetValue(500 + int(std::round(3000 * share)));
            shown.push_back(TextOf("GoldPanel/Label"));
        });
    PlayFor(0.3);
    // The task is over before the first coin has landed, so its end does not mean that the counter
    // is up to date.
    EXPECT_TRUE(flight.IsDone());
    EXPECT_THAT(shown, testing::IsEmpty());
    PlayFor(0.75); // they arrive before their time is up
    // 3000 gold makes three coins, each adding a third: 500 + 1000, + 2000, + 3000.
    EXPECT_THAT(shown, testing::ElementsAre("1 500", "2 500", "3 500"));
    EXPECT_EQ(Scenes::FindNamed("BoughtCollectingCoin"), nullptr);

    // Pairs such as 2799 and 2800 lie on either side of a step in the number of coins. Zero and
    // negative amounts still give the smallest number, 2.
    for (auto [amount, items] : {std::pair{-500, 2}, {0, 2}, {2799, 2}, {2800, 3}, {107299, 9}, {107300, 10}})
        EXPECT_EQ(CubicCoinsToIterations::Translate(amount), items) << amount;
}

TEST_F(HudTest, ALifeComesBackAndUnlimitedLivesEnd) {
    OpenTown(3);
    PlayFor(0.5);
    EXPECT_EQ(TextOf("LivesPanel/Label"), "Full");
    The<PlayerProfile>().SpendLive();
    PlayFor(2);
    EXPECT_EQ(TextOf("LivesPanel/Count"), "4");
    // A life takes 30 minutes, and after 2 seconds the clock must be within the last ten of 29
    // minutes.
    EXPECT_THAT(TextOf("LivesPanel/Label"), testing::StartsWith("29:5"));
    Pass(std::chrono::minutes(30));
    PlayFor(2);
    EXPECT_EQ(TextOf("LivesPanel/Count"), "5");

    // 90 seconds from now on the server's clock: shown as one minute and something, and over once
    // 2 minutes have passed.
    Player().playerData.SetProperty(GamePropertyNames::InfinityLivesEnd,
                                    ServerTime::ToUnixTimeSeconds() + 90);
    PlayFrame();
    EXPECT_THAT(TextOf("LivesPanel/Label"), testing::StartsWith("01m"));
    EXPECT_FALSE(Sees("LivesPanel/Count"));
    Pass(std::chrono::minutes(2));
    PlayFrame();
    EXPECT_EQ(TextOf("LivesPanel/Label"), "Full");
    EXPECT_TRUE(Sees("LivesPanel/Count"));
}

// A request counts at any time. A life in the inbox counts only when there is room for it, so the
// same gift shows nothing with full lives and the button after one is spent.
TEST_F(HudTest, TheInboxIsThereForARequestOrForALifeThatCanBeTaken) {
    OpenTown(3);
    const auto showsInbox = [&](const LifeData& lives) {
        The<LivesProvider>().SetLivesData(lives, {});
        PlayFor(0.5);
        return Sees("InboxButton");
    };
    LifeData gift{.inbox = InboxResponseData()}, request{.requests = RequestResponseData()};
    // Gives each of the two lists a single blank entry, since only its presence matters.
    gift.inbox->list["1"] = request.requests->incoming["1"] = {};
    EXPECT_FALSE(showsInbox(gift));
    EXPECT_TRUE(showsInbox(request));
    The<PlayerProfile>().SpendLive();
    EXPECT_TRUE(showsInbox(gift));
    Tap("InboxButton");
    AwaitWindow<AddLifesWindowModel>();
}

TEST_F(HudTest, ItKeepsClearOfANotchAndOnlyDevelopersGetTheZoomSlider) {
    // Set before the town opens, so that the HUD is laid out for this screen from the start.
    Device.Screen = Screens::Notched;
    OpenTown(3);
    ASSERT_TRUE(IsHudThere());
    EXPECT_THAT(Sight::Flaws(), testing::IsEmpty());
    EXPECT_FALSE(Sees("Caret"));

    DebugBuild::Set(true);
    Instantiate("Map/UI/HUD/DebugPanels", &Find("SafeArea"));
    // The flag is needed only while the panels are created. It is global, so it is put back at
    // once and does not reach later steps or tests.
    DebugBuild::Set(false);
    PlayFrame();
    Drag("Caret", {600, 0});
    EXPECT_EQ(The<CameraMovementController>().Zoom(), 1000);
    Tap("DebugPanels/Night");
    AwaitShown("NightRenderer");
    Tap("DebugPanels/Night");
    AwaitGone("NightRenderer");
}

TEST_F(HudTest, ABarsTextFollowsItsFillerAndEndsOnItsValueHoweverLongTheFrames) {
    OpenTown(3);
    auto& bar = *Instantiate("ui/FillBar", &Find("WindowsRoot")).Get<ProgressBar>();
    // The filler is 384 wide when full, so this gives a share from 0 to 1.
    const auto filled = [&] { return Find("FillBar/Fill").Get<RectTransform>()->Size().x / 384; };
    // More than the maximum: the text shows the true value while the filler stops at full.
    bar.SetValue(7, 5);
    EXPECT_EQ(TextOf(bar), "7");
    EXPECT_FLOAT_EQ(filled(), 1);

    bool isDone = false;
    bar.SetAnimateValue(0.3f, 0.95f, [&] { isDone = true; });
    for (int frame = 0; frame < 5; ++frame) {
        FrameLoop::Step(0.3);
        // Frames of 0.3 seconds are coarse on purpose. stof reads the number and stops at the
        // percent sign, so text and filler can be compared on the same scale.
        EXPECT_NEAR(std::stof(TextOf(bar)), filled() * 100, 4);
    }
    EXPECT_EQ(TextOf(bar), "95%");
    EXPECT_TRUE(isDone);
}

} // namespace

} // namespace Tallow
