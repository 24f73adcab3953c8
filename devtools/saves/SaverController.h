#pragma once
#include "devtools/saves/ConfigurationWriters.h"
#include "framework/container/Dependency.h"
#include "platform/core/Json.h"
#include "platform/core/OrderedMap.h"
#include "platform/core/Task.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// Stores objects, as JSON, in a form that doesn't invite reading. `global`: in a file, else in the
/// preferences.
class IConfigurationSaver {
public:
    virtual ~IConfigurationSaver() = default;
    virtual void Save(const std::string& key, const std::string& json, bool global) = 0;
    /// None when nothing is stored; what can't be deciphered is an error.
    virtual std::optional<std::string> Load(const std::string& key, bool global) = 0;
    virtual void Clear(const std::string& key, bool global) = 0;
};

class BinarySaver : public IConfigurationSaver, public IDependent {
public:
    void Save(const std::string& key, const std::string& json, bool global) override;
    std::optional<std::string> Load(const std::string& key, bool global) override;
    void Clear(const std::string& key, bool global) override { Writer(global).Clear(key); }

private:
    IConfigurationWriter& Writer(bool global) const {
        return global ? *GlobalConfigurationWriter : *LocalConfigurationWriter;
    }
    Dependency<IConfigurationWriter> GlobalConfigurationWriter{this, "Global"};
    Dependency<IConfigurationWriter> LocalConfigurationWriter{this, "Local"};
};

namespace SaveKeys {
inline constexpr const char* MapCheckpointsKey = "MapCheckpointsKey";
inline constexpr const char* CookingEventCheckpointsKey = "CookingCheckpointsKey";
} // namespace SaveKeys

/// An object that waits for the end of the frame.
struct SaveModel {
    std::string Data;
    bool Global = false;
};

/// What the developers' tools keep apart from the player's state. However often a key is saved in a frame, it
/// is written once, at the frame's end, or at that of the game.
class SaverController : public NSSingleton<SaverController>, public IDependent {
public:
    ~SaverController() override { SaveAll(); }

    template <class T>
    void Save(const std::string& key, const T& object, bool global) {
        Add(key, {ToJson(object), global});
    }
    /// As it was last written. A file that can't be deciphered is an error, one that holds something else
    /// gives the default.
    template <class T>
    T Load(const std::string& key, T defaultValue, bool global) {
        const auto json = ConfigurationSaver->Load(key, global);
        if (!json) return defaultValue;
        try {
            return FromJson<T>(*json);
        } catch (const Exception& error) {
            LogDamage(key, error);
            return defaultValue;
        }
    }
    /// Forgets whatever waits, of all keys.
    void Clear(const std::string& key, bool global);

private:
    void Add(const std::string& key, SaveModel model);
    Task<> Flush();
    void SaveAll();
    static void LogDamage(const std::string& key, const Exception& error);

    Dependency<IConfigurationSaver> ConfigurationSaver{this};
    OrderedMap<std::string, SaveModel> _saves;
    bool _isFlushing = false;
};

} // namespace Tallow
