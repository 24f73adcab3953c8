#pragma once
#include "platform/core/FrameLoop.h"
#include <arpa/inet.h>
#include <future>
#include <unistd.h>

namespace Tallow {

/// A server on a free port of this machine that follows a script.
class Listener {
public:
    /// Waits until what has come ends with the first text, then sends the second.
    using Turn = std::pair<std::string, std::string>;

    Listener() {
        setenv("no_proxy", "127.0.0.1", 1);
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(_socket, 1);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        _port = ntohs(address.sin_port);
    }
    ~Listener() { close(_socket); }
    int Port() const { return _port; }
    std::string Url() const { return "http://127.0.0.1:" + std::to_string(_port); }

    static std::string HttpAnswer(const std::string& status, const std::string& body = "") {
        return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) +
               "\r\nConnection: close\r\n\r\n" + body;
    }

    /// Runs frames until one client has come and gone, and gives all that it said.
    std::string Serve(const std::vector<Turn>& script) {
        auto heard = std::async(std::launch::async, [&] { return Talk(script); });
        while (heard.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready)
            FrameLoop::Step(0.1);
        return heard.get();
    }

private:
    std::string Talk(const std::vector<Turn>& script) const {
        int client = accept(_socket, nullptr, nullptr);
        std::string heard;
        auto hear = [&] {
            char part[4096];
            ssize_t count = read(client, part, sizeof part);
            if (count > 0) heard.append(part, size_t(count));
            return count > 0;
        };
        for (const auto& [awaited, answer] : script) {
            while (!heard.ends_with(awaited) && hear()) {
            }
            send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
        }
        shutdown(client, SHUT_WR);
        while (hear()) {
        }
        close(client);
        return heard;
    }

    int _socket = socket(AF_INET, SOCK_STREAM, 0);
    int _port;
};

} // namespace Tallow
