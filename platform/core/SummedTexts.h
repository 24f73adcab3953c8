#pragma once
#include "platform/core/OrderedMap.h"

#include <string>
#include <string_view>

/// Texts by their keys as a JSON object, with their checksum: a damaged file is known for one.
namespace Tallow::SummedTexts {

using Texts = OrderedMap<std::string, std::string>;

std::string Print(const Texts& texts);
/// Adds the texts of a JSON object. Tells whether they are all that was printed; files of older versions, and
/// those edited by hand, have no sum.
bool Read(std::string_view json, Texts& texts);

} // namespace Tallow::SummedTexts
