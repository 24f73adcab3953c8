/*
 * Finds a pack's file, turns it into text and lets a type-erased parser fill the caller's record.
 * For a pack that can be downloaded, `LoadInto` tries the copy in the version folder and goes on
 * to the built-in one if that is missing or fails. All reading runs through `Read`, which
 * deciphers downloaded files, takes built-in ones as they are and turns every standard exception
 * into a log entry and false. The record is written only when everything has succeeded, so a
 * failed first try leaves defaults for the second.
 */
#include "data/config/DataLoader.h"

#include "data/config/EncryptedResourceProvider.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

namespace fs = std::filesystem;

namespace {

constexpr const char* BuildInFolder = "Data/DataPacks/";

/// The JSON files of some folders by their names. Of two with one name that of the first folder counts.
std::map<std::string, fs::path> JsonFiles(const std::vector<fs::path>& folders) {
    // Sorted by file name, which gives the folder loads their order.
    std::map<std::string, fs::path> files;
    // Opening a missing folder sets this code and yields no entries, where the overload without it
    // would throw.
    std::error_code noFolder;
    for (const fs::path& folder : folders)
        for (const auto& entry : fs::directory_iterator(folder, noFolder))
            if (entry.path().extension() == ".json") files.try_emplace(entry.path().filename(), entry.path());
    return files;
}

/// A downloaded pack that has nothing in common with the built-in one would leave its record empty.
void RefuseUseless(std::string_view downloaded, std::string_view builtIn) {
    // One shared member that is not null is enough. With {"level": 5} built in, {"level": 7,
    // "other": 1} passes, while {"other": 1} and {"level": null} are refused. A built-in pack that
    // is no object or an empty one gives nothing to compare with, so anything passes.
    const JsonValue own = ParseJson(builtIn), other = ParseJson(downloaded);
    if (!own.is_object() || own.get_object().empty()) return;
    for (const auto& member : Detail::ReadObject(other))
        if (own.get_object().contains(member.key()) && !member.value().is_null()) return;
    throw FormatError("It says nothing");
}

} // namespace

// "config/common/payments" becomes "config/common/payments.json" below the version folder. A file
// system error counts as a missing file, which leads to the built-in copy.
auto DataLoader::FindDownloaded(const std::string& path) -> std::optional<PackFile> {
    fs::path file = EncryptedResourceProvider::VersionFolder() / (path + ".json");
    if (std::error_code unreachable; !fs::exists(file, unreachable)) return {};
    Log().Info("load from " + file.string());
    return PackFile{file, true};
}

auto DataLoader::FindBuildIn(const std::string& path) -> std::optional<PackFile> {
    auto file = FindAsset(BuildInFolder + path);
    if (file) Log().Info("load default " + path);
    return file;
}

auto DataLoader::FindAsset(const std::string& path) -> std::optional<PackFile> {
    if (auto file = Files::FindAsset(path + ".json")) return PackFile{*file, false};
    return {};
}

auto DataLoader::ListDownloaded(const std::string& path) -> std::vector<PackFile> {
    std::vector<PackFile> files;
    for (const auto& [name, file] : JsonFiles({EncryptedResourceProvider::VersionFolder() / path}))
        files.push_back({file, true});
    if (!files.empty()) Log().Info("Load from persistent path");
    return files;
}

std::vector<std::string> DataLoader::NamesOfDownloaded(const std::string& path) {
    std::vector<std::string> names;
    for (const PackFile& file : ListDownloaded(path)) names.push_back(file.Path.filename());
    return names;
}

auto DataLoader::ListBuildIn(const std::string& path) -> std::vector<PackFile> {
    std::vector<fs::path> folders;
    // The order of the asset folders decides which of two files with one name is used.
    for (const fs::path& assets : Files::AssetFolders()) folders.push_back(assets / BuildInFolder / path);
    std::vector<PackFile> files;
    for (const auto& [name, file] : JsonFiles(folders)) files.push_back({file, false});
    return files;
}

void DataLoader::LoadInto(const std::string& path, Parser parser) {
    // The built-in file is looked for only after the downloaded one has failed. Only the first
    // call passes the path on, so only a download is compared with its built-in pack.
    if (!Read(FindDownloaded(path), parser, path) && !Read(FindBuildIn(path), parser))
        Log().Warn("Can't load asset by path: " + path);
}

void DataLoader::LoadBuildInInto(const std::string& path, Parser parser) {
    if (!Read(FindAsset(path), parser)) Log().Error("Can't load build-in asset by path: " + path);
}

bool DataLoader::Read(const std::optional<PackFile>& file, Parser parser, const std::string& standsFor) {
    // A missing file is not logged here, since for a download it is the usual case.
    if (!file) return false;
    try {
        auto text = file->IsDownloaded ? EncryptedResourceProvider::Instance().Decrypt(file->Path)
                                       : Files::Read(file->Path);
        // An empty result, such as a download without a matching checksum, joins the path of all
        // other failures.
        if (!text) throw FormatError("bytes == null");
        // An unreadable built-in file counts as an empty object, which refuses nothing.
        if (auto builtIn = standsFor.empty() ? std::nullopt : FindAsset(BuildInFolder + standsFor))
            RefuseUseless(*text, Files::Read(builtIn->Path).value_or("{}"));
        // Last, because this is the step that changes the record.
        parser.Parse(*text, parser.Record);
        return true;
    } catch (const std::exception& error) {
        Log().Error(
            Format(file->IsDownloaded ? "Failed to load: {0} : {1}" : "Failed to load default: {0} : {1}",
                   file->Path.string(), error.what()));
        return false;
    }
}

} // namespace Tallow
