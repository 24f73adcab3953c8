#include "framework/helpers/Curl.h"
#include "platform/core/Exception.h"

namespace Tallow {
namespace {

constexpr long TimeOut = 10'000; // milliseconds

size_t Append(char* bytes, size_t size, size_t count, void* text) {
    static_cast<std::string*>(text)->append(bytes, size * count);
    return size * count;
}

} // namespace

Curl::Curl(const std::string& url) {
    Set(CURLOPT_URL, url.c_str());
    Set(CURLOPT_TIMEOUT_MS, TimeOut);
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_FAILONERROR, 1L);
    Set(CURLOPT_ERRORBUFFER, _reason);
    Set(CURLOPT_WRITEFUNCTION, Append);
    Set(CURLOPT_WRITEDATA, &_answer);
}

void Curl::SetList(CURLoption option, const std::vector<std::string>& items) {
    curl_slist* list = nullptr;
    for (const std::string& item : items) list = curl_slist_append(list, item.c_str());
    Set(option, _lists.emplace_back(list).get());
}

curl_mime* Curl::Mime() {
    if (!_mime) _mime.reset(curl_mime_init(_transfer.get()));
    return _mime.get();
}

std::string Curl::Perform() {
    if (_mime) Set(CURLOPT_MIMEPOST, _mime.get());
    if (CURLcode result = curl_easy_perform(_transfer.get()); result != CURLE_OK)
        throw Exception(_reason[0] ? _reason : curl_easy_strerror(result));
    return std::move(_answer);
}

} // namespace Tallow
