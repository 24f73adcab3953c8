#pragma once
#include "platform/core/Delegate.h"
#include "platform/core/Json.h"

#include <filesystem>

namespace Tallow {

/// Writes calls as lines of JSON to "analytics/NAME.jsonl" in the data folder, those of a frame in one go.
/// Nothing is written before it is switched on. Only the newest calls are kept, in memory as on disk, where a
/// full file becomes "NAME.old.jsonl". A file that can't be written is reported once, and tried again.
class CallJournal : public Trackable {
public:
    static constexpr size_t MostBytes = 2 << 20;

    explicit CallJournal(const std::string& name);
    ~CallJournal() { Flush(); }

    void Add(std::string_view call, const JsonObject& arguments = {});
    /// What was added while it was on is still written when it is switched off.
    void SetOn(bool isOn);
    void Flush();

private:
    void Append();

    const std::filesystem::path _file;
    std::string _waiting;
    bool _isOn = false, _hasFailed = false;
    Subscription _frames;
};

} // namespace Tallow
