#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// Finds the text of a configuration pack: the downloaded copy first, then the built-in one. Whatever can't
/// be read is logged and passed over; a pack that is nowhere gives a record with its defaults.
class DataLoader {
public:
    /// `path` as in "config/common/payments".
    template <class T>
    T Load(std::string_view path) const {
        T data{};
        for (auto read : {&DataLoader::ReadDownloaded, &DataLoader::ReadBuildIn})
            if (auto text = (this->*read)(path); text && Parse(path, *text, data)) return data;
        WarnOfMissing(path);
        return data;
    }
    /// `path` as in "Data/defaultUserData"; never downloaded.
    template <class T>
    T LoadBuildIn(std::string_view path) const {
        T data{};
        if (auto text = ReadAsset(path); !text || !Parse(path, *text, data)) FailAsMissing(path);
        return data;
    }

    /// All texts of a folder, by file name in the order of the names: the downloaded set when each of its
    /// files can be read and taken, else the built-in one.
    void LoadFolder(std::string_view path, const std::function<void(std::string_view text)>& take,
                    const std::function<void()>& startOver) const;

private:
    std::optional<std::string> ReadDownloaded(std::string_view path) const;
    std::optional<std::string> ReadBuildIn(std::string_view path) const;
    static std::optional<std::string> ReadAsset(std::string_view path);
    template <class T>
    static bool Parse(std::string_view path, const std::string& text, T& data) {
        return TryParse(path, [&] {
            T read{}; // a text that fails halfway leaves nothing behind
            ReadJson(ParseJson(text), read);
            data = std::move(read);
        });
    }
    static bool TryParse(std::string_view path, const std::function<void()>& parse);
    static void WarnOfMissing(std::string_view path);
    static void FailAsMissing(std::string_view path);
};

} // namespace Tallow
