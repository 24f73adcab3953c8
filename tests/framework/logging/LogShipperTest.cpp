/*
 * Tests the shipper against a small HTTP server on the loopback interface. The server answers in a
 * second thread, while the test's own thread flushes the shipper and steps the frame loop. The
 * first request is refused with 503 and the second accepted, and both must carry the same lines.
 */
#include "framework/logging/LogShipper.h"
#include "platform/core/FrameLoop.h"
#include <arpa/inet.h>
#include <future>
#include <gmock/gmock.h>
#include <unistd.h>

using namespace Tallow;

namespace {

/// Takes what is posted to a port of this machine, one request after another.
class Listener {
public:
    Listener() {
        // The port is left at zero, so the system picks a free one; getsockname then fetches it
        // for Url.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(_socket, 1);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        _port = ntohs(address.sin_port);
    }
    ~Listener() { close(_socket); }
    std::string Url() const { return "http://127.0.0.1:" + std::to_string(_port); }

    std::string Answer(const char* status) {
        int client = accept(_socket, nullptr, nullptr);
        std::string request;
        char part[4096];
        // A request may come in several parts. Its body ends with a JSON object and a line break,
        // and that is taken for the end of the whole.
        while (!request.ends_with("}\n"))
            request.append(part, size_t(std::max<ssize_t>(read(client, part, sizeof part), 0)));
        // Without a body and with the connection closed, the answer is complete at once, and the
        // next request comes over a new connection that the next accept takes.
        std::string answer =
            std::string("HTTP/1.1 ") + status + "\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
        EXPECT_GT(write(client, answer.data(), answer.size()), 0);
        close(client);
        return request;
    }

private:
    int _socket = socket(AF_INET, SOCK_STREAM, 0);
    int _port;
};

} // namespace

TEST(LogShipper, SendsLinesWithTheirPropertiesAndKeepsWhatWasRefused) {
    Listener listener;
    LogShipper shipper(listener.Url(), "token");
    shipper.SetProperties({{"UserID", "7"}});
    shipper.Write("a");
    shipper.Write("b");
    std::vector<std::string> requests;
    for (const char* status : {"503 Busy", "200 OK"}) {
        auto request = std::async(std::launch::async, [&] { return listener.Answer(status); });
        // The wait is short because Flush and the steps run in this thread, and Answer can't
        // return before a request has arrived.
        while (request.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) {
            shipper.Flush();
            FrameLoop::Step(0.1);
        }
        requests.push_back(request.get());
    }
    // One JSON object for each line, with the properties before the message.
    const std::string lines = "{\"UserID\":\"7\",\"message\":\"a\"}\n{\"UserID\":\"7\",\"message\":\"b\"}\n";
    EXPECT_THAT(requests[0], testing::AllOf(testing::HasSubstr("Authorization: Bearer token"),
                                            testing::EndsWith("\r\n\r\n" + lines)));
    EXPECT_THAT(requests[1], testing::EndsWith("\r\n\r\n" + lines));
}
