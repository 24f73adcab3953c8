/*
 * Answers HTTP requests on the loopback address, for which Bind must run before Serve. Connections
 * have threads of their own, but Handle holds one lock while it picks a fault, works and saves, so
 * requests change the state one after another; waiting and sending come after the lock. Work sends
 * a request on to the downloads, the control orders or AnswerCall. Faults act at three stages:
 * Work replaces the answer, AnswerCall refuses or declines, and Handle delays, damages or cuts
 * what is sent.
 */
#include "sandbox/Server.h"

#include "sandbox/Calls.h"
#include "sandbox/Packs.h"
#include "sandbox/Season.h"
#include "sandbox/SocialNetwork.h"

namespace Sandbox {
namespace {

constexpr const char* Loopback = "127.0.0.1";
constexpr const char* JsonType = "application/json";
constexpr const char* HtmlType = "text/html; charset=utf-8";
constexpr size_t LargestRequest = 8 << 20;
constexpr std::chrono::seconds Silence(7); // longer than the game waits

bool Is(const std::optional<Fault>& fault, FaultKind kind) { return fault && fault->kind == kind; }

json::value ErrorOf(const Refusal& refusal) {
    return {{"code", refusal.code}, {"exception", refusal.name}, {"text", refusal.text}};
}

/// A thread for each connection: those that say nothing hold nobody up.
struct Connections : httplib::TaskQueue {
    using Taken = decltype(std::declval<TaskQueue&>().enqueue(nullptr)); // nothing, or later a bool
    Taken enqueue(std::function<void()> serve) override {
        // The thread is detached and shutdown waits for none, so the Server must outlive its
        // connections.
        std::thread(std::move(serve)).detach();
        // Compiles for either type: a cast to void drops the value, and a bool says that the task
        // was accepted.
        return Taken(true);
    }
    void shutdown() override {}
};

/// The library bounds only a body that tells its size, and neither a packed nor a trickling one.
httplib::Server::HandlerResponse RefuseUnboundedBody(const httplib::Request& request,
                                                     httplib::Response& response) {
    // The declared length is what set_payload_max_length can be checked against; a GET may leave
    // it out.
    const bool isBounded = !request.has_header("Content-Encoding") &&
                           !request.has_header("Transfer-Encoding") &&
                           (request.method == "GET" || request.has_header("Content-Length"));
    if (isBounded) return httplib::Server::HandlerResponse::Unhandled;
    response.status = 411; // its length is required
    return httplib::Server::HandlerResponse::Handled;
}

/// Promises the whole body and sends half of it.
void SendCutOff(httplib::Response& response, const std::string& type, std::string body) {
    // Read before the capture moves `body` away. A body of 100 bytes is announced as 100, and 50
    // are sent.
    size_t size = body.size();
    response.set_content_provider(size, type,
                                  [body = std::move(body)](size_t, size_t, httplib::DataSink& sink) {
                                      sink.write(body.data(), body.size() / 2);
                                      // Tells the library to give up, so the connection ends short
                                      // of the promised size.
                                      return false;
                                  });
}

} // namespace

Server::Server(const fs::path& folder, bool isControlled) : _file(folder), _isControlled(isControlled) {
    auto handle = [this](const httplib::Request& request, httplib::Response& response) {
        Handle(request, response);
    };
    _http.Get("/.*", handle).Post("/.*", handle);
    _http.new_task_queue = [] { return new Connections; };
    _http.set_pre_routing_handler(RefuseUnboundedBody);
    // With one request per connection, its thread ends after the answer.
    _http.set_payload_max_length(LargestRequest).set_keep_alive_max_count(1).set_tcp_nodelay(true);
    _http.set_socket_options([](socket_t socket) { // the library's own would share a port that is in use
        int yes = 1;
        // Lets a restarted server bind its port again while old connections still linger on it.
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
}

std::string Server::Bind() {
    // A reference into the state, so the port that is found gets saved and is tried first at the
    // next start; 0 stands for none yet.
    int& port = _file.Get().port;
    if (port == 0 || !_http.bind_to_port(Loopback, port)) port = _http.bind_to_any_port(Loopback);
    if (port <= 0) throw std::runtime_error("there is no port to listen on");
    _host = std::string(Loopback) + ":" + std::to_string(port);
    _file.Save();
    return "http://" + _host + "/";
}

void Server::Exit() {
    // Waits for the request at work and is not released again, so no other can begin and the last
    // save is complete. A reply that is still being sent may be cut off.
    _lock.lock();
    std::_Exit(0);
}

void Server::Handle(const httplib::Request& request, httplib::Response& response) {
    std::unique_lock lock(_lock);
    // Control orders use up no fault, so a waiting one is kept for other requests.
    auto fault = request.path.starts_with("/control/") ? std::nullopt : _faults.TakeFor(request.path);
    Reply reply = Work(request, fault);
    _file.Save();
    lock.unlock();

    // The lock is free by now, so a silent answer doesn't hold up other requests.
    if (Is(fault, FaultKind::Silence)) std::this_thread::sleep_for(Silence);
    // Of 300 bytes, those from 100 to 149 are changed. The length stays right, so the damage shows
    // in the content alone.
    if (Is(fault, FaultKind::Damage))
        for (size_t i = reply.body.size() / 3; i < reply.body.size() / 2; ++i) reply.body[i] ^= 0x55;
    response.status = reply.status;
    // Both are cut alike here. The difference lies in Work, which skips the call for CutBefore but
    // carries it out for CutAfter, so that its changes are saved though the answer is lost.
    if (Is(fault, FaultKind::CutBefore) || Is(fault, FaultKind::CutAfter))
        SendCutOff(response, reply.type, std::move(reply.body));
    else
        response.set_content(reply.body, reply.type);
}

Server::Reply Server::Work(const httplib::Request& request, const std::optional<Fault>& fault) {
    // The faults up to CutBefore return ahead of the real work, so they leave the state as it was.
    if (Is(fault, FaultKind::BadGateway)) return {502, HtmlType, "<html><h1>502 Bad Gateway</h1></html>"};
    if (Is(fault, FaultKind::Answer)) return {200, JsonType, fault->body};
    if (Is(fault, FaultKind::Silence) || Is(fault, FaultKind::CutBefore)) return {200, JsonType, "{}"};
    if (request.method == "GET") return AnswerDownload(request);
    // Without control, a path below /control/ is handled as an ordinary call.
    if (!_isControlled || !request.path.starts_with("/control/")) return AnswerCall(request, fault);
    Control(fs::path(request.path).filename(), json::parse(request.body));
    return {200, JsonType, "{}"};
}

Server::Reply Server::AnswerCall(const httplib::Request& request, const std::optional<Fault>& fault) {
    Call call{_file.Get(), _file.Folder(), _host, Now(request)};
    json::object answer{{"timestamp", call.now}};
    if (!_faults.lastVersion.empty()) answer["lastVersion"] = _faults.lastVersion;
    // Parsing stands inside, so a malformed body becomes an error in the answer. Nothing is rolled
    // back: what a call changed before it threw is saved by Handle, so handlers need to check
    // before they change.
    try {
        if (Is(fault, FaultKind::Error)) throw Refusal{fault->code, "Fault", "as ordered"};
        if (_faults.isBanned) throw Refusal{1026, "UserBanned", "banned"};
        // The shape that Profiles::Set gives for an outdated version, without the call being
        // tried.
        json::value data = Is(fault, FaultKind::Decline)
                               ? json::value{{"success", 0}, {"version", 0}}
                               : Answer(call, request.path.substr(1), json::parse(request.body).as_object());
        answer["data"] = std::move(data);
    } catch (const Refusal& refusal) {
        answer["error"] = ErrorOf(refusal);
    } catch (const std::exception& error) {
        answer["error"] = ErrorOf(Refusal::BadRequest(error.what()));
    }
    bool isAnswered = answer.contains("data");
    answer["success"] = isAnswered;
    return {isAnswered ? 200 : 400, JsonType, json::serialize(answer)};
}

Server::Reply Server::AnswerDownload(const httplib::Request& request) {
    auto found = [](const char* type, std::optional<std::string> body) {
        return body ? Reply{200, type, std::move(*body)} : Reply{404, HtmlType, "There is nothing here."};
    };
    fs::path path = request.path, packs = _file.Folder() / "packs";
    fs::path folder = path.parent_path();
    // Must come before the next test, which would look for a pack with the digest "map".
    if (path == "/packs/map.json") return found(JsonType, json::serialize(Packs::Map(packs)));
    // The stem of "/packs/DIGEST.zip" is the digest. The "?SIZE" that Map adds is a query and no
    // part of `request.path`.
    if (folder == "/packs") return found("application/zip", Packs::FindArchive(packs, path.stem()));
    if (folder == "/pages") return found(HtmlType, Content::ReadPage(path.filename()));
    if (folder == "/pictures" && Content::Get().portraits.contains(path.stem()))
        return found("image/png", ReadFile(Content::Get().portraits.at(path.stem())));
    if (!request.path.starts_with("/social/")) return found(HtmlType, {});

    // The token is what follows the first space, "abc" in "Bearer abc". Without a space, npos + 1
    // is 0 and the whole header is taken.
    std::string authorization = request.get_header_value("Authorization");
    SocialRequest social{request.path.substr(std::strlen("/social/")), request.params,
                         authorization.substr(authorization.find(' ') + 1), _host, Now(request)};
    return found(JsonType, json::serialize(AnswerSocially(social, _file.Get())));
}

// "heal" drops the ban and the last version along with the waiting faults. "withoutRests" replaces
// the name set before instead of adding to it. "empty" keeps the port, so the next start can have
// the same address. An unknown order throws, and Handle then doesn't save.
void Server::Control(const std::string& order, const json::value& argument) {
    State& state = _file.Get();
    if (order == "fault")
        _faults.waiting.push_back(json::value_to<Fault>(argument));
    else if (order == "ban")
        _faults.isBanned = argument.as_bool();
    else if (order == "lastVersion")
        _faults.lastVersion = argument.as_string();
    else if (order == "heal")
        _faults = {};
    else if (order == "voidTokens")
        ++state.tokenGeneration;
    else if (order == "revokeSignIns")
        ++state.signInGeneration;
    else if (order == "upload") // by a device that nobody has at hand
        state.profiles.at(Number(argument, "profile")).TakeCopy(argument.at("copy"), std::time(nullptr));
    else if (order == "withoutRests")
        Season::WithoutRests = {std::string(argument.as_string())};
    else if (order == "empty")
        state = {.port = state.port}, Season::WithoutRests.clear();
    else
        throw std::invalid_argument(order);
}

Time Server::Now(const httplib::Request& request) const {
    constexpr const char* DateHeader = "X-Sandbox-Date";
    // The date comes with the single request, so tests can move through time from one to the next.
    // Without control the header is ignored.
    if (_isControlled && request.has_header(DateHeader))
        return std::stoll(request.get_header_value(DateHeader));
    return std::time(nullptr);
}

} // namespace Sandbox
