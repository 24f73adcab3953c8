#pragma once
#include <string>
#include <string_view>

/// The device's key-value store: texts and numbers that outlive the run, in one file of the data folder.
/// `Save` writes what has changed since the last one, and so does the end of the process.
namespace Tallow::Preferences {

bool HasKey(std::string_view key);
std::string GetString(std::string_view key, std::string_view otherwise = "");
int GetInt(std::string_view key, int otherwise = 0);
float GetFloat(std::string_view key, float otherwise = 0);
void SetString(std::string_view key, std::string_view value);
void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void DeleteKey(std::string_view key);
void DeleteAll();

void Save();
/// Forgets what is in memory and reads the file again, as a new process would.
void Reload();

} // namespace Tallow::Preferences
