/*
 * Wraps a libcurl handle: the constructor sets the common options, Append collects the answer
 * while the transfer runs, and TakeAnswer hands it out or throws. The handle keeps the addresses
 * of this object and its error buffer, so the object must stay in its place until the transfer
 * ends.
 */
#include "framework/helpers/Curl.h"
#include "platform/core/Exception.h"

namespace Tallow {
namespace {

constexpr long TimeOut = 10'000; // milliseconds

} // namespace

size_t Curl::Append(char* bytes, size_t size, size_t count, void* self) {
    auto& curl = *static_cast<Curl*>(self);
    // Returning fewer bytes than offered makes libcurl stop with CURLE_WRITE_ERROR, which
    // TakeAnswer reports as too long. With a limit of 10 and 8 bytes held, a block of 3 is
    // refused.
    if (size * count > curl._mostBytes - curl._answer.size()) return 0;
    curl._answer.append(bytes, size * count);
    return size * count;
}

Curl::Curl(const std::string& url) {
    Set(CURLOPT_URL, url.c_str());
    Set(CURLOPT_TIMEOUT_MS, TimeOut);
    Set(CURLOPT_NOSIGNAL, 1L);
    // Makes an HTTP status of 400 or more an error instead of an answer.
    Set(CURLOPT_FAILONERROR, 1L);
    Set(CURLOPT_ERRORBUFFER, _reason);
    Set(CURLOPT_WRITEFUNCTION, Append);
    Set(CURLOPT_WRITEDATA, this);
}

void Curl::SetList(CURLoption option, const std::vector<std::string>& items) {
    curl_slist* list = nullptr;
    for (const std::string& item : items) list = curl_slist_append(list, item.c_str());
    // libcurl doesn't copy the list, so _lists keeps it for as long as the handle may use it.
    Set(option, _lists.emplace_back(list).get());
}

curl_mime* Curl::Mime() {
    if (!_mime) _mime.reset(curl_mime_init(_transfer.get()));
    return _mime.get();
}

std::string Curl::Perform() {
    if (_mime) Set(CURLOPT_MIMEPOST, _mime.get());
    return TakeAnswer(curl_easy_perform(_transfer.get()));
}

std::string Curl::TakeAnswer(CURLcode result) {
    if (result == CURLE_WRITE_ERROR) throw Exception("The answer is too long");
    if (result != CURLE_OK) throw Exception(_reason[0] ? _reason : curl_easy_strerror(result));
    return std::move(_answer);
}

} // namespace Tallow
