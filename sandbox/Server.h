#pragma once
#include "sandbox/Faults.h"
#include "sandbox/State.h"

#include <httplib.h>

namespace Sandbox {

/// The sandbox on the wire. It works on one request at a time, and saves before it answers.
class Server {
public:
    /// `isControlled`: tests may set its date and order faults.
    Server(const fs::path& folder, bool isControlled);

    /// Takes its last port if that is free, else any; gives its address.
    std::string Bind();
    /// Answers until the process ends.
    void Serve() { _http.listen_after_bind(); }
    /// Ends the process between two requests.
    [[noreturn]] void Exit();

private:
    struct Reply {
        int status = 200;
        std::string type, body;
    };
    void Handle(const httplib::Request& request, httplib::Response& response);
    Reply Work(const httplib::Request& request, const std::optional<Fault>& fault);
    Reply AnswerCall(const httplib::Request& request, const std::optional<Fault>& fault);
    Reply AnswerDownload(const httplib::Request& request);
    void Control(const std::string& order, const json::value& argument);
    Time Now(const httplib::Request& request) const;

    StateFile _file;
    const bool _isControlled;
    Faults _faults;
    std::string _host;
    std::mutex _lock;
    httplib::Server _http;
};

} // namespace Sandbox
