/*
 * Stores enciphered texts by key, either in files under the data folder or in the preferences.
 * File writes and deletions go through RunInOrder, which chains each job to the one before, while
 * loads and the destructor join the last job first. ConfigurationData works with either writer and
 * holds one document under a fixed key.
 */
#include "devtools/saves/ConfigurationWriters.h"

#include "devtools/saves/Encrypter.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

std::filesystem::path SavesPathIniter::RootPath() { return Files::DataFolder() / "Saves"; }

std::filesystem::path SavesPathIniter::GetPath(std::string_view fileName) {
    // relative_path() drops a root from the name, since joining an absolute path would replace
    // RootPath(): "/a/b" ends up as Saves/a/b.
    return RootPath() / std::filesystem::path(fileName).relative_path();
}

void FileConfigurationWriter::RunInOrder(std::function<void()> work) {
    auto job = std::make_shared<ThreadActionJob>();
    job->SetUp([before = std::move(_last), work = std::move(work)]() mutable {
        // The new job waits for its predecessor, so the caller doesn't have to. Letting go of it
        // at once keeps finished jobs from piling up along the chain.
        if (before) std::exchange(before, nullptr)->Join();
        work();
    });
    job->Start();
    _last = std::move(job);
}

void FileConfigurationWriter::AwaitLast() const {
    if (_last) _last->Join();
}

void FileConfigurationWriter::WriteSave(const std::string& key, std::string text) {
    RunInOrder([path = SavesPathIniter::GetPath(key), text = std::move(text)] {
        Files::Write(path, Encrypter::Encrypt(text).value_or(""));
    });
}

std::optional<std::string> FileConfigurationWriter::LoadSave(const std::string& key) {
    AwaitLast();
    const auto file = Files::Read(SavesPathIniter::GetPath(key));
    if (!file) return {};
    // A file that can't be deciphered gives an empty text, not none, which tells it from a missing
    // file.
    return Encrypter::Decrypt(*file).value_or("");
}

void FileConfigurationWriter::Clear(const std::string& key) {
    RunInOrder([path = SavesPathIniter::GetPath(key)] { std::filesystem::remove(path); });
}

void PrefsConfigurationWriter::WriteSave(const std::string& key, std::string text) {
    Preferences::SetString(key, Encrypter::Encrypt(text).value_or(""));
}

std::optional<std::string> PrefsConfigurationWriter::LoadSave(const std::string& key) {
    return Encrypter::Decrypt(Preferences::GetString(key));
}

void PrefsConfigurationWriter::Clear(const std::string& key) {
    Preferences::DeleteKey(key);
    Preferences::Save();
}

std::optional<std::string> ConfigurationData::GetContent() const {
    auto content = _writer.LoadSave(DataKey);
    return content && !content->empty() ? content : std::nullopt;
}

void ConfigurationData::SetContent(std::string content) {
    if (content.empty()) Log().Warn("trying set empty data");
    _writer.WriteSave(DataKey, std::move(content));
}

} // namespace Tallow
