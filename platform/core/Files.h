#pragma once
#include "platform/core/Exception.h"

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Files and the folders the game knows. All texts are bytes as they stand in the file.
namespace Tallow::Files {

/// What the game writes lives here; made at first use, for its owner only. `TALLOWMERE_DATA` names another
/// one.
const std::filesystem::path& DataFolder();
/// Keeps other processes out of the data folder until this one ends. Throws when another has come first.
void LockDataFolder();
/// A test's own data folder.
void SetDataFolder(std::filesystem::path folder);

/// The file of an asset, authored or baked by the build; none when neither has it.
std::optional<std::filesystem::path> FindAsset(const std::filesystem::path& name);
/// The same for an asset that must be there: a missing one is a `NotFoundError`.
std::filesystem::path Asset(const std::filesystem::path& name);
std::string ReadAsset(const std::filesystem::path& name);
/// The folders that hold assets, in the order in which they are searched.
const std::vector<std::filesystem::path>& AssetFolders();
/// A test's own assets.
void SetAssetFolders(std::vector<std::filesystem::path> folders);

/// The whole file, or none when it can't be read.
std::optional<std::string> Read(const std::filesystem::path& path);
/// None only when there is no file: one that can't be read throws, and so does a link that leads nowhere.
std::optional<std::string> ReadIfThere(const std::filesystem::path& path);

/// Writing is forbidden there, in which more room wouldn't help.
struct ForbiddenError : Exception {
    using Exception::Exception;
};
/// Replaces the file in one step, so that a crash leaves the old or the new content, and a failing power
/// supply the new one. Throws when it can't. Only its owner may read it. A link stays, and its target is
/// replaced. `beforeReplacing` is called once the new content is whole on the disk.
void Write(const std::filesystem::path& path, std::string_view content,
           const std::function<void()>& beforeReplacing = {});

} // namespace Tallow::Files
