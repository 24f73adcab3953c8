#pragma once
#include "data/config/JsonHelper.h"

namespace Tallow {

/// Reads configuration packs: the downloaded copy first, then the built-in one. Whatever can't be read is
/// logged and passed over, so that no file ever ends a load. A record may refuse what it has read, with
/// `bool IsUsable() const`.
class DataLoader {
public:
    /// `path` as in "config/common/payments". A pack that is nowhere gives a record with its defaults.
    template <class T>
    T Load(const std::string& path) const {
        T record{};
        LoadInto(path, Parser(record));
        return record;
    }
    /// `path` as in "Data/defaultUserData"; never downloaded.
    template <class T>
    T LoadBuildIn(const std::string& path) const {
        T record{};
        LoadBuildInInto(path, Parser(record));
        return record;
    }

    /// A record for each file of a downloaded folder, in the order of the names. The files belong together:
    /// none at all when one can't be read.
    template <class T>
    std::vector<T> LoadDownloadedFolder(const std::string& path) const {
        std::vector<T> records;
        for (const PackFile& file : ListDownloaded(path)) {
            if (!Read(file, Parser(records.emplace_back()))) return {};
        }
        return records;
    }
    /// What those files are called.
    static std::vector<std::string> NamesOfDownloaded(const std::string& path);
    /// The same of a built-in folder, with none in the place of a file that can't be read.
    template <class T>
    std::vector<std::optional<T>> LoadBuildInFolder(const std::string& path) const {
        std::vector<std::optional<T>> records;
        for (const PackFile& file : ListBuildIn(path))
            if (!Read(file, Parser(records.emplace_back(T{}).value()))) records.back().reset();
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

    /// Fills a record from a text, or throws and leaves it as it was.
    struct Parser {
        template <class T>
        explicit Parser(T& record) : Record(&record), Parse(ParseAs<T>) {}
        template <class T>
        static void ParseAs(std::string_view text, void* into) {
            T record = FromJson<T>(text);
            if constexpr (requires { record.IsUsable(); })
                if (!record.IsUsable()) throw FormatError("The game can't be played with it");
            *static_cast<T*>(into) = std::move(record);
        }
        void* Record;
        void (*Parse)(std::string_view text, void* into);
    };
    static void LoadInto(const std::string& path, Parser parser);
    static void LoadBuildInInto(const std::string& path, Parser parser);
    /// Tells whether there is a file and it could be read; logs what went wrong. A downloaded file is held
    /// against the built-in pack that it stands for.
    static bool Read(const std::optional<PackFile>& file, Parser parser, const std::string& standsFor = "");
};

/// For the tools of authors: takes a plain file as it lies there, whatever was downloaded or built in.
class DataLoaderEditor : public DataLoader {
public:
    /// `path` without ".json". Without that file the record has its defaults.
    template <class T>
    T Load(const std::string& path) const {
        const std::string file = path + ".json";
        return std::filesystem::exists(file) ? JsonHelper::LoadJson<T>(file) : T{};
    }
};

} // namespace Tallow
