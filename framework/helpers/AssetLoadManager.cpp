/*
 * Loads sprites and makes copies of templates through one coroutine that waits a frame, runs the
 * load and turns a failure into a log line and an empty result. The sprite loads test that result,
 * then store the sprite by key or by reference, and only then call back. An entry is one share of
 * the sprite and no count of loads, so a key loaded twice needs a single release.
 */
#include "framework/helpers/AssetLoadManager.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"
#include "platform/scene/Template.h"

namespace Tallow {
namespace {

/// Runs a load in the next frame; a failed one is logged and gives nothing.
template <class Load>
auto Loaded(Load load) -> Task<std::invoke_result_t<Load>> {
    co_await NextFrame();
    try {
        co_return load();
    } catch (const Exception& error) {
        Log().Error(Format("Status {0} with exception {1}", "Failed", error.Message()));
        co_return std::invoke_result_t<Load>();
    }
}

Task<std::shared_ptr<const Sprite>> LoadSprite(std::string key) {
    // The lambda owns the key, because it runs a frame later, when this function has already
    // returned.
    return Loaded([key = std::move(key)] {
        auto sprite = FindSprite(key);
        if (!sprite) throw NotFoundError("There is no sprite " + key);
        return sprite;
    });
}

template <class Key>
void Release(std::map<Key, std::shared_ptr<const Sprite>>& sprites, const Key& key,
             const std::string& message) {
    if (!sprites.contains(key)) return;
    Log().Info(message);
    sprites.erase(key);
}

} // namespace

Task<> AssetLoadManager::LoadSpriteAsync(std::string key, SpriteCallback callback) {
    Log().Info("LoadSpriteAsync key: " + key);
    auto sprite = co_await LoadSprite(key);
    if (!sprite) co_return;
    _loadedSpritesByKey[key] = sprite;
    if (callback) callback(sprite);
}

Task<> AssetLoadManager::LoadSpriteAsync(AssetReference reference, SpriteCallback callback) {
    Log().Info("LoadSpriteAsync ref");
    // This error goes to whoever awaits the task, unlike a missing sprite, which is only logged.
    if (reference.Key.empty()) throw ArgumentError("reference");
    auto sprite = co_await LoadSprite(reference.Key);
    if (!sprite) co_return;
    _loadedSpritesByRef[reference] = sprite;
    if (callback) callback(sprite);
}

void AssetLoadManager::ReleaseSprite(const std::string& key) {
    Release(_loadedSpritesByKey, key, "ReleaseSprite key: " + key);
}
void AssetLoadManager::ReleaseSprite(const AssetReference& reference) {
    Release(_loadedSpritesByRef, reference, "ReleaseSprite ref");
}

Task<> AssetLoadManager::InstantiateAsync(std::string key, Handle<SceneObject> parent,
                                          std::function<void(SceneObject&)> callback) {
    Log().Trace("InstantiateAsync");
    // Capturing by reference works because the frame of this coroutine holds key and parent until
    // the awaited load ends.
    Handle<SceneObject> object = co_await Loaded([&]() -> Handle<SceneObject> {
        // The parent may be destroyed during the frame of waiting, so it is tested here and not
        // before.
        if (!parent) throw InvalidOperationError("The parent of " + key + " is gone");
        return &Instantiate(key, parent);
    });
    if (object && callback) callback(*object);
}

void AssetLoadManager::ReleaseInstance(Handle<SceneObject> object) {
    // Noted before Destroy, so that the log tells whether there was an object.
    bool isThere = bool(object);
    if (isThere) object->Destroy();
    Log().Info(Format("ReleaseInstance released the object: {0}", isThere));
}

} // namespace Tallow
