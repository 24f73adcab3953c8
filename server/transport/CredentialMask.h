#pragma once
#include <string>
#include <string_view>

namespace Tallow {

/// What is written in place of anything that opens an account.
inline constexpr std::string_view CredentialMask = "***";

/// The text with the values of all such members masked. It goes by their names, and so works on JSON, on
/// forms and on bodies that were cut off.
std::string MaskCredentials(std::string_view text);

} // namespace Tallow
