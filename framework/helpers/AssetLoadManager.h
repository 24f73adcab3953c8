#pragma once
#include "platform/core/Delegate.h"
#include "platform/graphics/Sprite.h"
#include "platform/scene/SceneObject.h"
#include <functional>

namespace Tallow {

/// A sprite that data name by its key.
struct AssetReference {
    std::string Key;
    auto operator<=>(const AssetReference&) const = default;
};

/// Loads sprites for screens that give them back when they close, and makes objects by key. What can't be
/// loaded is logged, and the callback isn't called.
class AssetLoadManager {
public:
    using SpriteCallback = std::function<void(std::shared_ptr<const Sprite>)>;

    /// The sprite stays loaded until it is released by the same key, and as long as anyone else holds it.
    Task<> LoadSpriteAsync(std::string key, SpriteCallback callback = nullptr);
    Task<> LoadSpriteAsync(AssetReference reference, SpriteCallback callback = nullptr);
    /// One that isn't held is no error.
    void ReleaseSprite(const std::string& key);
    void ReleaseSprite(const AssetReference& reference);
    /// Releases it together with the result, which a window keeps until it has closed.
    [[nodiscard]] Subscription ReleaseAtEnd(std::string key) {
        return Subscription([this, key = std::move(key)] { ReleaseSprite(key); });
    }

    /// A copy of the template of that key below the parent, in its authored local place.
    Task<> InstantiateAsync(std::string key, Handle<SceneObject> parent,
                            std::function<void(SceneObject&)> callback = nullptr);
    void ReleaseInstance(Handle<SceneObject> object);

private:
    std::map<std::string, std::shared_ptr<const Sprite>> _loadedSpritesByKey;
    std::map<AssetReference, std::shared_ptr<const Sprite>> _loadedSpritesByRef;
};

/// References are written as their key.
template <>
struct JsonForm<AssetReference> {
    static void Read(const JsonValue& json, AssetReference& value) { ReadJson(json, value.Key); }
    static JsonValue Write(const AssetReference& value) { return WriteJson(value.Key); }
};

} // namespace Tallow
