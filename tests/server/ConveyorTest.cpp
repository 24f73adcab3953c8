/*
 * Sends server calls through the request classes, from the plain conveyor to the ones that sign or
 * authorise, with a scripted handler in place of the network. HttpClientFactory hands out that
 * handler while the fixture lives; it answers from a queue and records each message with its time.
 * The clock moves in steps, so Finish has to drive the frame loop until a task is done. Tests
 * mostly queue answers, make a call, then check both the outcome and what was sent. The masking of
 * credentials is tested separately, on plain text.
 */
#include "framework/container/Container.h"
#include "framework/core/DebugBuild.h"
#include "platform/core/FrameLoop.h"
#include "server/CommunicationModule.h"
#include "server/calls/ServerCall.h"
#include "server/transport/ApiLogger.h"
#include "server/transport/CredentialMask.h"
#include "server/transport/SharedStaticData.h"
#include "tests/framework/LogLines.h"

#include <gmock/gmock.h>

namespace Tallow {
namespace {

using testing::HasSubstr, testing::Not;

/// A server that gives its answers in turn, each after 300 ms, and then is gone.
struct ScriptedServer : IHttpMessageHandler {
    Task<HttpAnswer> Send(HttpMessage message) override {
        // Recorded before the wait, so a request that fails or is cancelled counts as sent too.
        Messages.push_back(message);
        Times.push_back(Clock::RealTime());
        co_await RealMilliseconds(300, message.Cancellation);
        // Looked up after the wait, so an answer may still be queued while the request is under
        // way.
        if (Answers.empty()) throw HttpRequestException("Nobody is there");
        HttpAnswer answer = Answers.front();
        Answers.pop_front();
        co_return answer;
    }
    std::deque<HttpAnswer> Answers;
    std::vector<HttpMessage> Messages;
    std::vector<double> Times;
};

struct ConveyorTest : testing::Test {
    ConveyorTest() {
        Clock::UseSteps();
        CommunicationModule().Build(Services);
    }
    template <class T>
    T Finish(Task<T> task) {
        FrameLoop::StepUntil([&] { return task.IsDone(); });
        // Throws what the task failed with, which the tests for exceptions rely on.
        return task.Result();
    }
    IRequestConveyor& Plain() { return *Services.Resolve<RequestConveyor>(); }
    static RpcCall Call() { return MakeServerCall("v1/Test/go", {}, ""); }
    void Answer(std::string body, int status = 200, std::string type = "application/json") {
        Server->Answers.push_back({status, type, body});
    }
    /// "Type: message"
    std::string FailureOf(RpcCall call) {
        ApiResponse response = Finish(Plain().MakeRawRequest(std::move(call)));
        return response.Failure
                   ? ErrorInfo(response.Failure).Type + ": " + ErrorInfo(response.Failure).Message
                   : "";
    }

