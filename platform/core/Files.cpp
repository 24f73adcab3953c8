/*
 * Finds the folders for data and assets, and reads and writes whole files. Both settings are held
 * for the whole process without a lock, so they must be set before other threads use them. An
 * asset's name is tried in one folder after the other, and the first regular file is read. A write
 * goes to a draft beside its target, is synced to the disk and then takes the target's place by a
 * rename, so a reader meets no half-written file there.
 */
#include "platform/core/Files.h"

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <fstream>
#include <sys/file.h>
#include <unistd.h>

namespace Tallow::Places {
extern const char *const Source, *const Build; // the build tells them
}

namespace Tallow::Files {
namespace fs = std::filesystem;
namespace {

/// An empty one counts as none.
const char* Variable(const char* name) {
    const char* value = std::getenv(name);
    return value && *value ? value : nullptr;
}

fs::path UsualDataFolder() {
    if (const char* named = Variable("TALLOWMERE_DATA")) return named;
    if (const char* shared = Variable("XDG_DATA_HOME")) return fs::path(shared) / "tallowmere";
    const char* home = Variable("HOME");
    return fs::path(home ? home : "/tmp") / ".local/share/tallowmere";
}

fs::path& Folder() {
    static auto& folder = *new fs::path; // outlives the preferences, which are written at the very end
    return folder;
}

std::vector<fs::path>& Assets() {
    static std::vector<fs::path> folders{fs::path(Places::Build) / "assets",
                                         fs::path(Places::Source) / "assets"};
    return folders;
}

// The default argument is evaluated at the call, so errno is taken before building the message can
// change it.
[[noreturn]] void Fail(const fs::path& path, int error = errno) {
    const std::string message = "Can't write " + path.string() + ": " + std::strerror(error);
    if (error == EACCES || error == EPERM || error == EROFS) throw ForbiddenError(message);
    throw Exception(message);
}

/// Else a rename may be lost with the power, though the file itself is on the disk.
void SyncFolder(const fs::path& folder) {
    const int file = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return;
    fsync(file); // some file systems can't
    close(file);
}

} // namespace

const fs::path& DataFolder() {
    // A folder set before the first use is kept, and the usual one is then neither worked out nor
    // made.
    if (Folder().empty()) SetDataFolder(UsualDataFolder());
    return Folder();
}

void SetDataFolder(fs::path folder) {
    // True only when the folder was made just now; the permissions of one that was there already
    // are left alone.
    if (fs::create_directories(folder)) fs::permissions(folder, fs::perms::owner_all);
    Folder() = std::move(folder);
}

void LockDataFolder() {
    const fs::path path = DataFolder() / "game.lock";
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600); // stays open
    if (file < 0) Fail(path);
    // The lock lasts as long as the open file, so the descriptor is kept on success. Only
    // EWOULDBLOCK means that another holds it; after any other failure of flock the game goes on
    // without a lock.
    if (flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    close(file);
    throw Exception("Another game is running on " + DataFolder().string());
}

const std::vector<fs::path>& AssetFolders() { return Assets(); }
void SetAssetFolders(std::vector<fs::path> folders) { Assets() = std::move(folders); }

std::optional<fs::path> FindAsset(const fs::path& name) {
    for (const fs::path& folder : AssetFolders())
        if (fs::is_regular_file(folder / name)) return folder / name;
    return {};
}

fs::path Asset(const fs::path& name) {
    if (auto file = FindAsset(name)) return *file;
    throw NotFoundError("There is no asset " + name.string());
}

std::string ReadAsset(const fs::path& name) {
    const fs::path file = Asset(name);
    if (auto content = Read(file)) return *content;
    throw Exception("Can't read " + file.string());
}

std::optional<std::string> Read(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    // Opening a directory as a stream can succeed on Linux, so it is ruled out separately.
    if (!file || fs::is_directory(path)) return {};
    std::string content{std::istreambuf_iterator<char>(file), {}};
    return file.bad() ? std::nullopt : std::optional(std::move(content));
}

std::optional<std::string> ReadIfThere(const fs::path& path) {
    auto content = Read(path);
    // The status is that of the link itself, so a link to nowhere counts as there and throws.
    if (!content && fs::exists(fs::symlink_status(path))) throw Exception("Can't read " + path.string());
    return content;
}

void Write(const fs::path& path, std::string_view content, const std::function<void()>& beforeReplacing) try {
    // Renaming onto a link would replace the link, so the write starts again with the file it
    // leads to.
    if (fs::is_symlink(path)) return Write(fs::canonical(path), content, beforeReplacing);
    fs::create_directories(path.parent_path());
    fs::path draft = path;
    // The draft is in the same folder, since a rename can't cross file systems: "a.json" is first
    // written as "a.json.new".
    draft += ".new";
    int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) Fail(draft);
    bool isWritten = true;
    for (std::string_view rest = content; isWritten && !rest.empty();) {
        ssize_t count = write(file, rest.data(), rest.size());
        if (count > 0)
            rest.remove_prefix(size_t(count));
        else
            isWritten = count < 0 && errno == EINTR;
    }
    isWritten = isWritten && fsync(file) == 0;
    // close stands first, so that it runs even when writing has failed.
    isWritten = close(file) == 0 && isWritten;
    // The old file is still in place here; if the callback throws, the rename isn't reached and
    // the old content stays.
    if (isWritten && beforeReplacing) beforeReplacing();
    if (isWritten && rename(draft.c_str(), path.c_str()) == 0) return SyncFolder(path.parent_path());
    // Saved because unlink may overwrite errno.
    const int error = errno;
    unlink(draft.c_str()); // on a full disk it would hold the last room
    Fail(path, error);
} catch (const fs::filesystem_error& error) { // a folder on the way may not even be looked into
    Fail(path, error.code().value());
}

} // namespace Tallow::Files
