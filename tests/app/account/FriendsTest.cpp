/*
 * Plays the exchange of lives between friends: opening those that were sent, asking for more and
 * giving some away, through the windows and against the sandbox. Tests sign in on the device
 * "first" and set the number of lives, then use OpenBy to reach a list from the lives window.
 * Several of them hold or cut the answer to Life/inboxOpen and kill the game, to show that a life
 * is neither lost nor given twice. The counts come from the player's profile and from the
 * LivesProvider's inbox, requests and charity.
 */
#include "platform/graphics/textures/ForeignPicture.h"
#include "tests/app/account/AccountTest.h"
#include "town/windows/friends/FriendItemView.h"

#include <SDL_image.h>

namespace Tallow {
namespace {

struct FriendsTest : AccountTest {
    // Spends lives down to the wanted number. It can't raise them, so a number above what the
    // player has leaves him with what he has.
    void SignInWithLives(int lives) {
        Settle("first", 8, 500);
        SignInFromTown(*this);
        while (Lives() > lives) The<PlayerProfile>().SpendLive();
    }
    /// By that button of the lives window.
    template <class Model>
    void OpenBy(const std::string& button) {
        // A window that is still closing could otherwise be mistaken for the new one or take the
        // tap.
        AwaitNoWindow();
        The<IOpenWindowCommand>().Execute<AddLifesWindowModel>();
        AwaitWindow<AddLifesWindowModel>();
        Tap(button);
        AwaitWindow<Model>();
    }
    void LoseALevel() {
        StartLevelFromTown();
        LoseLevel();
        Tap("PurchaseMovesWindow/Leave");
        AwaitWindow<StartGameWindowModel>();
        CloseWindow();
    }
    void TakeAll() {
        Tap("SelectAll");
        Tap("Go");
    }
    /// The timer brings the fifth before the server answers.
    void OpenALifeWithoutRoom() {
        SignInWithLives(4);
        Sandbox().Hold("Life/inboxOpen", 4);
        OpenBy<AskWindowModel>("AskGreen");
        TakeAll();
        The<PlayerProfile>().AddLives(1, LifeTargetTypes::Timer);
        // Callers go on with five lives, an empty inbox and one opened life that found no room and
        // is still owed.
        Await("the letter to go", [] { return The<LivesProvider>().LifeData()->inbox->list.empty(); });
    }
    static int Lives() { return The<PlayerProfile>().Lives(); }
    static size_t Asked() { return The<LivesProvider>().LifeData()->requests->outgoing.size(); }
};

TEST_F(FriendsTest, WhoLosesHisLastLifeOpensAndAsksForNewOnesWithinTheDaysLimit) {
    SignInWithLives(1);
    LoseALevel();
    PlayUpTo<AddLifesWindowModel>();
    EXPECT_EQ(Lives(), 0);
    Tap("AskGreen");
    AwaitWindow<AskWindowModel>();
    ASSERT_TRUE(Reads("has sent you a life"));
    TakeAll();
    Await("the day's gift", [] { return Lives() == 1; });

    OpenBy<AskWindowModel>("Ask");
    Await("a portrait", [&] {
        // Portraits arrive after the rows, so the test waits until the one for the first row is
        // known.
        const auto* row = Find("AskWindow").GetInChildren<FriendItemView>();
        return AvatarsProvider::TryGet(row->Data().FriendsData->Uid) != nullptr;
    });
    // Eight friends are offered, but the limit below lets three of them be asked. After that the
    // window counts as having nobody to ask.
    EXPECT_EQ(Find("AskWindow").GetAllInChildren<FriendItemView>().size(), 8u);
    ServerConfig config = The<ServerConfigProvider>().ServerConfig();
    config.data->life["requestDailyLimit"] = 3; // the sandbox would take five
    The<ServerConfigProvider>().SetConfig(config);
    TakeAll();
    Await("three requests", [] { return Asked() == 3; });
    Complaints.Expect("_requestDailyLimit: 3, outgoingCount: 3");
    OpenBy<AskWindowModel>("Ask");
    EXPECT_TRUE(Reads("nobody to ask"));
    Tap("Go");

    // From 1 life to 3, which leaves room for two of the three answers. The third has to stay in
    // the inbox.
    The<PlayerProfile>().AddLives(2, LifeTargetTypes::Purchase);
    Pass(std::chrono::seconds(61));
    PlayFor(31);
    OpenBy<AskWindowModel>("AskGreen");
    TakeAll();
    Await("the answers", [] { return Lives() > 3; });
    Kill(); // while the hearts fly
    Visit();
    EXPECT_EQ(Lives(), 5);
    EXPECT_EQ(The<LivesProvider>().LifeData()->inbox->list.size(), 1u) << "there was room for two";

    // Requests count for one day, so the next one empties the list and he may ask again.
    Pass(std::chrono::days(1));
    Await("the new day", [] { return Asked() == 0; });
}

TEST_F(FriendsTest, RequestsAreAnsweredBeforeLivesAreGiven) {
    SignInWithLives(5);
    OpenBy<SendWindowModel>("SendGreen");
    // Friends who have asked come first: the window answers them before the next opening offers
    // the list for giving.
    const auto isAsked = [] { return !The<LivesProvider>().LifeData()->requests->incoming.empty(); };
    ASSERT_TRUE(isAsked());
    Tap("Go");
    Await("the answers", [&] { return !isAsked(); });

    OpenBy<SendWindowModel>("Send");
    const auto rows = Find("SendWindow").GetAllInChildren<FriendItemView>();
    const Toggle& all = *Find("SelectAll").Get<Toggle>();
    // The rows start selected. Taking one out clears the common toggle but leaves the other rows
    // as they are, and putting it back sets the toggle again.
    Tap(*rows[0]);
    EXPECT_FALSE(all.IsOn());
    EXPECT_TRUE(rows[1]->IsSelected());
    Tap(*rows[0]);
    EXPECT_TRUE(all.IsOn());
    // Clears the whole selection, so that the next tap leaves exactly one friend chosen.
    Tap("SelectAll");
    Tap(*rows[1]);
    // Copied before the tap on Go, because the window and its rows go away with it.
    const std::string chosen = rows[1]->Data().FriendsData->Uid;
    Tap("Go");
    AwaitNoWindow();
    const UserResponseList& given = The<LivesProvider>().LifeData()->charity->sentList;
    ASSERT_EQ(given.size(), 1u);
    EXPECT_EQ(given.begin()->second.userPlatformId, chosen);
}

TEST_F(FriendsTest, ALifeIsOpenedInsideALevel) {
    SignInWithLives(2);
    StartLevelFromTown();
    OpenBy<AskWindowModel>("AskGreen");
    TakeAll();
    Await("the life", [] { return Lives() == 3; });
    EXPECT_TRUE(The<LivesProvider>().LifeData()->inbox->list.empty()) << "before the server says so";
    AwaitNoWindow();

    const auto partners = [] {
        const auto& exchange = The<LivesExchange>();
        return std::pair(exchange.FriendsToAsk().size(), exchange.FriendsToGive().size());
    };
    const auto [toAsk, toGive] = partners();
    // She is on both lists at first. A request takes her off the one, a gift off the other, so
    // each shrinks by one.
    const std::string agnes = The<FriendsProvider>().FriendsData().front().Uid;
    auto& lives = The<LivesProvider>();
    lives.AddOutgoingRequest(agnes, 1);
    lives.AddCharity(agnes, 1);
    EXPECT_EQ(partners(), std::pair(toAsk - 1, toGive - 1));
    TimeData tomorrow = lives.TimeData().value();
    // The same lives data under the next day's number: what was asked and given the day before no
    // longer counts, and both lists have their old length again.
    ++tomorrow.dayNumber;
    lives.SetLivesData(lives.LifeData(), tomorrow);
    EXPECT_EQ(partners(), std::pair(toAsk, toGive));
}

TEST_F(FriendsTest, ALifeWhoseAnswerIsLostStillComesOnce) {
    AllowServerErrors();
    Complaints.Expect("AskLives");
    SignInWithLives(2);
    // The server opens the life but its answer is cut off. The player must get it nevertheless, 2
    // + 1 = 3.
    Sandbox().Break("Life/inboxOpen", Fault::CutAfter);
    OpenBy<AskWindowModel>("AskGreen");
    TakeAll();
    Await("the life", [] { return Lives() == 3; });

    Pass(std::chrono::days(1));
    Visit(); // with another in the inbox
    while (Lives() > 2) The<PlayerProfile>().SpendLive();
    // The earlier call is in the count already, so the wait below needs a number to compare with.
    const int calls = Sandbox().CountOf("Life/inboxOpen");
    Sandbox().Hold("Life/inboxOpen", 4);
    OpenBy<AskWindowModel>("AskGreen");
    TakeAll();
    Await("the call", [&] { return Sandbox().CountOf("Life/inboxOpen") > calls; });
    PlayFor(1);
    EXPECT_EQ(Lives(), 2);
    // Killed after the call has reached the server and before its answer. The first visit has to
    // bring the life, from 2 to 3, and the second must not bring it again.
    Kill();
    for (int visit = 0; visit < 2; ++visit) {
        Visit();
        EXPECT_EQ(Lives(), 3);
    }
}

TEST_F(FriendsTest, ALifeWithoutRoomWaitsForItWhateverHappens) {
    OpenALifeWithoutRoom();

    // There is room now, but unlimited lives begin at once. The owed life must not be used up
    // under them, so he still has 4 after the restart.
    The<PlayerProfile>().SpendLive();
    The<IGameContentService>().AddContent({.Type = ContentType::InfinityLives, .Count = 600});
    PlayFor(0.1);
    Kill();
    Visit();
    EXPECT_EQ(Lives(), 4) << "of unlimited ones";

    // The copy in the cloud gets other gold and no owed lives. Taking that town must not drop the
    // life which this device still owes him.
    Sandbox().PlayElsewhere(UserId(), [](JsonValue& copy) {
        copy.at_pointer("/playerData/properties/gold") = 77;
        copy.at_pointer("/generalData/_awaitedLives") = JsonArray();
    });
    Pass(std::chrono::seconds(600));
    Quit();
    BootIntoTown();
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_EQ(Gold(), 77);
    EXPECT_EQ(Lives(), 5);

    // A life that was still owed would fill this place during the visit and make it 5. Staying at
    // 4 shows that it was paid out before.
    The<PlayerProfile>().SpendLive();
    Visit();
    EXPECT_EQ(Lives(), 4) << "it has come";
}

TEST_F(FriendsTest, ALifeThatWaitsOnTwoDevicesComesOnce) {
    OpenALifeWithoutRoom();
    // The second device can learn of the owed life from the cloud alone, so the upload has to be
    // finished before the switch.
    Await("the cloud to know", [&] {
        return !Sandbox().CopyOf(UserId()).at_pointer("/generalData/_awaitedLives").as_array().empty();
    });

    Settle("second", 5, 500);
    BeginSignIn(*this);
    ChooseTown(*this, "Cloud");
    AwaitReload();
    // Making room here brings the owed life, 4 + 1 = 5. Saving then tells the cloud that it is
    // settled.
    The<PlayerProfile>().SpendLive();
    Visit();
    EXPECT_EQ(Lives(), 5) << "it has come";
    SaveGold(77);

    UseDataFolder("first");
    BootIntoTown();
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_EQ(Gold(), 77);
    // This device noted the same life before the second one received it. Once it has taken the
    // cloud's town, the free place must stay free.
    The<PlayerProfile>().SpendLive();
    Visit();
    EXPECT_EQ(Lives(), 4) << "not again";
}

TEST_F(FriendsTest, TheWindowsSayWhyThereAreNoFriends) {
    Settle("first", 8, 500);
    OpenBy<AskWindowModel>("Ask");
    EXPECT_TRUE(Reads("Sign in with Hedgerow"));
    Tap("Go");
    Sandbox().Unplug();
    PlayFor(2);
    OpenBy<SendWindowModel>("Send");
    EXPECT_TRUE(Reads("can’t be reached"));
}

TEST_F(FriendsTest, AListOfFriendsThatCantBeFetchedIsNotAnEmptyOne) {
    AllowServerErrors();
    Settle("first", 8, 500);
    // Fails until Heal, so that opening the window again can't succeed by a repeated call.
    Sandbox().Break("graph", Fault::BadGateway, TestSandbox::Always);
    SignInFromTown(*this);
    OpenBy<AskWindowModel>("Ask");
    EXPECT_TRUE(Reads("can’t be reached"));
    Tap("Go");
    Sandbox().Heal();
    // A valid answer without friends, for one call. It reads as nobody to ask, unlike the failure
    // before, and the next opening fetches the eight friends.
    Sandbox().AnswerWith("graph", "{}");
    OpenBy<AskWindowModel>("Ask");
    EXPECT_TRUE(Reads("nobody to ask"));
    Tap("Go");
    OpenBy<AskWindowModel>("Ask");
    EXPECT_EQ(Find("AskWindow").GetAllInChildren<FriendItemView>().size(), 8u);
    CloseWindow();

    // Without a configuration the daily limit is 0. That is shown as a missing connection and not
    // as a lack of friends.
    The<ServerConfigProvider>().SetConfig({});
    Complaints.Expect("_requestDailyLimit: 0");
    OpenBy<AskWindowModel>("Ask");
    EXPECT_TRUE(Reads("can’t be reached"));
}

TEST_F(FriendsTest, OnlySmallPicturesFromTheWebBecomePortraits) {
    Open();
    const std::filesystem::path file = Files::DataFolder() / "picture.png";
    Picture({40, 20}, Color::White).Save(file);
    const std::filesystem::path photograph = Files::DataFolder() / "picture.jpg";
    SDL_Surface* pixels = IMG_Load(file.c_str());
    // The same picture as JPEG, so that both formats go through the decoder. IMG_SaveJPG gives 0
    // on success.
    ASSERT_EQ(IMG_SaveJPG(pixels, photograph.c_str(), 90), 0);
    SDL_FreeSurface(pixels);
    for (const auto& picture : {file, photograph}) {
        const std::string bytes = Files::Read(picture).value();
        // The limit applies to the longer side: a picture of 40 by 20 passes at 40 and is refused
        // at 39.
        EXPECT_EQ(DecodeSprite(bytes, 40)->Size(), glm::vec2(40, 20));
        EXPECT_THROW(DecodeSprite(bytes, 39), Exception);
        // Thirty bytes end inside the header of a PNG, which takes 33 with its signature.
        EXPECT_THROW(DecodeSprite(bytes.substr(0, 30), 40), Exception);
    }

    AllowServerErrors();
    // An address on the local disk yields the default portrait, and nothing is remembered under
    // that name.
    EXPECT_EQ(Finish(BaseIconItemView::FetchProfilePic("wren", "file://" + file.string()))->name,
              "default_portrait");
    EXPECT_FALSE(AvatarsProvider::TryGet("wren"));
}

} // namespace
} // namespace Tallow
