#pragma once

#include <boost/json.hpp>

#include <filesystem>
#include <string_view>
#include <utility>

namespace Tallow {

/// Reads a recipe: JSON with comments and trailing commas.
boost::json::object ReadRecipe(const std::filesystem::path& file);

/// Puts what was made in the place of the file before, which a running game may still be reading.
void WriteFile(const std::filesystem::path& file, std::string_view content);

/// An entry of the recipe with all that its style gives; its own layers come above the style's.
boost::json::object Styled(const boost::json::object& recipe, const boost::json::object& entry);

/// The number under the key, or another one when there is none.
double Number(const boost::json::object& from, std::string_view key, double otherwise);

/// Two numbers, or one that stands for both.
std::pair<double, double> Pair(const boost::json::object& from, std::string_view key,
                               std::pair<double, double> otherwise);

} // namespace Tallow
