#pragma once
#include <string>
#include <string_view>

/// What the feedback form asks of its texts.
namespace Tallow::FeedbackText {

/// More than ten characters, of which the first three aren't all blank.
bool IsWorthSending(std::string_view message);
/// By the rule that web forms follow.
bool IsEmailAddress(std::string_view address);
/// As a whole URI: letters, digits and a URI's own signs stay, all else is percent-encoded.
std::string Escape(std::string_view message);

} // namespace Tallow::FeedbackText
