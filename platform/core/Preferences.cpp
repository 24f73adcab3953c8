/*
 * Keeps all preferences in memory as texts and converts numbers on the way in and out. Access goes
 * through Locked, which holds the one mutex and, unless told otherwise, opens the store at first
 * use. Setters change only the memory and mark it; Save writes at once or, while a SaveTogether
 * lives, leaves a flag that the last holder acts on. A failed write keeps its marks, so the next
 * call tries again.
 */
#include "platform/core/Preferences.h"

#include "platform/core/QLog/LogManager.h"
#include "platform/core/SaveFile.h"
#include "platform/core/Text.h"

#include <atomic>
#include <boost/locale/utf.hpp>
#include <iostream>
#include <mutex>

namespace Tallow::Preferences {
namespace {

using Utf8 = boost::locale::utf::utf_traits<char>;
// The decoder reports both illegal and cut-off sequences as values above this bound, so one
// comparison catches both.
constexpr char32_t LastCharacter = 0x10ffff;

/// Bytes that are no UTF-8 would make the whole file unreadable: each becomes a question mark.
std::string AsUtf8(std::string_view bytes) {
    // A failed decode may have moved past good bytes, so reading resumes one byte after the start:
    // "a", 0xC3, "b" becomes "a?b", and the "b" survives.
    std::string text;
    for (auto next = bytes.begin(); next != bytes.end();) {
        const auto first = next;
        if (Utf8::decode(next, bytes.end()) <= LastCharacter)
            text.append(first, next);
        else
            text += '?', next = first + 1;
    }
    return text;
}

class Store {
public:
    // An exception leaving a destructor would terminate the process, so a failed last write is
    // only printed.
    ~Store() {
        try {
            Write();
        } catch (const std::exception& error) {
            std::cerr << error.what() << "\n"; // the log has ended
        }
    }

    bool IsOpen() const { return _file.has_value(); }
    void Open() {
        All = _file.emplace().Found();
        // Texts recovered from damaged files count as a change, so the next save writes them even
        // if nobody sets a key.
        IsChanged = !_file->IsGood() && !All.empty();
    }
    void Close() {
        _file.reset();
        All.clear();
        IsChanged = IsOwed = false;
    }
    SaveFile& File() { return *_file; }

    void Write() {
        // Also covers a store that isn't open: it has no changes, so the missing file is not
        // touched.
        if (!IsChanged) return;
        _file->Write(All);
        IsChanged = IsOwed = false;
    }
    void Set(std::string_view key, std::string value) {
        std::string& place = All[std::string(key)];
        // A new key starts with an empty text, so an empty value can't be told from no change and
        // counts as one; otherwise setting "" on an absent key would not be saved.
        if (place == value && !value.empty()) return;
        place = std::move(value);
        IsChanged = true;
    }
    const std::string* Find(std::string_view key) const { return All.TryGet(std::string(key)); }

    SaveFile::Texts All;
    bool IsChanged = false, IsOwed = false;
    std::mutex Lock;

private:
    std::optional<SaveFile> _file; // none while it can't be read: then nothing is written either
};

std::atomic<int> Holders; // of saves
// Set by a Save that came while a holder lived, and cleared by SaveAtOnce.
std::atomic<bool> IsSaveHeldBack;

/// The store, for this thread alone.
class Locked {
public:
    // AsItIs is for saving, closing and asking after a save, none of which needs the file to be
    // read first.
    enum Way { Opened, AsItIs };
    explicit Locked(Way way = Opened) {
        if (way == Opened && !One().IsOpen()) One().Open();
    }
    Store* operator->() const { return &One(); }
    void Unlock() { _lock.unlock(); }

private:
    static Store& One() {
        static Store store;
        return store;
    }
    // Initialized before the constructor's body, so the store is checked and opened under the
    // lock, and a throwing Open still releases it.
    std::unique_lock<std::mutex> _lock{One().Lock};
};

/// Reads a value in another form; a text that isn't one counts as absent.
template <class T, class Parse>
T Get(std::string_view key, T otherwise, Parse parse) {
    // Held until the result is made: the pointer leads into the map, which another thread could
    // change.
    const Locked store;
    const std::string* text = store->Find(key);
    if (!text) return otherwise;
    try {
        return parse(*text);
    } catch (const Exception&) {
        return otherwise;
    }
}

void Set(std::string_view key, std::string value) { Locked()->Set(key, std::move(value)); }

} // namespace

bool HasKey(std::string_view key) {
    return Get(key, false, [](const std::string&) { return true; });
}
std::string GetString(std::string_view key, std::string_view otherwise) {
    return Get(key, std::string(otherwise), [](const std::string& text) { return text; });
}
int GetInt(std::string_view key, int otherwise) {
    return Get(key, otherwise, [](const std::string& text) { return ParseInt(text); });
}
float GetFloat(std::string_view key, float otherwise) {
    return Get(key, otherwise, [](const std::string& text) { return float(ParseNumber(text)); });
}
void SetString(std::string_view key, std::string_view value) { Set(key, AsUtf8(value)); }
void SetInt(std::string_view key, int value) { Set(key, std::to_string(value)); }
void SetFloat(std::string_view key, float value) { Set(key, ToText(value)); }

void DeleteKey(std::string_view key) {
    const Locked store;
    // An unknown key leaves the store unmarked and costs no write.
    if (store->All.erase(std::string(key))) store->IsChanged = true;
}
void DeleteAll() {
    const Locked store;
    store->All.clear();
    store->IsChanged = true;
}

std::optional<std::string> GetEarlierString(std::string_view key) {
    const Locked store;
    const std::string* text = store->File().Earlier().TryGet(std::string(key));
    return text ? std::optional(*text) : std::nullopt;
}
bool IsPatchwork() { return Locked()->File().IsPatchwork(); }
void DeleteHistory() {
    // Comes first because writing turns the current file into the earlier one, which the deletion
    // then removes.
    SaveAtOnce();
    Locked()->File().DeleteHistory();
}

void Save() {
    if (Holders > 0)
        IsSaveHeldBack = true;
    else
        SaveAtOnce();
}
void SaveAtOnce() {
    // Cleared before writing, so that a Save held back meanwhile by another thread is not
    // forgotten.
    IsSaveHeldBack = false;
    Locked store(Locked::AsItIs);
    try {
        store->Write();
    } catch (const std::exception& error) {
        // Only the first failure in a row is reported; a successful write resets the flag.
        if (std::exchange(store->IsOwed, true)) return;
        // A listener may read or set preferences, and the mutex can't be taken twice by one
        // thread.
        store.Unlock();
        Log().Error("The preferences can't be saved", std::current_exception());
        Guarded("Telling of a failed save", [&] { SaveFailed().Raise(error); });
    }
}
bool IsSaveOwed() { return IsSaveHeldBack || Locked(Locked::AsItIs)->IsOwed; }
Event<const std::exception&>& SaveFailed() {
    static auto& event = *new Event<const std::exception&>;
    return event;
}

void Reload() {
    // Changes not yet saved are dropped. The lock ends with this statement, so the next one can
    // take it again.
    Locked(Locked::AsItIs)->Close();
    Locked();
}

SaveTogether::SaveTogether() { ++Holders; }
SaveTogether::~SaveTogether() {
    // With two holders alive, the first to go brings the count to 1 and does nothing; the second
    // brings it to 0 and saves.
    if (--Holders == 0 && IsSaveHeldBack) SaveAtOnce();
}

} // namespace Tallow::Preferences
