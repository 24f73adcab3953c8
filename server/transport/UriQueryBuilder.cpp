/*
 * Turns the members of a JSON request into escaped "key=value" pairs and hangs them on a URL. A
 * list repeats its key, so {"id": [1, 2]} becomes "id=1&id=2".
 */
#include "server/transport/UriQueryBuilder.h"

#include <curl/curl.h>

namespace Tallow {

std::string UriUtil::Encode(std::string_view data, bool isFormData) {
    // curl takes a length of 0 as a request to measure the text itself, and a view need not end in
    // a zero byte.
    if (data.empty()) return {};
    std::unique_ptr<char, decltype(&curl_free)> escaped(
        curl_easy_escape(nullptr, data.data(), int(data.size())), curl_free);
    // A plus sign in the data is "%2B" by now, so it can't be mistaken for a blank.
    return isFormData ? Replace(escaped.get(), "%20", "+") : escaped.get();
}

std::string UriQueryBuilder::Build(std::string url, const JsonValue& request, bool isFormData) {
    std::string_view joint = url.empty() ? "" : url.find('?') == std::string::npos ? "?" : "&";
    auto append = [&](std::string_view key, const JsonValue& value) {
        if (value.is_null()) return;
        std::string text = value.is_string() ? std::string(value.get_string())
                           : value.is_bool() ? Format("{0}", value.get_bool())
                                             : PrintJson(value);
        // The first pair takes "?", "&" or nothing, and each later one "&".
        url += std::exchange(joint, "&");
        url += UriUtil::Encode(key, isFormData) + "=" + UriUtil::Encode(text, isFormData);
    };
    for (const auto& [key, value] : Detail::ReadObject(request)) {
        if (!value.is_array())
            append(key, value);
        else
            for (const JsonValue& item : value.get_array()) append(key, item);
    }
    return url;
}

} // namespace Tallow
