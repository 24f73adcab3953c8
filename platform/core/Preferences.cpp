#include "platform/core/Preferences.h"

#include "platform/core/Files.h"
#include "platform/core/Json.h"
#include "platform/core/QLog/LogManager.h"

#include <atomic>
#include <boost/locale/utf.hpp>
#include <iostream>
#include <mutex>

namespace Tallow::Preferences {
namespace {

namespace fs = std::filesystem;
using Utf8 = boost::locale::utf::utf_traits<char>;
constexpr char32_t LastCharacter = 0x10ffff;
using Values = OrderedMap<std::string, std::string>;

fs::path CurrentFile() { return Files::DataFolder() / "preferences.json"; }
fs::path EarlierFile() { return Files::DataFolder() / "preferences.earlier.json"; }
fs::path DamagedFile(int number) {
    return Files::DataFolder() /
           Format("preferences.damaged{0}.json", number > 1 ? std::to_string(number) : "");
}

/// Adds the texts of a file; tells whether there was nothing else in it.
bool ReadValues(std::string_view text, Values& values) try {
    const JsonValue json = ParseJson(text);
    bool isWhole = true;
    for (const auto& [key, value] : Detail::ReadObject(json))
        if (value.is_string())
            values[std::string(key)] = value.get_string();
        else
            isWhole = false;
    return isWhole;
} catch (const JsonError&) {
    return false;
}

/// Bytes that are no UTF-8 would make the whole file unreadable: each becomes a question mark.
std::string AsUtf8(std::string_view bytes) {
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
    Store() { Load(); }
    ~Store() {
        try {
            Write();
        } catch (const std::exception& error) {
            std::cerr << error.what() << "\n"; // the log has ended
        }
    }

    void Load() {
        All.clear();
        Earlier.clear();
        IsChanged = IsOwed = _isFileGood = false;
        auto text = Files::Read(CurrentFile());
        if (!text && fs::exists(CurrentFile())) throw Exception("Can't read " + CurrentFile().string());
        if (!text) return void(fs::remove(EarlierFile())); // of a player who has left
        ReadValues(Files::Read(EarlierFile()).value_or(""), Earlier);
        _isFileGood = ReadValues(*text, All);
        if (!_isFileGood) Recover(*text);
    }
    void Write() {
        if (!IsChanged) return;
        if (_isFileGood) KeepAsEarlier();
        Files::Write(CurrentFile(), ToJson(All, JsonLayout::Indented));
        IsChanged = IsOwed = false;
        _isFileGood = true;
    }
    void Set(std::string_view key, std::string value) {
        std::string& place = All[std::string(key)];
        if (place == value && !value.empty()) return;
        place = std::move(value);
        IsChanged = true;
    }
    const std::string* Find(std::string_view key) const { return All.TryGet(std::string(key)); }

    Values All;
    Values Earlier; // read at the start, before the first save replaces its file
    bool IsChanged = false, IsOwed = false;
    std::mutex Lock;

private:
    /// What could be read stays; the earlier file has the rest.
    void Recover(std::string_view damaged) {
        Log().Error("The preferences are damaged; what is lost comes from the save before");
        int number = 1;
        while (fs::exists(DamagedFile(number))) ++number;
        Guarded("Setting the preferences aside", [&] { Files::Write(DamagedFile(number), damaged); });
        for (auto& [key, value] : Earlier)
            if (!All.contains(key)) All[key] = value;
        IsChanged = true;
    }
    /// A second name for the file costs no room, and there is no moment without a file.
    static void KeepAsEarlier() {
        const fs::path draft = EarlierFile() += ".new";
        std::error_code failure;
        fs::remove(draft, failure);
        fs::create_hard_link(CurrentFile(), draft, failure);
        if (failure) fs::copy_file(CurrentFile(), draft, failure);
        if (!failure) fs::rename(draft, EarlierFile(), failure);
        fs::remove(draft, failure);
    }

    bool _isFileGood = false;
};

std::atomic<int> Holders; // of saves
std::atomic<bool> IsSaveHeldBack;

Store& Open() {
    static Store store;
    return store;
}

/// Reads a value in another form; a text that isn't one counts as absent.
template <class T, class Parse>
T Get(std::string_view key, T otherwise, Parse parse) {
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    const std::string* text = store.Find(key);
    if (!text) return otherwise;
    try {
        return parse(*text);
    } catch (const Exception&) {
        return otherwise;
    }
}

void Set(std::string_view key, std::string value) {
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    store.Set(key, std::move(value));
}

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
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    if (store.All.erase(std::string(key))) store.IsChanged = true;
}
void DeleteAll() {
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    store.All.clear();
    store.IsChanged = true;
}

std::optional<std::string> GetEarlierString(std::string_view key) {
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    const std::string* text = store.Earlier.TryGet(std::string(key));
    return text ? std::optional(*text) : std::nullopt;
}
void DeleteHistory() {
    SaveAtOnce();
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    store.Earlier.clear();
    std::error_code ignored;
    fs::remove(EarlierFile(), ignored);
    for (int number = 1; fs::remove(DamagedFile(number), ignored);) ++number;
}

void Save() {
    if (Holders > 0)
        IsSaveHeldBack = true;
    else
        SaveAtOnce();
}
void SaveAtOnce() {
    IsSaveHeldBack = false;
    Store& store = Open();
    std::unique_lock lock(store.Lock);
    try {
        store.Write();
    } catch (const std::exception&) {
        if (std::exchange(store.IsOwed, true)) return;
        lock.unlock();
        Log().Error("The preferences can't be saved", std::current_exception());
        Guarded("Telling of a failed save", [] { SaveFailed().Raise(); });
    }
}
bool IsSaveOwed() {
    if (IsSaveHeldBack) return true;
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    return store.IsOwed;
}
Event<>& SaveFailed() {
    static auto& event = *new Event<>;
    return event;
}

void Reload() {
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    store.Load();
}

SaveTogether::SaveTogether() { ++Holders; }
SaveTogether::~SaveTogether() {
    if (--Holders == 0 && IsSaveHeldBack) SaveAtOnce();
}

} // namespace Tallow::Preferences
