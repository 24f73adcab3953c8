/*
 * Queues log lines under a lock and posts them in batches, one JSON object per line. Flush empties
 * the queue into a task that posts on the pool; if that fails, lines go back to the front of the
 * queue. SetProperties and Flush use _properties without the lock, so both belong on one thread.
 */
#include "framework/logging/LogShipper.h"
#include "framework/helpers/Curl.h"
#include "platform/core/Waits.h"

namespace Tallow {
namespace {

constexpr size_t MostWaiting = 5000;

bool Post(const std::string& url, const std::string& token, const std::string& body) try {
    Curl post(url);
    post.SetList(CURLOPT_HTTPHEADER,
                 {"Content-Type: application/x-ndjson", "Authorization: Bearer " + token});
    post.Set(CURLOPT_POSTFIELDSIZE, long(body.size()));
    // curl keeps just the pointer, so body has to live until Perform is done.
    post.Set(CURLOPT_POSTFIELDS, body.c_str());
    post.Perform();
    return true;
} catch (const Exception&) {
    return false; // not logged: that would be one more line to ship
}

} // namespace

void LogShipper::Write(const std::string& line) {
    std::lock_guard lock(_lock);
    _waiting.push_back(line);
    if (_waiting.size() > MostWaiting) _waiting.pop_front();
}

void LogShipper::SetProperties(Properties properties) { _properties = std::move(properties); }

void LogShipper::Flush() {
    std::vector<std::string> lines;
    {
        std::lock_guard lock(_lock);
        if (_waiting.empty() || !_sending.IsEmpty()) return;
        lines.assign(_waiting.begin(), _waiting.end());
        _waiting.clear();
    }
    // Outside the lock, which Send takes itself when a post has failed.
    _sending.Run(Send(std::move(lines), _properties));
}

Task<> LogShipper::Send(std::vector<std::string> lines, Properties properties) {
    std::string body;
    for (const std::string& line : lines) {
        JsonObject entry;
        for (const auto& [key, value] : properties) entry[key] = value;
        // Set last, so a property called "message" can't replace the line.
        entry["message"] = line;
        body += PrintJson(entry) + "\n";
    }
    auto post = [url = _url, token = _token, body = std::move(body)] { return Post(url, token, body); };
    bool isSent = co_await OnPool(std::move(post));
    if (isSent) co_return;
    std::lock_guard lock(_lock);
    // With 4000 lines waiting and 3000 unsent there is room for 1000: the newest of the unsent
    // return, ahead of the later lines.
    size_t room = MostWaiting - std::min(MostWaiting, _waiting.size());
    _waiting.insert(_waiting.begin(), lines.end() - std::ptrdiff_t(std::min(room, lines.size())),
                    lines.end());
}

} // namespace Tallow
