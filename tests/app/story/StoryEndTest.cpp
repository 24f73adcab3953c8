/*
 * Covers the player who has won board 100 and stands at level 101, where no board is left. Prepare
 * sets up that player, and Publish sets the last level that the server config names. The tests
 * check that each listed way to a level ends in the "soon" window, that events living on levels
 * are not offered, and that the home counts as finished. A last test enters the town as a guest at
 * several levels and expects no windows.
 */
#include "data/config/ServerConfigProvider.h"
#include "events/AnnouncementEventModelViewData.h"
#include "server/events/GroupEventsServerProviders.h"
#include "tests/app/workers/WorkersTest.h"
#include "tests/driver/Savings.h"
#include "tests/driver/TestSandbox.h"
#include "town/hud/SevenDayHandler.h"

namespace Tallow {

/// One who has won the last board.
struct StoryEndTest : WorkersTest {
    static constexpr int LastBoard = 100;

    /// As one who has seen Candle Night.
    void Prepare(int coupons = 2) {
        PreparePlayer(LastBoard + 1, [=](UserDataContainer& player) {
            player.playerData.SetPlayerName("Robin");
            player.playerData.SetProperty(GamePropertyNames::LastPlayerOpenedLevel, LastBoard + 1);
            Savings::FillBook(player, coupons);
        });
    }
    // Without a value an empty config is set, which stands for a game that has no server.
    static void Publish(std::optional<int> lastLevel) {
        ServerConfig config;
        if (lastLevel) config = {"1", ServerConfigData{.general = General{.lastLevel = *lastLevel}}};
        The<ServerConfigProvider>().SetConfig(config);
    }
};

TEST_F(StoryEndTest, EveryWayToALevelPromisesMoreInPlaceOfABoard) {
    Prepare();
    OpenTown();
    auto& windows = The<IOpenWindowCommand>();
    // Declared before the ways, since one of them fills it by reference, and kept beyond the loop
    // so that its end can be awaited.
    Task<> reminder;
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"play button", [&] { Tap("PlayM3Button/Body"); }},
        {"coupon book",
         [&] {
             windows.Execute<CumulativeOfferIntroWindowModel>();
             AwaitWindow<CumulativeOfferIntroWindowModel>();
             Tap("Intro/Go");
         }},
        {"announcement",
         [&] {
             windows.Execute<AnnouncementEventWindowModel>({AnnouncedEventType::Booster, 28, false});
             AwaitWindow<AnnouncementEventWindowModel>();
             Tap("AnnouncementEventWindow/Ok");
         }},
        {"reminder",
         [&] { reminder = SevenDayHandler().Process({.ActionableType = ActionableType::SevenDay}); }},
    };
    // Without a server; as it publishes them; and boards that this device hasn't got yet.
    for (const std::optional<int> published : {std::optional<int>(), {LastBoard}, {LastBoard + 10}}) {
        Publish(published);
        for (const auto& [name, go] : ways) {
            SCOPED_TRACE(Format("{0}, {1} published", name, published.value_or(0)));
            go();
            AwaitWindow<SoonWindowModel>();
            CloseWindow();
            // The next way starts only when no window is left, or the old one could be taken for
            // its result.
            AwaitNoWindow();
        }
    }
    Await("the reminder's end", [&] { return reminder.IsDone(); });
}

TEST_F(StoryEndTest, WhatOnlyLevelsGiveIsNotOffered) {
    Sandbox();
    Prepare();
    BootIntoTown();
    ComeToRest();
    // Moves on a day at a time, with a fresh start each day, until a winners event is running.
    // Only then does a missing icon prove something.
    while (The<WinnersEventProvider>().GetActiveEventId() < 0) {
        Kill();
        Pass(std::chrono::hours(24));
        BootIntoTown();
        ComeToRest();
    }
    // An event is active by now, but this player must not have been entered in it.
    EXPECT_EQ(The<WinnersEventProvider>().CurrentEventId(), 0);
    EXPECT_FALSE(Sees("WinnersEventIconView"));
    EXPECT_FALSE(Sees("CumulativeOfferIconView"));
    // The booster icon is demanded only while a booster event is active.
    EXPECT_TRUE(Sees("BoosterEventIconView") || The<BoosterEventProvider>().GetActiveEventId() < 0);

    TapInTown(Plum.GetKey());
    AwaitWindow<SupportWorkerWindowModel>();
    EXPECT_FALSE(Reads(LocalizationExtensions::Localize("hire_later_key")));
}

TEST_F(StoryEndTest, TheDevelopersWayToABoardEndsInTheTownWhoseHomeIsFinished) {
    Prepare();
    // Started without naming a board, the game must land on the map.
    Start();
    AwaitScene(SceneType::Map);
    ComeToRest();
    TapBuilding(BuildingType::Home);
    AwaitWindow<HomeWindowModel>();
    EXPECT_TRUE(Reads(LocalizationExtensions::Localize("home_window_finished")));
    EXPECT_TRUE(Reads("100%"));
}

/// The developer's look at a town.
TEST_F(StoryTest, AGuestSeesTheTownAndNotItsGreetings) {
    // Set to German beforehand, to show that the guest's visit leaves the language alone.
    Device.Language = LocalizationLanguage::DE;
    for (const int level : {4, 16, 45, 60, 101}) {
        UseDataFolder(std::to_string(level));
        std::vector<std::string> greetings;
        EnterTownAsGuest(level);
        // Listens from the moment the guest is in the town until it has come to rest.
        const auto windows = EventsBus::Listen<OpenWindowEvent>(
            [&](const OpenWindowEvent& event) { greetings.emplace_back(event.WindowModel->Name()); });
        ComeToRest();
        EXPECT_THAT(greetings, testing::IsEmpty()) << level;
        EXPECT_EQ(TextOf("PlayM3Button/Number"), std::to_string(level));
        EXPECT_EQ(LocalizationContainer::CurrentLanguage(), LocalizationLanguage::DE);
    }
}

} // namespace Tallow
