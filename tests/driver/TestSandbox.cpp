/*
 * Runs a local server in a child process and lets tests steer it. One process serves the whole
 * test program, while each TestSandbox starts it if needed, heals it, and puts a handler into the
 * game's HTTP path that stamps the date, records addresses and delays answers. Faults are ordered
 * from the server by control requests, but holds and the plug work on the game's side. The server
 * must have been started before any order, since its address is known only from its first line of
 * output.
 */
#include "tests/driver/TestSandbox.h"

#include "framework/core/DateTimeExtensions.h"
#include "framework/helpers/Curl.h"
#include "platform/core/Files.h"
#include "platform/core/Waits.h"
#include "server/transport/DeviceConnection.h"
#include "server/transport/HttpClientFactory.h"

#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace Tallow {
namespace {

/// The one sandbox of this test program. It ends with it, since its input does.
class SandboxProcess {
public:
    static SandboxProcess& Instance() {
        static SandboxProcess process;
        return process;
    }
    ~SandboxProcess() {
        // The process goes first, so that it can't write into the folder while that is removed.
        // Kill alone leaves the folder, and the next Start hands over the same one.
        Kill();
        std::filesystem::remove_all(Folder);
    }

    void Start() {
        if (_id) return;
        int input[2], output[2];
        // Close-on-exec keeps the child from inheriting our ends. With a copy of the writing end
        // of its own input it would never see that input end, even after this program is gone.
        if (pipe2(input, O_CLOEXEC) != 0 || pipe2(output, O_CLOEXEC) != 0)
            throw Exception("There is no pipe");
        Spawn(input[0], output[1]);
        // The child has its own copies by now. If the writing end of the output stayed open here,
        // the read below would wait forever for a child that died without a word.
        close(input[0]);
        close(output[1]);
        _input = input[1];
        Address.clear();
        // The child's first line is its address. End of output stops the loop too, and an empty
        // address then means that the start failed.
        for (char letter; read(output[0], &letter, 1) == 1 && letter != '\n';) Address += letter;
        close(output[0]);
        if (Address.empty()) throw Exception("The sandbox didn't start");
    }
    void Kill() {
        if (!_id) return;
        kill(_id, SIGKILL);
        // Waiting reaps the child, and the id is set to 0 with it, so a second Kill does nothing
        // and Start may run again.
        waitpid(std::exchange(_id, 0), nullptr, 0);
        close(_input);
    }

    // The process id keeps test programs that run at the same time apart.
    const std::filesystem::path Folder =
        std::filesystem::temp_directory_path() / Format("tallowmere-sandbox-{0}", getpid());
    std::string Address;

private:
    void Spawn(int input, int output) {
        // It is built below the folder that holds the tests and the gallery.
        std::string program =
            std::filesystem::read_symlink("/proc/self/exe").parent_path() / "sandbox/sandbox";
        std::string folder = Folder, control = "--control";
        char* arguments[] = {program.data(), folder.data(), control.data(), nullptr};
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, input, STDIN_FILENO);
        posix_spawn_file_actions_adddup2(&actions, output, STDOUT_FILENO);
        // After a failure nobody holds the output's writing end once Start closes it, so Start
        // reads nothing and throws.
        if (posix_spawn(&_id, program.c_str(), &actions, nullptr, arguments, environ) != 0) _id = 0;
        posix_spawn_file_actions_destroy(&actions);
    }

    pid_t _id = 0;
    int _input = -1;
};

std::chrono::microseconds SteppedRealTime() {
    return std::chrono::microseconds(std::llround(Clock::RealTime() * 1e6));
}

} // namespace

/// Between the game and the wire: tells the sandbox the date, and holds answers back.
class TestSandbox::Line : public IHttpMessageHandler {
public:
    Line(TestSandbox& sandbox, std::shared_ptr<IHttpMessageHandler> inner)
        : _sandbox(sandbox), _inner(std::move(inner)) {}

    Task<HttpAnswer> Send(HttpMessage message) override {
        // The date moves on with real time from where it stood at construction. Made at 12:00:00
        // when the real time is 10 s, `_dateAtZero` is 11:59:50, and at 70 s the sum is 12:01:00.
        int date = DateTimeExtensions::ToIntDate(_sandbox._dateAtZero + SteppedRealTime());
        message.Headers.push_back(Format("X-Sandbox-Date: {0}", date));
        message.IsInStep = true;
        // Requests made while unplugged aren't recorded, so CountOf leaves them out.
        if (DeviceConnection::IsAvailable()) _sandbox._requests.push_back(message.Url);
        // The game's own timeout is kept here, before the message gets another and is moved away.
        double held = TakeHold(message.Url), timeout = message.Timeout;
        // With a silent fault about, the short timeout stays, or the game would wait a minute for
        // an answer that doesn't come.
        if (!_sandbox._isSilenced) message.Timeout = 60; // real seconds, of which a busy machine takes many
        HttpAnswer answer = co_await _inner->Send(std::move(message));
        // The answer is already here, so the server has done its part even if the game sees a
        // timeout. Held for 30 s with a timeout of 10, the request fails after 10; held for 3, it
        // succeeds after 3.
        if (held > 0) co_await RealMilliseconds(std::min(held, timeout) * 1000);
        if (held > timeout) throw HttpRequestException("Operation timed out");
        co_return answer;
    }

private:
    double TakeHold(std::string_view url) {
        // The first matching hold with a count left is used, one per request. Used-up entries stay
        // in the list and are passed over.
        for (HeldPath& held : _sandbox._held)
            if (held.Count > 0 && url.find(held.Path) != url.npos) return --held.Count, held.Seconds;
        return 0;
    }

