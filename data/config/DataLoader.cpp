#include "data/config/DataLoader.h"

#include "data/config/EncryptedResourceProvider.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"DataLoader">;
namespace fs = std::filesystem;

namespace {

/// The JSON files of some folders by their names. Of two with one name that of the first folder counts.
std::map<std::string, fs::path> JsonFiles(const std::vector<fs::path>& folders) {
    std::map<std::string, fs::path> files;
    for (const fs::path& folder : folders) {
        if (!fs::is_directory(folder)) continue;
        for (const auto& entry : fs::directory_iterator(folder))
            if (entry.path().extension() == ".json") files.try_emplace(entry.path().filename(), entry.path());
    }
    return files;
}

} // namespace

std::optional<std::string> DataLoader::ReadDownloaded(std::string_view path) const {
    fs::path file = EncryptedResourceProvider::VersionFolder() / (std::string(path) + ".json");
    if (!fs::exists(file)) return {};
    Log().Info("load from " + file.string());
    return EncryptedResourceProvider::Instance().Decrypt(file);
}

std::optional<std::string> DataLoader::ReadBuildIn(std::string_view path) const {
    Log().Info("load default " + std::string(path));
    return ReadAsset("Data/DataPacks/" + std::string(path));
}

std::optional<std::string> DataLoader::ReadAsset(std::string_view path) {
    auto file = Files::FindAsset(std::string(path) + ".json");
    return file ? Files::Read(*file) : std::nullopt;
}

bool DataLoader::TryParse(std::string_view path, const std::function<void()>& parse) {
    try {
        parse();
        return true;
    } catch (const Exception& error) {
        Log().Error(Format("Can't read {0}: {1}", path, error.Message()));
        return false;
    }
}

void DataLoader::WarnOfMissing(std::string_view path) {
    Log().Warn("Can't load asset by path: " + std::string(path));
}

void DataLoader::FailAsMissing(std::string_view path) {
    Log().Error("Can't load build-in asset by path: " + std::string(path));
}

void DataLoader::LoadFolder(std::string_view path, const std::function<void(std::string_view)>& take,
                            const std::function<void()>& startOver) const {
    auto downloaded = JsonFiles({EncryptedResourceProvider::VersionFolder() / path});
    bool isTaken = !downloaded.empty();
    if (isTaken) Log().Info("Load from persistent path");
    for (const auto& [name, file] : downloaded) {
        auto text = EncryptedResourceProvider::Instance().Decrypt(file);
        isTaken = text && TryParse(file.string(), [&] { take(*text); });
        if (!isTaken) break;
    }
    if (isTaken) return;

    startOver();
    std::vector<fs::path> folders;
    for (const fs::path& assets : Files::AssetFolders()) folders.push_back(assets / "Data/DataPacks" / path);
    for (const auto& [name, file] : JsonFiles(folders))
        if (auto text = Files::Read(file)) TryParse(file.string(), [&] { take(*text); });
}

} // namespace Tallow
