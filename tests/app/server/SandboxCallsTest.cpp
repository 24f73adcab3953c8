/*
 * Calls the sandbox server directly, through the game's own API classes or with requests written
 * by hand, and checks that it answers as the game needs. The subjects are signatures and tokens,
 * versions of the cloud copy, feedback, timed events, lives among friends, and pictures and pages.
 * Tests that depend on time move the clock with Pass and then synchronize, since the game sees the
 * server's new state only after that. Values read from the config therefore have to be read again
 * after each such step.
 */
#include "data/progress/LevelProvider.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/Curl.h"
#include "server/calls/GroupEventCalls.h"
#include "server/calls/LifeCalls.h"
#include "server/transport/DefaultServerSettings.h"
#include "server/transport/Downloader.h"
#include "tests/app/server/ServerTest.h"

#include <list>

namespace Tallow {
namespace {

struct SandboxCallsTest : ServerTest {
    /// The error code that a body written by hand gets.
    std::int64_t CodeOf(const std::string& path, const std::string& payload, const std::string& signature) {
        // An empty proxy makes libcurl ignore proxies set in the environment too, so the request
        // goes straight to the sandbox. Without FAILONERROR at 0 an error status could end the
        // transfer before the body with the code is read.
        Curl request(Sandbox().Address() + path);
        request.Set(CURLOPT_PROXY, "");
        request.Set(CURLOPT_FAILONERROR, 0L);
        // The payload goes in as it stands, because the signature belongs to exactly this text.
        // The body is a named variable since libcurl keeps only the pointer given to POSTFIELDS,
        // which has to stay valid until Perform is done.
        std::string body =
            R"({"p":)" + payload + R"(,"s":")" + signature + R"(","cv":"1.2.3","at":null,"atn":"T","cp":1})";
        request.Set(CURLOPT_POSTFIELDS, body.c_str());
        return ParseJson(request.Perform()).at_pointer("/error/code").as_int64();
    }
    // Needs a config that has arrived, so call it after Open, and call it again after Synchronize
    // instead of holding on to the reference.
    static const ServerConfigData& Config() { return *The<ServerConfigProvider>().ServerConfig().data; }
    template <class Events>
    static std::vector<int> Running(const Events& events) {
        std::vector<int> ids;
        for (const auto& [id, event] : events)
            if (event.Covers(ServerTime::UtcNow())) ids.push_back(id);
        return ids;
    }
    // Asks the server each time, whereas LivesProvider holds what the last synchronization
    // brought.
    LifeData Lives() { return *Finish(The<LifeDataGetApi>().Execute()).life; }
};

} // namespace

TEST_F(SandboxCallsTest, TheSignaturesAreThoseThatMd5sumGives) {
    // The third payload has a trailing zero in 12.50 and escaped characters, which could come out
    // differently if the JSON were parsed and printed again before signing.
    const std::array<std::string, 3> forms[] = {
        {"v1/Feedback/send", R"({"text":"Hi","category":2})", "036f68683827acdc1c7e637859729ee1"},
        {"v1/Friends/getList", R"({"ids":[5,7]})", "1b9c1ea2975e2efa92b6ff3a0c402989"},
        {"v1/Data/set",
         R"({"version":7,"data":{"userData":{"price":12.50,"name":"Zo\u00eb \ud83c\udf3b","on":true}}})",
         "b6b00b6dedfbf595c74a1783377da52a"},
    };
    for (const auto& [path, payload, signature] : forms) {
        EXPECT_EQ(CodeOf(path, payload, signature), 1025) << path; // only the token is wrong
        std::string changed = payload;
        // Raises the first 2, 5 or 7 by one, so category 2 becomes 3, id 5 becomes 6 and version 7
        // becomes 8. The JSON stays valid and only the signature no longer fits. As the token is
        // wrong as well, 1024 also shows that the signature is checked first.
        ++changed[changed.find_first_of("257")];
        EXPECT_EQ(CodeOf(path, changed, signature), 1024) << path;
    }
}

TEST_F(SandboxCallsTest, ADeviceNeedsTheSalt) {
    Open();
    // The address stays that of the sandbox, so the salt is the only thing that differs.
    Files::Write(Files::DataFolder() / "services.json",
                 R"({"GameServer": {"Salt": "pepper", "Url": ")" + Sandbox().Address() + R"("}})");
    DefaultServerSettings::Choose("");
    Complaints.Expect("\"ErrorCode\": 100,");
    EXPECT_THROW(Finish(The<AuthorizationV2Api>().Execute()), ApiResponseException);
}

TEST_F(SandboxCallsTest, NeitherSilentCallersNorAPackedBodyHoldItUp) {
    // A list builds its elements in place and never moves them, and it keeps the connections open
    // until the test ends.
    std::list<Curl> silent;
    for (int i = 0; i < 40; ++i) {
        Curl& caller = silent.emplace_back(Sandbox().Address());
        caller.Set(CURLOPT_PROXY, "");
        // Connects and then sends nothing, so the sandbox has 40 callers it is still waiting for
        // when the next request comes.
        caller.Set(CURLOPT_CONNECT_ONLY, 1L);
        caller.Perform();
    }
    Curl packed(Sandbox().Address() + "v1/Data/get");
    packed.Set(CURLOPT_PROXY, "");
    packed.Set(CURLOPT_FAILONERROR, 0L);
    packed.SetList(CURLOPT_HTTPHEADER, {"Content-Encoding: gzip"});
    // The body is plain text; only the header claims that it is packed.
    packed.Set(CURLOPT_POSTFIELDS, "{}");
    packed.Perform();
    // curl_easy_getinfo writes a long through this pointer and can't check the type, so an int
    // would not do.
    long status = 0;
    curl_easy_getinfo(packed.Handle(), CURLINFO_RESPONSE_CODE, &status);
    EXPECT_EQ(status, 411);
}

TEST_F(SandboxCallsTest, AStaleUploadIsDeclined) {
    Open();
    ServerDataContainer data = The<ServerDataProvider>().CollectData();
    // The number is the version that the upload builds on. The server is at 2 after Open, so 0 is
    // out of date and declined, while 2 is accepted and makes version 3.
    EXPECT_EQ(Finish(The<DataSetAuthV2Api>().Execute(0, data)).success, 0);
    EXPECT_EQ(Finish(The<DataSetAuthV2Api>().Execute(2, data)).version, 3);

    AccessCredentionals credentials = The<CredentialsService>().GetCredentials();
    // Puts the same token where the device call looks for it, to show that both ways lead to the
    // same copy.
    credentials.AccessTokenDevice = credentials.AccessTokenAuthV2;
    The<CredentialsService>().SetCredentials(credentials);
    EXPECT_EQ(Finish(The<DataGetDeviceApi>().Execute()).gameDataVersion, 3);
}

TEST_F(SandboxCallsTest, FeedbackLandsInAFile) {
    Open();
    // The escapes stand for UTF-8 bytes: %C3%BC is ü, %C3%9F is ß and %20 a space. The plus has to
    // stay a plus, though decoding as a web form would turn it into a space.
    EXPECT_EQ(Finish(The<FeedBackApi>().Execute({"Gr%C3%BC%C3%9Fe%20a+b", 2, "zoe@example.org"})).result, 1);
    EXPECT_THAT(Files::Read(Sandbox().Folder() / "feedback.jsonl").value(),
                testing::StartsWith(R"({"text":"Grüße a+b","category":2,"email":"zoe@example.org")"));
}

TEST_F(SandboxCallsTest, TheKitchenIsAlwaysOpenAndTheCompetitionsTakeTurns) {
    Open();
    EXPECT_EQ(Config().general->lastLevel,
              std::ranges::count_if(The<ILevelProvider>().GoalsData,
                                    [](const auto& level) { return level.first.starts_with("level_"); }));
    size_t blasts = 0, medals = 0;
    // Looks at twelve days, from day 0 to day 11. Either kind of competition adds 1 for each day
    // it runs, and as the two never overlap, the sum for a day is 0 or 1.
    for (int step = 0; step < 12; ++step) {
        // Fetched inside the loop because Synchronize at its end may replace the config.
        const BoosterEvents& booster = *Config().groupEvent->boosterEvent;
        for (const auto& [id, event] : booster.events)
            EXPECT_TRUE(booster.boosterTypes.contains(event.booster)) << id;
        const size_t running[] = {Running(booster.events).size(),
                                  Running(Config().groupEvent->winnerEvent->events).size()};
        EXPECT_LE(running[0] + running[1], 1u) << step;
        blasts += running[0];
        medals += running[1];
        EXPECT_EQ(Running(Config().cookingEvent->events).size(), 1u);
        EXPECT_TRUE(Config().cookingEvent->events.begin()->second.isTutorial);
        Pass(std::chrono::days(1));
        Synchronize();
    }
    EXPECT_GE(blasts, 3u);
    EXPECT_GE(medals, 3u);
}

TEST_F(SandboxCallsTest, ACompetitionFromItsStartToItsPlace) {
    const std::string name = GroupEventTypes::WinnersGoldEventName;
    Open();
    Pass(std::chrono::days(3));
    Synchronize();
    int id = Running(Config().groupEvent->winnerEvent->events).at(0);
    Finish(The<GroupEventStartApi>().Execute(name, id, 10));
    // The second start with the same 10 must not count again: the score stays 10, not 20.
    // UpdateScore, in contrast, adds its points, 10 + 70 = 80.
    LastEventData group = *Finish(The<GroupEventStartApi>().Execute(name, id, 10)).groupEvent.at(name).last;
    EXPECT_EQ(group.members.size(), 20u);
    EXPECT_EQ(group.members.at(UserId()), 10);
    EXPECT_EQ(Finish(The<GroupEventUpdateScoreApi>().Execute(name, id, 70)).score, 80);

    Pass(std::chrono::weeks(3));
    Synchronize();
    EXPECT_TRUE(Config().groupEvent->winnerEvent->events.contains(id));
    // Has to be read before the finish, since afterwards the last event has the id 0 and only the
    // history knows the place.
    group = *Finish(The<GroupEventDataGetApi>().Execute()).groupEvent.at(name).last;
    // The player's own 80 is not above 80 and so isn't counted. With six members ahead the place
    // would be 7, and finishing a second time has to give the same.
    auto ahead = std::ranges::count_if(group.members, [](const auto& member) { return member.second > 80; });
    EXPECT_THAT(ahead, testing::AllOf(testing::Gt(3), testing::Lt(15)));
    for (int repeat = 0; repeat < 2; ++repeat)
        EXPECT_EQ(Finish(The<GroupEventFinishApi>().Execute(name, id)).place, ahead + 1);
    GroupEventObject after = Finish(The<GroupEventStartApi>().Execute(name, id, 10)).groupEvent.at(name);
    EXPECT_EQ(after.last->id, 0);
    EXPECT_EQ(after.history.at(id), ahead + 1);
}

TEST_F(SandboxCallsTest, FriendsTradeLives) {
    Open();
    EXPECT_EQ(Lives().inbox->list.size(), 0u);
    Join("Robin");
    std::vector<std::string> socialIds;
    // Kept in a variable because a temporary answer could be destroyed before the loop has gone
    // through its people.
    const SocialAnswer people = Finish(The<FbDecorator>().GetAppFriendsAwaitable());
    for (const SocialUserInfo& person : people.value()) socialIds.push_back(person.id);
    auto friends = Finish(The<GetFriendsApi>().Execute(socialIds)).userIds;
    ASSERT_EQ(friends.size(), 8u);

    LifeData lives = Lives();
    // Relies on Join having brought at least one request and one gift, as begin() of an empty list
    // must not be read. The ids are keys in text form, hence ParseInt.
    std::vector request{ParseInt(lives.requests->incoming.begin()->first)};
    std::vector gift{ParseInt(lives.inbox->list.begin()->first)};
    EXPECT_EQ(Finish(The<LifeCompleteApi>().Execute(request)).sent, request);
    EXPECT_EQ(Finish(The<LifeInboxApi>().Execute(gift)).opened, gift);
    // A gift opens only once; the repeated call succeeds but opens nothing.
    EXPECT_THAT(Finish(The<LifeInboxApi>().Execute(gift)).opened, testing::IsEmpty());
    // All eight friends are passed in, but this call and the next each succeed for five. Nothing
    // arrives at once: the inbox is empty until a minute has passed, then holds five, and six
    // after another day.
    EXPECT_EQ(Finish(The<LifeCharityApi>().Execute(friends)).successIds.size(), 5u);
    EXPECT_EQ(Finish(The<LifeSendApi>().Execute(friends)).successIds.size(), 5u);
    EXPECT_EQ(Lives().inbox->list.size(), 0u);
    Pass(std::chrono::minutes(1));
    EXPECT_EQ(Lives().inbox->list.size(), 5u);

    Pass(std::chrono::days(1));
    Synchronize();
    lives = *The<LivesProvider>().LifeData();
    EXPECT_EQ(lives.inbox->list.size(), 6u);
    EXPECT_EQ(lives.requests->incoming.size(), 1u);
    EXPECT_EQ(lives.requests->outgoing.size(), 0u);
}

TEST_F(SandboxCallsTest, PicturesAndPagesAreServed) {
    Open();
    Join("Robin");
    SocialUsers users;
    // The subscription is held in a variable so that it lasts through the wait below. It writes to
    // users, which is declared before it and so outlives it.
    Subscription listening =
        The<FbDecorator>().GetUsersInfo.Subscribe([&](const SocialUsers& found) { users = found; });
    The<FbDecorator>().GetUserProfiles({"agnes", "priya"});
    Await("the profiles", [&] { return users.size() == 2; });
    Downloader& downloader = The<Downloader>();
    Files::Write(Files::DataFolder() / "face.png", Finish(downloader.Get(users[1].Picture.Url, {})));
    EXPECT_EQ(Picture::Load(Files::DataFolder() / "face.png").size, glm::ivec2(200));

    using namespace DefaultServerSettings;
    for (const std::string& page : {TermOfUsePath(), PrivatePolicyPath(), StorePagePath()})
        EXPECT_THAT(Finish(downloader.Get(page, {})), testing::HasSubstr("<h1>Tallowmere"));
    // The same picture as above, now with a limit below its size, which has to end in an error and
    // not in a cut-off picture.
    EXPECT_THROW(Finish(downloader.Get(users[1].Picture.Url, {.MaxBytes = 1000})), HttpRequestException);
    // %2F is an encoded slash, so the second address would mean pages/../theme.json, a file
    // outside the pages folder.
    for (const std::string& address :
         {"file://" + Files::Asset("theme.json").string(), Path() + "pages/..%2Ftheme.json"})
        EXPECT_THROW(Finish(downloader.Get(address, {})), HttpRequestException) << address;

    ChooseNone();
    // The path is asked for again after ChooseNone, and now has to lead to the page among the
    // local files instead of the server's.
    OpenPage(TermOfUsePath());
    EXPECT_THAT(OpenedAddresses(), testing::ElementsAre(testing::MatchesRegex("file://.*/pages/terms.html")));
}

} // namespace Tallow
