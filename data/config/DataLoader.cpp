#include "data/config/DataLoader.h"

#include "data/config/EncryptedResourceProvider.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"DataLoader">;
namespace fs = std::filesystem;

namespace {

std::vector<fs::path> JsonFiles(const fs::path& folder) {
    std::vector<fs::path> files;
    if (!fs::is_directory(folder)) return files;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".json") files.push_back(entry.path());
    std::sort(files.begin(), files.end());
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

void DataLoader::WarnOfMissing(std::string_view path) { Log().Warn("Can't load asset by path: " + std::string(path)); }

void DataLoader::FailAsMissing(std::string_view path) {
    Log().Error("Can't load build-in asset by path: " + std::string(path));
}

void DataLoader::LoadFolder(std::string_view path, const std::function<void(std::string_view)>& take,
                            const std::function<void()>& startOver) const {
    auto downloaded = JsonFiles(EncryptedResourceProvider::VersionFolder() / path);
    bool isTaken = !downloaded.empty();
    if (isTaken) Log().Info("Load from persistent path");
    for (const fs::path& file : downloaded) {
        auto text = EncryptedResourceProvider::Instance().Decrypt(file);
        isTaken = text && TryParse(file.string(), [&] { take(*text); });
        if (!isTaken) break;
    }
    if (isTaken) return;

    startOver();
    for (const fs::path& assets : Files::AssetFolders())
        for (const fs::path& file : JsonFiles(assets / "Data/DataPacks" / path))
            if (auto text = Files::Read(file)) TryParse(file.string(), [&] { take(*text); });
}

} // namespace Tallow
