#pragma once
#include "platform/core/Json.h"

#include <filesystem>

namespace Tallow {

/// Reads configuration packs: the downloaded copy first, then the built-in one. Whatever can't be read is
/// logged and passed over, so that no file ever ends a load.
class DataLoader {
public:
    /// `path` as in "config/common/payments". A pack that is nowhere gives a record with its defaults.
    template <class T>
    T Load(const std::string& path) const {
        if (auto data = Parse<T>(FindDownloaded(path))) return std::move(*data);
        if (auto data = Parse<T>(FindBuildIn(path))) return std::move(*data);
        WarnOfMissing(path);
        return {};
    }
    /// `path` as in "Data/defaultUserData"; never downloaded.
    template <class T>
    T LoadBuildIn(const std::string& path) const {
        if (auto data = Parse<T>(FindAsset(path))) return std::move(*data);
        FailAsMissing(path);
        return {};
    }

    /// A record for each file of a downloaded folder, in the order of the names. The files belong together:
    /// none at all when one can't be read.
    template <class T>
    std::vector<T> LoadDownloadedFolder(const std::string& path) const {
        std::vector<T> records;
        for (const PackFile& file : ListDownloaded(path)) {
            auto record = Parse<T>(file);
            if (!record) return {};
            records.push_back(std::move(*record));
        }
        return records;
    }
    /// The same of a built-in folder, with none in the place of a file that can't be read.
    template <class T>
    std::vector<std::optional<T>> LoadBuildInFolder(const std::string& path) const {
        std::vector<std::optional<T>> records;
        for (const PackFile& file : ListBuildIn(path)) records.push_back(Parse<T>(file));
        return records;
    }

private:
    struct PackFile {
        std::filesystem::path Path;
        bool IsDownloaded;
    };
    static std::optional<PackFile> FindDownloaded(const std::string& path);
    static std::optional<PackFile> FindBuildIn(const std::string& path);
    static std::optional<PackFile> FindAsset(const std::string& path);
    static std::vector<PackFile> ListDownloaded(const std::string& path);
    static std::vector<PackFile> ListBuildIn(const std::string& path);

    template <class T>
    static std::optional<T> Parse(const std::optional<PackFile>& file) {
        std::optional<T> record;
        if (file) Read(*file, [&](std::string_view text) { record = FromJson<T>(text); });
        return record;
    }
    /// Hands the file's text to `parse`, and logs what goes wrong with either.
    static void Read(const PackFile& file, const std::function<void(std::string_view)>& parse);
    static void WarnOfMissing(const std::string& path);
    static void FailAsMissing(const std::string& path);
};

} // namespace Tallow
