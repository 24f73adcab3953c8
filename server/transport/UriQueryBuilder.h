#pragma once
#include "platform/core/Json.h"

namespace Tallow {

namespace UriUtil {
/// Percent-encoded; in a form a blank becomes "+".
std::string Encode(std::string_view data, bool isFormData);
} // namespace UriUtil

namespace UriQueryBuilder {
/// The members of a request as arguments behind a URL, or alone when that is empty. A list gives one for each
/// of its items, null gives none.
std::string Build(std::string url, const JsonValue& request, bool isFormData);
} // namespace UriQueryBuilder

} // namespace Tallow