    Container Services;
    std::shared_ptr<ScriptedServer> Server = std::make_shared<ScriptedServer>();
    // Declared last, so it is in place before the constructor builds the services, and the handler
    // is taken out before the server that it hands out goes.
    Subscription Wire = HttpClientFactory::AddDelegatingHandler([this](auto) { return Server; });
};

constexpr const char* Banned =
    R"({"success": false, "lastVersion": "9.1", "error": {"code": 1026, "exception": "UserBanned", "text": "banned"}})";

} // namespace

TEST_F(ConveyorTest, TellsEachKindOfFailureApart) {
    // An error in the body outweighs both the HTTP status and the success flag: the first case is
    // read in spite of its status 500, and the second fails with code 1003 although it says
    // success. A body that isn't JSON is quoted in the message.
    const std::pair<HttpAnswer, const char*> cases[] = {
        {{500, "application/json", Banned},
         "ApiResponseException: Server returned following error code: 1026 with message: [UserBanned]: "
         "banned"},
        {{200, "", R"({"success": true, "error": {"code": 1003}})"}, "error code: 1003"},
        {{502, "text/html", "<h1>Gateway</h1>"}, "\n\n<h1>Gateway</h1>"},
        {{200, "", "null"}, "BadResponseException: Response object or data is null"},
        {{200, "", R"({"success": false})"}, "BadResponseException: Unexpected error occured."},
        {{200, "", "[]"}, "BadResponseException: Expected an object"},
    };
    for (const auto& [answer, failure] : cases) {
        Server->Answers = {answer};
        EXPECT_THAT(FailureOf(Call()), HasSubstr(failure));
    }
    // The banned answer has set this static value; the exchange also resets it for later tests.
    EXPECT_EQ(std::exchange(SharedStaticData::LastClientVersion, ""), "9.1");
    // Each case has used up its answer, so now the server is gone.
    EXPECT_THAT(FailureOf(Call()),
                HasSubstr("NoResponseException: Http request timeout. e: Nobody is there"));

    RpcCall strict = Call();
    // With this off, the status 500 alone makes the call fail, although the body is the same as in
    // the first case.
    strict.Address.ExpectNonSuccessStatusCode = false;
    Answer(Banned, 500);
    EXPECT_THAT(FailureOf(strict), HasSubstr("local: False, StatusCode: 500"));
}

TEST_F(ConveyorTest, DataOfAnotherShapeIsABadResponse) {
    // A readable JSON body is accepted even when the type says HTML.
    Answer(R"({"success": true, "data": {"a": 1}})", 200, "text/html");
    EXPECT_EQ(Finish(Plain().MakeRequest<std::map<std::string, int>>(Call())).at("a"), 1);
    Answer(R"({"success": true, "data": {"a": 1}})");
    EXPECT_THROW(Finish(Plain().MakeRequest<std::vector<int>>(Call())), BadResponseException);
}

TEST_F(ConveyorTest, AnAllowedCodeIsAnAnswer) {
    RpcCall call = Call();
    call.AllowedErrorCodes = {1026};
    Answer(Banned);
    EXPECT_EQ(Finish(Plain().MakeRequestSafe(call)).ErrorCode, 1026);
    call.AllowedErrorCodes = {1025};
    Answer(Banned);
    EXPECT_THROW(Finish(Plain().MakeRequestSafe(call)), ApiResponseException);
}

TEST_F(ConveyorTest, RepeatsOnlyWhatAllowsItAndGotNoResponse) {
    // Two entries allow two repeats, so up to three attempts.
    Services.Resolve<GameHttpSettings>()->MinimalResponseTimesInMs = {1000, 2000};
    RpcCall call = Call();
    FailureOf(call);
    call.IsRetryAllowed = true;
    Answer(Banned);
    FailureOf(call);
    // One message each: the first call may not repeat, and the second got a response, even if an
    // error. Emptying Times lets the indexes below start at 0.
    ASSERT_EQ(std::exchange(Server->Times, {}).size(), 2u);

    FailureOf(call);
    ASSERT_EQ(Server->Times.size(), 3u);
    // The times count from the start of one attempt to the start of the next. An attempt takes 0.3
    // seconds, so about 0.7 is waited before the second and 1.7 before the third.
    EXPECT_NEAR(Server->Times[1] - Server->Times[0], 1, 0.05);
    EXPECT_NEAR(Server->Times[2] - Server->Times[1], 2, 0.05);
}

TEST_F(ConveyorTest, PlacesDataInTheUrlOrInAForm) {
    JsonValue data = ParseJson(R"({"ids": [1, 2], "none": null, "name": "a b&ë"})");
    // A list repeats its name for each item and null is left out. The address already has a query,
    // so the data follows after an ampersand. A space becomes %20 here but a plus in a form, and ë
    // is escaped as its two UTF-8 bytes.
    HttpMessage get = HttpRequest(HttpMethod::Get, "u?x=1", data, RequestPlacement::QueryString).ToMessage();
    EXPECT_EQ(get.Url + get.Body, "u?x=1&ids=1&ids=2&name=a%20b%26%C3%AB");
    HttpMessage put = HttpRequest(HttpMethod::Put, "u", data, RequestPlacement::WebForms).ToMessage();
    EXPECT_EQ(put.Url + " " + put.Body, "u ids=1&ids=2&name=a+b%26%C3%AB");
    // A GET has no body to put a form in, so the address is refused when it is made.
    EXPECT_THROW(RpcAddress(nullptr, "u", RequestPlacement::WebForms, HttpMethod::Get), ArgumentError);
}

TEST_F(ConveyorTest, AThrottleQueuesAndDisposalEndsAll) {
    // Lets one request through at a time. It is registered before HttpService is resolved, so that
    // the service gets this one.
    Services.RegisterInstance<HttpThrottler>(std::make_shared<HttpThrottler>(1));
    HttpService& service = *Services.Resolve<HttpService>();
    Task<HttpResponse> first = service.GetStringResponse({}), second = service.GetStringResponse({}),
                       third = service.GetStringResponse({});
    EXPECT_EQ(Server->Messages.size(), 1u);
    Finish(std::move(first));
    // Long enough for the second to be sent, too short for its 300 ms to pass.
    FrameLoop::StepFor(0.1);
    EXPECT_EQ(Server->Messages.size(), 2u);

    Answer("{}"); // it would come, but nobody waits for it
    service.Dispose();
    // The second was under way and is broken off, the third was still queued and is never sent,
    // and a request made after the disposal is cancelled at once, with no frame needed.
    EXPECT_FALSE(Finish(std::move(second)).IsSuccessful());
    EXPECT_TRUE(Finish(std::move(third)).IsCanceled());
    EXPECT_TRUE(service.GetStringResponse({}).Result().IsCanceled());
    EXPECT_EQ(Server->Messages.size(), 2u);
}

TEST_F(ConveyorTest, WithoutATokenNothingIsSent) {
    Services.Resolve<CredentialsService>()->DeleteCredentials();
    // The missing token is noticed before the request goes out, so the server sees no message.
    EXPECT_THROW(Finish(Services.Resolve<ServerRequestWithAuthV2AtDecorator>()->MakeRequestSafe(Call())),
                 NotFoundAccessTokenException);
    EXPECT_THAT(Server->Messages, testing::IsEmpty());
}

TEST_F(ConveyorTest, OnlyTestersGetABadNetwork) {
    IRequestConveyor& signing = *Services.Resolve<ServerRequestConveyorDecorator>();
    SharedStaticData::BadNetworkSettings = {100, BadNetworkSettings::ApiResponse, 1004, 2000};
    // Without a debug build the settings are ignored: the call really goes out and finds nobody.
    EXPECT_THROW(Finish(signing.MakeRequestSafe(Call())), NoResponseException);
    DebugBuild::Set(true);
    EXPECT_THROW(Finish(signing.MakeRequestSafe(Call())), ApiResponseException);
    // 0.3 seconds for the real attempt and 2 for the simulated one, which sends nothing, so the
    // count of messages stays at 1.
    EXPECT_NEAR(Clock::RealTime(), 2.3, 0.1);
    EXPECT_EQ(Server->Messages.size(), 1u);
    DebugBuild::Set(false);
    // The settings are static and would otherwise reach later tests.
    SharedStaticData::BadNetworkSettings = {};
}

TEST_F(ConveyorTest, ABrokenAnswerGivesNoTokenAway) {
    // The answer breaks off inside the token, so it can't be parsed and the masking has to work on
    // text without a closing quote.
    Answer(R"({"success": true, "data": {"userId": 7, "accessToken": "SECRET)");
    ApiResponse response = Finish(Services.Resolve<ServerRequestWithAuthV2AtDecorator>()->MakeRawRequest(
        MakeServerCall("v1/Test/go", {{"platformToken", "SECRET"}}, "SECRET")));
    for (const std::string& text : {ErrorText(response.Failure), Join(LogLines::Take(), "\n"),
                                    HttpResponseHolder::GetLastResponses()}) {
        // Shows that the text does contain the answer; without this, an empty text would pass the
        // next check.
        EXPECT_THAT(text, HasSubstr("userId"));
        EXPECT_THAT(text, Not(HasSubstr("SECRET")));
    }
}

TEST(CredentialMaskTest, GoesByTheMembersNames) {
    // Only strings are masked, even empty ones, while null and numbers stay. Names must match in
    // full, so "cat" and "updated_at" are left alone though they end in "at". In JSON quoted
    // within a string, the backslash before the closing quote goes with the value.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"at":null,"atn":"x.y","cp":1})", R"({"at":null,"atn":"***","cp":1})"},
        {"{\n  \"deviceId\" : \"x\",\n  \"deviceToken\": \"\"}",
         "{\n  \"deviceId\" : \"***\",\n  \"deviceToken\": \"***\"}"},
        {R"("text": "got {\"atn\":\"x\"}")", R"("text": "got {\"atn\":\"***"}")"},
        {"u?at=x&cat=y&atn=z", "u?at=***&cat=y&atn=***"},
        {R"({"updated_at":"5"} at noon, "at")", R"({"updated_at":"5"} at noon, "at")"},
    };
    for (const auto& [text, masked] : cases) EXPECT_EQ(MaskCredentials(text), masked);
}

} // namespace Tallow
