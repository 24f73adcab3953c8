#pragma once
#include "platform/core/Delegate.h"

#include <optional>
#include <string>
#include <string_view>

/// The device's key-value store: texts and numbers that outlive the run, in one file of the data folder.
/// `Save` writes what has changed since the last one, and so does the end of the process.
///
/// In a frame all that is saved reaches the disk at its end, and together: a player whose game is killed has
/// both paid and received, or neither.
///
/// A damaged file costs at most the last save: `SaveFile` tells how. One that is there and can't be opened is
/// an error at each use, and is left alone.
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

/// What the save before the last one held, for whoever finds his text damaged.
std::optional<std::string> GetEarlierString(std::string_view key);
/// Both files were damaged, so that any key may be missing or older than the others.
bool IsPatchwork();
/// Saves, and deletes the earlier file and those that were set aside: nothing of the past stays.
void DeleteHistory();

/// Never throws: what can't be written waits for the next call.
void Save();
/// Doesn't wait for the frame's end: for what must be on the disk before something leaves the game.
void SaveAtOnce();
/// Whether the last save is still to come: it waits for the frame's end, or has failed.
bool IsSaveOwed();
/// A save failed after one that didn't, and why.
Event<const std::exception&>& SaveFailed();
/// Forgets what is in memory and reads the file again, as a new process would.
void Reload();

/// Holds back each `Save` while it lives, and makes up for them at its end.
class SaveTogether {
public:
    SaveTogether();
    SaveTogether(const SaveTogether&) = delete;
    ~SaveTogether();
};

} // namespace Tallow::Preferences
