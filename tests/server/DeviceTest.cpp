/*
 * Tests what the game decides and keeps on the device around its server: which server it uses,
 * when that needs a network, how credentials get through storage and damage, and how replies about
 * users and lives are read. The device tests write services.json or device.json into the data
 * folder, let the code read them and compare what comes out. They share that folder and some
 * static settings, so the fixture puts these back after each test. The last two tests use neither
 * and work on JSON given in the test.
 */
#include "framework/core/DebugBuild.h"
#include "framework/helpers/DeviceInfo.h"
#include "platform/core/Preferences.h"
#include "server/CommunicationModule.h"
#include "server/api/ConnectionReachability.h"
#include "server/api/Credentials.h"
#include "server/social/FriendsData.h"
#include "server/social/SocialUserParser.h"
#include "server/sync/LivesProvider.h"
#include "server/transport/DefaultServerSettings.h"
#include "server/transport/DeviceConnection.h"
#include "server/transport/ProxyController.h"
#include "tests/platform/scene/SceneTest.h"

namespace Tallow {
namespace {

namespace Settings = DefaultServerSettings;

struct DeviceTest : SceneTest {
    // Files, the chosen server and the device info outlive a test, so they are undone here.
    // Removing a file that the test never wrote is no error: remove just returns false.
    ~DeviceTest() override {
        for (const char* name : {"services.json", "device.json"})
            std::filesystem::remove(Files::DataFolder() / name);
        Settings::ChooseNone();
        DeviceInfo::Current() = _device;
    }
    static void Write(const char* name, std::string_view text) {
        Files::Write(Files::DataFolder() / name, text);
    }
    /// As a new run finds them.
    static Reference<CredentialsService> Credentials() {
        // Each call builds a container of its own, so a second call in a test gets a new service
        // and sees only what the first one left in storage.
        Container services;
        CommunicationModule().Build(services);
        return services.Resolve<CredentialsService>();
    }

