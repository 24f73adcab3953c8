/*
 * Feeds one made-up server answer to one of the client's calls. Read takes the first byte of the
 * input as the choice of a call from Calls and the rest as the text that Parrot returns for each
 * request. It builds a new Client, starts the call and steps frames until the task is done. A call
 * that makes several requests therefore reads the same text as several kinds of response, and gets
 * to the later ones only if the earlier ones went through.
 */
#include "analytics/networks/FileClients.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Preferences.h"
#include "server/CommunicationModule.h"
#include "server/calls/AccountCalls.h"
#include "server/calls/GroupEventCalls.h"
#include "server/calls/LifeCalls.h"
#include "server/social/SocialUserParser.h"
#include "server/sync/DataProcessors.h"
#include "server/sync/LevelsConfigProcessor.h"
#include "server/transport/DefaultServerSettings.h"
#include "tests/fuzz/Fuzz.h"

namespace Tallow {
namespace {

/// Says the same to whatever is asked.
struct Parrot : IHttpMessageHandler {
    // Keeps its own copy of the text, since a string_view would tie the answers to the input's
    // buffer.
    explicit Parrot(std::string_view text) : Text(text) {}
    Task<HttpAnswer> Send(HttpMessage) override { co_return HttpAnswer{200, "application/json", Text}; }
    const std::string Text;
};

struct Client : Container {
    Client() {
        RegisterSingleton<UserDataContainer>();
        RegisterSingleton<ServerConfigProvider>();
        RegisterSingleton<IAttributionClient, FileAttributionClient>();
        CommunicationModule().Build(*this);
        Resolve<CredentialsService>()->SetCredentials({.CurrentPlatform = AuthorizationPlatforms::AuthV2,
                                                       .DeviceId = "device",
                                                       .AccessTokenAuthV2 = "token"});
    }
    // Passes references on without waiting. Temporaries among the arguments last as long as the
    // caller's co_await expression, so wait for the task in the same expression.
    template <class Api, class... Args>
    auto Ask(const Args&... arguments) {
        return Resolve<Api>()->Execute(arguments...);
    }
};

// Gives a call with constant arguments the one signature that Calls can hold; the arguments are
// part of the type, as in Ask<SetProgressActiveApi, 1>.
template <class Api, auto... Arguments>
Task<> Ask(Client& client) {
    co_await client.Ask<Api>(Arguments...);
}

Task<> TakeOverCloudCopy(Client& client) {
    DataGetResponse copy = co_await client.Ask<DataGetAuthV2Api>();
    copy.userId = 0; // as the client's credentials
    client.Resolve<ServerDataProvider>()->ApplyServerData(copy);
    const auto lives = client.Resolve<LivesProvider>();
    lives->DropOtherDays();
    lives->SetNewDay();
}

Task<> Upload(Client& client) { return client.Resolve<DataSetProcessor>()->Process({.gameDataVersion = 1}); }

Task<> TakeOverConfig(Client& client) { return client.Resolve<ServerConfigProcessor>()->Process("new"); }

Task<> CompareMapOfPacks(Client& client) {
    // The config comes first, so that the processor finds a Cdn in it.
    client.Resolve<ServerConfigProvider>()->SetConfig({.data = ServerConfigData{.cdn = Cdn()}});
    const auto packs = client.Resolve<LevelsConfigProcessor>();
    co_await packs->Process();
    packs->DataPacksSize();
}

Task<> AskFriends(Client& client) {
    // The ids read from the answer go out again as the arguments of the next request.
    const GetFriendsResponse friends = co_await client.Ask<GetFriendsApi>(std::vector<std::string>{"a"});
    co_await client.Ask<LifeSendApi>(friends.userIds);
}

Task<> GoThroughGroups(Client& client) {
    co_await client.Ask<GroupEventDataGetApi>();
    co_await client.Ask<GroupEventUpdateScoreApi>("boosterEvent", 1, 1);
    co_await client.Ask<GroupEventFinishApi>("boosterEvent", 1);
}

Task<> OpenLives(Client& client) {
    co_await client.Ask<LifeDataGetApi>();
    co_await client.Ask<LifeInboxApi>(std::vector{1});
    co_await client.Ask<LifeCompleteApi>(std::vector{1});
}

// Has a function of its own because a string literal can't be a template argument of Ask.
Task<> DeleteAccount(Client& client) { co_await client.Ask<AuthV2OblivionApi>("phone"); }

/// The social network's answers.
Task<> ReadUsers(Client& client) {
    // The parsers share one text and run in this order; an exception from one keeps it from those
    // after it.
    const std::string text = co_await client.Resolve<Downloader>()->Get("http://users", {});
    SocialUserParser::ParseUsers(text);
    SocialUserParser::ParseFriends(text);
    SocialUserParser::ParseProfileUsers(text);
}

// The position is the letter: 'a' is TakeOverCloudCopy, 'd' is CompareMapOfPacks. Add new calls at
// the end, though even that changes the remainder for bytes outside the table's letters.
constexpr Task<> (*Calls[])(Client&) = {
    TakeOverCloudCopy,
    Upload,
    TakeOverConfig,
    CompareMapOfPacks,
    AskFriends,
    GoThroughGroups,
    OpenLives,
    ReadUsers,
    Ask<AuthorizationV2Api>,
    Ask<GetPlatformListApi>,
    Ask<GetProgressListApi>,
    Ask<SetProgressActiveApi, 1>,
    DeleteAccount,
};

} // namespace

/// An answer, below the letter of the call that gets it.
void Read(std::string_view input) {
    if (input.empty()) return;
    Clock::UseSteps();
    // Many inputs run in one process, so what the last one stored has to go.
    Preferences::DeleteAll();
    DefaultServerSettings::Choose("http://127.0.0.1:9/");
    const auto server = std::make_shared<Parrot>(input.substr(1));
    // The handler passed in is ignored, so requests stop at Parrot. The order of the locals
    // matters: call refers to client, and the lambda to server, and each is destroyed before what
    // it refers to.
    const Subscription wire = HttpClientFactory::AddDelegatingHandler([&](auto) { return server; });
    Client client;
    // With 13 calls, 'n' wraps round to the first. A byte below 'a' becomes a huge size_t, which
    // the remainder brings back into range.
    Task<> call = Calls[size_t(input[0] - 'a') % std::size(Calls)](client);
    FrameLoop::StepUntil([&] { return call.IsDone(); });
    call.Result();
}

} // namespace Tallow
