#include "platform/core/SummedTexts.h"

#include "platform/core/Json.h"

#include <boost/crc.hpp>

namespace Tallow::SummedTexts {
namespace {

/// The sum's key. It is the only number in the file, and the last: a file that was cut has none.
constexpr std::string_view SumKey = "Checksum";

std::int64_t SumOf(const Texts& texts) {
    boost::crc_32_type sum;
    for (const auto& [key, text] : texts) {
        sum.process_bytes(key.c_str(), key.size() + 1); // with the zero at its end
        sum.process_bytes(text.c_str(), text.size() + 1);
    }
    return sum.checksum();
}

} // namespace

std::string Print(const Texts& texts) {
    JsonObject json = WriteJson(texts).as_object();
    json[SumKey] = SumOf(texts);
    return PrintJson(json, JsonLayout::Indented);
}

bool Read(std::string_view json, Texts& texts) try {
    const JsonValue root = ParseJson(json);
    std::optional<JsonValue> sum;
    bool isWhole = true;
    for (const auto& [key, value] : Detail::ReadObject(root))
        if (key == SumKey)
            sum = value; // whatever it is: as a text it would stay for good, and spoil each later sum
        else if (value.is_string())
            texts[std::string(key)] = value.get_string();
        else if (value.is_number()) // a sum whose key is damaged
            isWhole = false;
    return isWhole && (sum ? *sum == SumOf(texts) : !texts.empty());
} catch (const JsonError&) {
    return false;
}

} // namespace Tallow::SummedTexts