    // Copied before the test body runs, so the destructor can undo a replaced IsOnline, whose
    // lambda refers to a local of its test.
    DeviceInfo _device = DeviceInfo::Current();
};

} // namespace

TEST_F(DeviceTest, ChoosesItsServer) {
    const std::pair<const char*, const char*> cases[] = {
        {"{}", "sandbox"},
        {R"({"GameServer": {"Url": "https://game.example.org"}})", "https://game.example.org/"},
        {R"({"GameServer": {"Url": "http://127.0.0.2:8/"}})", "http://127.0.0.2:8/"},
        {R"({"GameServer": {"Url": "http://127.0.0.1.example.org/"}})", ""},
        {R"({"GameServer": {"Url": "http://127.0.0.1@example.org/"}})", ""},
        {R"({"GameServer": {"Url": )", ""},
    };
    for (const auto& [services, identity] : cases) {
        Write("services.json", services);
        Settings::Choose("http://127.0.0.1:9/");
        EXPECT_EQ(Settings::Identity(), identity) << services;
    }
    // Three of the six cases end with no server, yet the whole loop logs a single error.
    EXPECT_THAT(TakeErrors(), testing::SizeIs(1));
    EXPECT_EQ(Settings::TermOfUsePath(), "pages/terms.html");
}

TEST_F(DeviceTest, OnlyAServerElsewhereNeedsANetwork) {
    bool hasNetwork = false;
    DeviceInfo::Current().IsOnline = [&] { return hasNetwork; };
    Settings::Choose("http://127.0.0.1:9/");
    // hasNetwork is false here, so a server on the loopback address counts as available without
    // asking for a network.
    EXPECT_TRUE(DeviceConnection::IsAvailable());

    Settings::Choose("https://game.example.org/");
    std::vector<bool> changes;
    Subscription listening =
        ConnectionReachability::OnConnectionChanged.Subscribe([&](bool isOn) { changes.push_back(isOn); });
    SceneObject::Create("Monitor").Add<ConnectionReachability>();
    Step(70);
    EXPECT_FALSE(ConnectionReachability::InternetConnectionOn());
    hasNetwork = true;
    Step(130);
    hasNetwork = false;
    Scenes::SetFocus(true); // found so, a change is told to nobody
    Step(70);
    EXPECT_FALSE(ConnectionReachability::InternetConnectionOn());
    // One entry for three findings: being offline at the start is not told, coming online is, and
    // the loss found through the focus is not.
    EXPECT_EQ(changes, std::vector{true});
}

TEST_F(DeviceTest, KeepsCredentialsToItself) {
    AccessCredentionals record{AuthorizationPlatforms::AuthV2, "id"};
    record.UseExternalProfile(AuthorizationPlatforms::AuthV2Apple, 7, "token");
    Credentials()->SetCredentials(record);
    EXPECT_EQ(Credentials()->GetCurrentUserId(), 7);
    EXPECT_EQ(Credentials()->GetCredentials().CurrentAccessToken(), "token");
    // The prefix pins the stored form: the order of the fields, the platform as a number, and an
    // unset token written as null.
    EXPECT_THAT(DeviceStorage().GetValue("BrindlecotAuthToken"),
                testing::StartsWith(R"({"CurrentPlatform":5,"DeviceId":"id","AccessTokenDevice":null,)"));
    // Only the owner may read or write the file, since it holds a token.
    EXPECT_EQ(int(std::filesystem::status(Files::DataFolder() / "device.json").permissions()), 0600);
}

TEST_F(DeviceTest, UnreadableCredentialsAreNone) {
    // Damage at three depths: the file itself breaks off, the file is whole but the JSON inside
    // its string breaks off, and both parse and name user 7 but still do not make up credentials.
    for (const char* file : {"{\"Brindle", R"({"BrindlecotAuthToken": "{\"DeviceId"})",
                             R"({"BrindlecotAuthToken": "{\"CurrentPlatform\": 3, \"UserIdAuthV2\": 7}"})"}) {
        Write("device.json", file);
        EXPECT_FALSE(Credentials()->CredentialsExist()) << file;
        EXPECT_EQ(Credentials()->GetCurrentUserId(), 0) << file;
    }
}

TEST_F(DeviceTest, NoFlippedBitChangesWhoTheDeviceIs) {
    Write("device.json", R"({"CurrentServerKey": "sandbox"})"); // by a version that knew no checksum
    EXPECT_EQ(Credentials()->GetAppServer(), "sandbox");
    // Read after the service has had the file, so the loop damages it as the service left it, not
    // as it was written above.
    const std::string whole = *Files::Read(Files::DataFolder() / "device.json");
    for (size_t bit = 0; bit < whole.size() * 8; ++bit) {
        std::string damaged = whole;
        // The remainder is taken before the shift: bit 11 flips the mask 1 << 3 in byte 1.
        damaged[bit / 8] ^= char(1 << bit % 8);
        Write("device.json", damaged);
        // Either the whole value or nothing. Bit 0 of the x would turn it into "sandboy", which
        // must not come back as an answer.
        EXPECT_THAT(DeviceStorage().GetValue("CurrentServerKey"), testing::AnyOf("sandbox", "")) << bit;
    }
}

TEST_F(DeviceTest, OnlyATesterGetsTheProxy) {
    setenv("http_proxy", "127.0.0.1:3128", 1);
    for (bool isTester : {true, false}) {
        DebugBuild::Set(isTester);
        // Set anew in each pass and before Init, because the pass for a non-tester expects Init to
        // clear it.
        Preferences::SetInt(ProxyController::ProxyEnabledKey, 1);
        ProxyController::Init();
        EXPECT_EQ(ProxyController::CurrentWebProxy(), isTester ? "127.0.0.1:3128" : "");
        EXPECT_EQ(Preferences::GetInt(ProxyController::ProxyEnabledKey), isTester);
    }
    unsetenv("http_proxy");
}

TEST(SocialUserParserTest, TakesWhatIsThere) {
    // One reply gives three users: the user itself and two friends. The bare 7 still takes a place
    // but has an empty id, and the null email reads as empty, so the joined text is "56".
    auto users = SocialUserParser::ParseUsers(R"({"id": 5, "email": null, "friends": [{"id": "6"}, 7],
        "location": {"id": "1", "name": "Lyon , France, Earth"}, "picture": {"data": {"height": 9, "url": "u"}}})");
    ASSERT_EQ(users.size(), 3u);
    EXPECT_EQ(users[0].id + users[1].id + users[2].id + users[0].email, "56");
    // City and country are the first two parts between commas, without the spaces around them;
    // "Earth" is dropped.
    EXPECT_EQ(users[0].location.City + "|" + users[0].location.Country, "Lyon|France");
    EXPECT_EQ(std::tuple(users[0].Picture.Width, users[0].Picture.Height, users[0].Picture.Url),
              std::tuple(0, 9, "u"));
    EXPECT_EQ(FriendsData(users[0]).PictureUrl, "u");
    for (const char* odd : {"[]", R"({"friends": []})", R"({"friends": {"data": {}}})"})
        EXPECT_THAT(SocialUserParser::ParseFriends(odd), testing::IsEmpty());
}

TEST(LivesProviderTest, ADaysListsEndWithIt) {
    LivesProvider lives;
    // The JSON has an inbox only, so the calls below must make the charity and requests parts
    // themselves. The 7 is the day number that they record.
    lives.SetLivesData(FromJson<LifeData>(R"({"inbox": {"list": {"4": {}, "5": {}}}})"), TimeData{0, 7, 100});
    int updates = 0;
    lives.OnDataUpdate += [&] { ++updates; };
    lives.AddCharity("agnes", 1);
    lives.AddOutgoingRequest("hugo", 8);
    lives.RemoveInbox({4});
    EXPECT_EQ(lives.LifeData()->charity->sentDay, 7);
    EXPECT_EQ(lives.LifeData()->requests->outgoing.at("8").userPlatformId, "hugo");

    lives.SetNewDay();
    EXPECT_EQ(lives.TimeData()->dayNumber, 8);
    // Gifts sent and requests made belong to day 7 and go with it. The inbox does not: its entry
    // "5" is still there after "4" was removed.
    EXPECT_EQ(lives.LifeData()->charity->sentList.size() + lives.LifeData()->requests->outgoing.size(), 0u);
    EXPECT_EQ(lives.LifeData()->inbox->list.size(), 1u);
    // Four calls change the lives after the listener was added, but only three updates are
    // announced in all.
    EXPECT_EQ(updates, 3);
}

} // namespace Tallow
