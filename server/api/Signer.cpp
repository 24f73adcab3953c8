/*
 * Reduces a JSON object to one digest: each member becomes "name=value", the pairs are sorted and
 * joined, and the text is hashed. `SignObject` and `ValueText` call each other, so nested values
 * are digested from the inside out. Any change to the text of a value or to the order changes the
 * digest.
 */
#include "server/api/Signer.h"

#include "data/config/CryptoService.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/locale/encoding_utf.hpp>
#include <charconv>
#include <openssl/evp.h>

namespace Tallow::Signer {
namespace {

/// At most 15 digits, as in "12.5" and "1E-05".
std::string FractionText(double number) {
    // The longest text has 22 characters, as "-1.23456789012345e-100", so the buffer can't
    // overflow.
    char text[32];
    char* end = std::to_chars(text, std::end(text), number, std::chars_format::general, 15).ptr;
    return Replace({text, end}, "e", "E");
}

std::string ValueText(const JsonValue& value) {
    // A null member isn't left out: it is signed as "name=".
    if (value.is_null()) return "";
    if (value.is_bool()) return Format("{0}", value.get_bool());
    if (value.is_string()) return std::string(value.get_string());
    if (value.is_double()) return FractionText(value.get_double());
    if (value.is_object()) return SignObject(value.get_object());
    if (!value.is_array()) return PrintJson(value);
    // A list is signed like an object named by its indices. They sort as text: with eleven
    // elements "10" comes before "2".
    JsonObject byIndex;
    for (size_t i = 0; i < value.get_array().size(); ++i) byIndex[std::to_string(i)] = value.get_array()[i];
    return SignObject(byIndex);
}

} // namespace

std::string Sign(std::string_view text) {
    std::string digest(16, '\0');
    EVP_Q_digest(nullptr, "MD5", nullptr, text.data(), text.size(),
                 reinterpret_cast<unsigned char*>(digest.data()), nullptr);
    return CryptoService().HexStringFromBytes(digest);
}

std::string SignObject(const JsonObject& object) {
    struct Pair {
        std::u16string Order;
        std::string Text;
    };
    std::vector<Pair> pairs;
    for (const auto& [key, value] : object) {
        // The classic locale lowers only A to Z, whatever language the device is set to.
        std::string name = boost::to_lower_copy(std::string(key), std::locale::classic());
        // UTF-16 units sort differently from UTF-8 bytes: U+1F600 begins with D83D and so comes
        // before U+FF01.
        pairs.push_back({boost::locale::conv::utf_to_utf<char16_t>(name), name + "=" + ValueText(value)});
    }
    // Names that differ only in case, as "Id" and "id", keep the object's order.
    std::ranges::stable_sort(pairs, {}, &Pair::Order);
    std::vector<std::string> texts;
    for (Pair& pair : pairs) texts.push_back(std::move(pair.Text));
    return Sign(Join(texts, "&"));
}

} // namespace Tallow::Signer
