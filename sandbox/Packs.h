#pragma once
#include "sandbox/Basics.h"

/// The data packs: every folder with files in it, below one root, under its path as the key.
namespace Sandbox::Packs {

/// Key to "packs/DIGEST.zip?SIZE": a pack's value changes with its content.
json::object Map(const fs::path& root);
std::optional<std::string> FindArchive(const fs::path& root, const std::string& digest);

} // namespace Sandbox::Packs
