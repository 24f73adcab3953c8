#pragma once
#include "framework/helpers/ThreadJobs.h"

#include <filesystem>
#include <optional>
#include <string>

namespace Tallow {

/// Keeps enciphered texts by their keys.
class IConfigurationWriter {
public:
    virtual ~IConfigurationWriter() = default;
    virtual void WriteSave(const std::string& key, std::string text) = 0;
    /// None when nothing is stored.
    virtual std::optional<std::string> LoadSave(const std::string& key) = 0;
    virtual void Clear(const std::string& key) = 0;
};

/// Where the files lie.
namespace SavesPathIniter {
std::filesystem::path RootPath();
std::filesystem::path GetPath(std::string_view fileName);
} // namespace SavesPathIniter

/// In a file for each key. Writes and deletions leave the main thread and keep their order; a load waits for
/// them, and so does the end of the game.
class FileConfigurationWriter : public IConfigurationWriter {
public:
    ~FileConfigurationWriter() override { AwaitLast(); }

    void WriteSave(const std::string& key, std::string text) override;
    std::optional<std::string> LoadSave(const std::string& key) override;
    void Clear(const std::string& key) override;

private:
    void RunInOrder(std::function<void()> work);
    void AwaitLast() const;

    std::shared_ptr<ThreadActionJob> _last;
};

/// In the preferences.
class PrefsConfigurationWriter : public IConfigurationWriter {
public:
    void WriteSave(const std::string& key, std::string text) override;
    std::optional<std::string> LoadSave(const std::string& key) override;
    void Clear(const std::string& key) override;
};

/// One document in the files of a writer.
class ConfigurationData {
public:
    static constexpr const char* DataKey = "ConfigurationSave";

    explicit ConfigurationData(IConfigurationWriter& writer) : _writer(writer) {}
    /// None while there is none, or an empty one.
    std::optional<std::string> GetContent() const;
    void SetContent(std::string content);

private:
    IConfigurationWriter& _writer;
};

} // namespace Tallow
