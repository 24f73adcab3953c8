#include "server/transport/CredentialMask.h"

namespace Tallow {
namespace {

constexpr std::string_view CredentialNames[] = {"at",          "atn",      "accessToken",  "platformToken",
                                                "deviceToken", "deviceId", "identityToken"};

bool IsNameLetter(char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; }

/// Where the value of a member begins whose name ends here; none when the name was a word of some prose.
std::optional<size_t> FindMemberValue(std::string_view text, size_t nameEnd) {
    if (text.substr(nameEnd).starts_with('=')) return nameEnd + 1;
    size_t place = nameEnd;
    for (char expected : {'"', ':', '"'}) {
        place =
            text.find_first_not_of(" \t\r\n\\", place); // JSON that is quoted in JSON has its quotes escaped
        if (place == text.npos || text[place++] != expected) return {};
    }
    return place;
}

} // namespace

std::string MaskCredentials(std::string_view text) {
    std::string masked;
    for (size_t place = 0; place < text.size();) {
        auto wordEnd = std::find_if_not(text.begin() + place, text.end(), IsNameLetter) - text.begin();
        std::string_view word = text.substr(place, std::max<size_t>(wordEnd - place, 1));
        bool isCredential = std::ranges::count(CredentialNames, word) > 0;
        auto value = isCredential ? FindMemberValue(text, place + word.size()) : std::nullopt;
        if (!value) {
            masked += word;
            place += word.size();
            continue;
        }
        masked.append(text.substr(place, *value - place)).append(CredentialMask);
        bool isForm = text[*value - 1] == '=';
        place = std::min(text.find_first_of(isForm ? "&\" \r\n" : "\"", *value), text.size());
    }
    return masked;
}

} // namespace Tallow
