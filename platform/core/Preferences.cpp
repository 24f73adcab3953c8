#include "platform/core/Preferences.h"

#include "platform/core/Files.h"
#include "platform/core/Json.h"

#include <mutex>

namespace Tallow::Preferences {
namespace {

constexpr std::string_view FileName = "preferences.json";

class Store {
public:
    Store() { Load(); }
    ~Store() {
        Guarded("Saving the preferences at exit", [this] { Save(); });
    }
    void Load() {
        Values.clear();
        IsChanged = false;
        auto text = Files::Read(Files::DataFolder() / FileName);
        if (!text) return;
        if (!Guarded("Reading the preferences", [&] { Values = FromJson<Map>(*text); }))
            Files::Write(Files::DataFolder() / "preferences.damaged.json",
                         *text); // nothing is overwritten unseen
    }
    void Save() {
        if (!IsChanged) return;
        Files::Write(Files::DataFolder() / FileName, ToJson(Values, JsonLayout::Indented));
        IsChanged = false;
    }
    void Set(std::string_view key, std::string value) {
        std::string& place = Values[std::string(key)];
        if (place == value && !value.empty()) return;
        place = std::move(value);
        IsChanged = true;
    }
    const std::string* Find(std::string_view key) const { return Values.TryGet(std::string(key)); }

    using Map = OrderedMap<std::string, std::string>;
    Map Values;
    bool IsChanged = false;
    std::mutex Lock;
};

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
void SetString(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
void SetInt(std::string_view key, int value) { Set(key, std::to_string(value)); }
void SetFloat(std::string_view key, float value) { Set(key, ToText(value)); }

void DeleteKey(std::string_view key) {
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    if (store.Values.erase(std::string(key))) store.IsChanged = true;
}
void DeleteAll() {
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    store.Values.clear();
    store.IsChanged = true;
}
void Save() {
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    store.Save();
}
void Reload() {
    Store& store = Open();
    std::lock_guard lock(store.Lock);
    store.Load();
}

} // namespace Tallow::Preferences
