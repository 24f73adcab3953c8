#include "framework/logging/LogShipper.h"
#include "platform/core/Waits.h"
#include <curl/curl.h>

namespace Tallow {
namespace {

constexpr size_t MostWaiting = 5000;
constexpr long TimeOut = 10; // seconds

bool Post(const std::string& url, const std::string& token, const std::string& body) {
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(), curl_easy_cleanup);
    curl_slist* headers = curl_slist_append(nullptr, "Content-Type: application/x-ndjson");
    headers = curl_slist_append(headers, ("Authorization: Bearer " + token).c_str());
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> keep(headers, curl_slist_free_all);
    curl_easy_setopt(curl.get(), CURLOPT_URL, url.c_str());
    curl_easy_setopt(curl.get(), CURLOPT_HTTPHEADER, headers);
    curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDSIZE, long(body.size()));
    curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDS, body.c_str());
    curl_easy_setopt(curl.get(), CURLOPT_TIMEOUT, TimeOut);
    curl_easy_setopt(curl.get(), CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(curl.get(), CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(
        curl.get(), CURLOPT_WRITEFUNCTION,
        +[](char*, size_t size, size_t count, void*) { return size * count; });
    return curl_easy_perform(curl.get()) == CURLE_OK;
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
    _sending.Run(Send(std::move(lines), _properties));
}

Task<> LogShipper::Send(std::vector<std::string> lines, Properties properties) {
    std::string body;
    for (const std::string& line : lines) {
        JsonObject entry;
        for (const auto& [key, value] : properties) entry[key] = value;
        entry["message"] = line;
        body += PrintJson(entry) + "\n";
    }
    auto post = [url = _url, token = _token, body = std::move(body)] { return Post(url, token, body); };
    bool isSent = co_await OnPool(std::move(post));
    if (isSent) co_return;
    std::lock_guard lock(_lock);
    size_t room = MostWaiting - std::min(MostWaiting, _waiting.size());
    _waiting.insert(_waiting.begin(), lines.end() - std::ptrdiff_t(std::min(room, lines.size())),
                    lines.end());
}

} // namespace Tallow
