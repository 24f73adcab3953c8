#pragma once

#include <boost/json.hpp>

#include <filesystem>

namespace Tallow {

/// Reads a recipe: JSON with comments and trailing commas.
boost::json::object ReadRecipe(const std::filesystem::path& file);

/// An entry of the recipe with all that its style gives; its own layers come above the style's.
boost::json::object Styled(const boost::json::object& recipe, const boost::json::object& entry);

}  // namespace Tallow
