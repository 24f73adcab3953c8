/*
 * Fetches one address with a client of its own and hands back the body of a 2xx answer; any other
 * status is raised.
 */
#include "server/transport/Downloader.h"

namespace Tallow {

Task<std::string> Downloader::Get(std::string url, DownloadLimits limits, std::string bearerToken) const {
    HttpClient client = Clients->Create();
    // Replaces the game's timeout, which Create has put in.
    client.Timeout = limits.Seconds;
    HttpMessage message{.Url = std::move(url), .MaxBytes = limits.MaxBytes};
    if (!bearerToken.empty()) message.Headers.push_back("Authorization: Bearer " + bearerToken);
    HttpAnswer answer = co_await client.Send(std::move(message));
    answer.EnsureSuccessStatusCode();
    co_return std::move(answer.Body);
}

} // namespace Tallow
