/*
 * Checks and encodes the feedback form's texts, with letters and digits taken as plain ASCII
 * whatever the locale. The functions work on the given text alone and keep no state.
 */
#include "town/help/FeedbackText.h"

#include "platform/core/Text.h"

#include <algorithm>
#include <boost/locale/encoding_utf.hpp>

namespace Tallow::FeedbackText {
namespace {

bool IsPlainOr(char letter, std::string_view signs) {
    return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') ||
           (letter >= '0' && letter <= '9') || signs.find(letter) != signs.npos;
}

bool IsWordOf(std::string_view word, std::string_view signs) {
    return !word.empty() && std::ranges::all_of(word, [=](char letter) { return IsPlainOr(letter, signs); });
}

bool IsDomainLabel(std::string_view label) {
    // IsWordOf has to come first: it turns away an empty label, on which front() and back() would
    // be undefined.
    return IsWordOf(label, "-") && label.size() <= 63 && label.front() != '-' && label.back() != '-';
}

} // namespace

bool IsWorthSending(std::string_view message) {
    constexpr std::u32string_view Blanks = U" \t\n\v\f\r\u00a0\u2002\u2003\u2009\u202f\u3000";
    const auto characters =
        boost::locale::conv::utf_to_utf<char32_t>(message.data(), message.data() + message.size());
    // Code points are counted, not bytes. With three leading blanks the first other sign is at
    // index 3, so the message is refused; an all-blank one gives npos, which fails too.
    return characters.size() > 10 && characters.find_first_not_of(Blanks) < 3;
}

bool IsEmailAddress(std::string_view address) {
    const size_t at = address.find('@');
    if (at == address.npos || !IsWordOf(address.substr(0, at), ".!#$%&'*+/=?^_{|}~-`")) return false;
    const std::vector<std::string> labels = Split(address.substr(at + 1), '.');
    return !labels.empty() && std::ranges::all_of(labels, IsDomainLabel);
}

std::string Escape(std::string_view message) {
    constexpr std::string_view Digits = "0123456789ABCDEF";
    std::string escaped;
    for (char byte : message) {
        // A % is not among the signs, so "50%" becomes "50%25"; é, two bytes in UTF-8, becomes
        // %C3%A9.
        if (IsPlainOr(byte, "-._~:/?#[]@!$&'()*+,;="))
            escaped += byte;
        else
            escaped += {'%', Digits[std::uint8_t(byte) >> 4], Digits[byte & 15]};
    }
    return escaped;
}

} // namespace Tallow::FeedbackText