    TestSandbox& _sandbox;
    std::shared_ptr<IHttpMessageHandler> _inner;
};

TestSandbox::TestSandbox() : _dateAtZero(Clock::UtcNow() - SteppedRealTime()) {
    Start();
    // Clears the faults that an earlier test may have left in the shared process; it needs the
    // address from Start.
    Heal();
    if (!Stays) {
        Order("empty");
        for (const char* name : {"packs", "feedback.jsonl"}) std::filesystem::remove_all(Folder() / name);
    }
    _line = HttpClientFactory::AddDelegatingHandler(
        [this](auto inner) { return std::make_shared<Line>(*this, std::move(inner)); });
}

// The plug is a global switch, so it would stay pulled for the next test.
TestSandbox::~TestSandbox() { Unplug(false); }

std::string TestSandbox::Address() const { return SandboxProcess::Instance().Address; }
std::filesystem::path TestSandbox::Folder() const { return SandboxProcess::Instance().Folder; }
void TestSandbox::Kill() { SandboxProcess::Instance().Kill(); }
void TestSandbox::Start() { SandboxProcess::Instance().Start(); }

JsonValue TestSandbox::State() const { return ParseJson(Files::Read(Folder() / "state.json").value()); }

JsonValue TestSandbox::CopyOf(int userId) const {
    JsonValue state = State();
    boost::json::error_code missing;
    const JsonValue* copy = state.find_pointer(Format("/profiles/{0}/copy/userData", userId), missing);
    // A null value stands for a player without a saved copy.
    return copy ? *copy : JsonValue();
}

int TestSandbox::CountOf(std::string_view path) const {
    return int(
        std::ranges::count_if(_requests, [&](const std::string& url) { return url.find(path) != url.npos; }));
}

void TestSandbox::Publish(const std::string& key, const std::string& name, std::string_view content) {
    Files::Write(Folder() / "packs" / key / name, content);
}

void TestSandbox::Break(const std::string& path, Fault fault, int count) {
    // Stays set until Heal, even if other faults are ordered later.
    _isSilenced |= fault == Fault::Silence;
    OrderFault(path, fault, count, 0, "");
}

void TestSandbox::Refuse(const std::string& path, int errorCode, int count) {
    OrderFault(path, Fault::Error, count, errorCode, "");
}

void TestSandbox::AnswerWith(const std::string& path, const std::string& body, int count) {
    OrderFault(path, Fault::Answer, count, 0, body);
}

void TestSandbox::Hold(const std::string& path, double seconds, int count) {
    _held.push_back({path, seconds, count});
}

void TestSandbox::Unplug(bool isUnplugged) { DeviceConnection::SetUnplugged(isUnplugged); }
void TestSandbox::Ban() { Order("ban", true); }
void TestSandbox::TellLastVersion(const std::string& version) { Order("lastVersion", WriteJson(version)); }
void TestSandbox::PlayElsewhere(int userId, const std::function<void(JsonValue&)>& change) {
    // Changes the server's present copy and uploads it, as another device would. Without a copy
    // `change` gets a null value.
    JsonValue copy = CopyOf(userId);
    change(copy);
    Order("upload", {{"profile", userId}, {"copy", {{"userData", copy}}}});
}
void TestSandbox::LetFollow(const std::string& event) { Order("withoutRests", WriteJson(event)); }
void TestSandbox::VoidTokens() { Order("voidTokens"); }
void TestSandbox::RevokeSignIns() { Order("revokeSignIns"); }

void TestSandbox::Heal() {
    // Both sides are reset: holds, silence and plug here, faults on the server. The recorded
    // requests stay, so CountOf goes on counting.
    _held.clear();
    _isSilenced = false;
    Unplug(false);
    Order("heal");
}

void TestSandbox::OrderFault(const std::string& path, Fault fault, int count, int code,
                             const std::string& body) {
    Order("fault",
          {{"path", path}, {"kind", EnumName(fault)}, {"count", count}, {"code", code}, {"body", body}});
}

void TestSandbox::Order(const std::string& order, const JsonValue& argument) {
    // The address must end in a slash, as the path is put right behind it.
    Curl request(Address() + "control/" + order);
    request.Set(CURLOPT_PROXY, "");
    request.SetList(CURLOPT_HTTPHEADER, {"Content-Type: application/json"});
    // This option makes curl copy the text, which is gone after this line.
    request.Set(CURLOPT_COPYPOSTFIELDS, PrintJson(argument).c_str());
    request.Perform();
}

} // namespace Tallow
