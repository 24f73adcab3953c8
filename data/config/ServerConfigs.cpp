/*
 * Converts dates between JSON text and a time in UTC.
 */
#include "data/config/ServerConfigs.h"

#include <cstring>
#include <ctime>

namespace Tallow {

void JsonForm<DateTime>::Read(const JsonValue& json, DateTime& value) {
    std::string text = Detail::ReadText(json);
    std::tm parts{};
    const char* rest = strptime(text.c_str(), "%Y-%m-%d", &parts);
    if (rest && *rest) rest = strptime(rest + (*rest == 'T'), " %H:%M:%S", &parts);
    // Fractions of a second are dropped.
    if (rest && *rest == '.') rest += 1 + std::strspn(rest + 1, "0123456789");
    if (rest && *rest) rest = strptime(rest, "%z", &parts);
    if (!rest || *rest) throw JsonError("'" + text + "' is no date");
    // Copied before the call, since timegm normalizes the fields of `parts`; 12:00 at +0200 has an
    // offset of 7200 and becomes 10:00 UTC.
    long offset = parts.tm_gmtoff;
    value = DateTime(std::chrono::seconds(timegm(&parts) - offset));
}

JsonValue JsonForm<DateTime>::Write(DateTime value) {
    return WriteJson(FormatDate(value, "%Y-%m-%dT%H:%M:%SZ"));
}

} // namespace Tallow
