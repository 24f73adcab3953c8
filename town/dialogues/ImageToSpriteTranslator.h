#pragma once
#include "toolkit/controls/RootContainer.h"
#include "town/map/decorations/DecorationController.h"

namespace Tallow {

/// Moves an object to a place in a straight line, in one second of game time.
Task<> TranslatorFlight(Handle<SceneObject> object, glm::vec3 target);

/// Carries an item from the interface into the town: its picture flies there, then the item takes its place.
template <class TData>
class BaseImageToSpriteTranslator {
public:
    using Data = TData;
    virtual ~BaseImageToSpriteTranslator() = default;

    Task<> TranslateAwaitable(glm::vec3 from, glm::vec3 to, TData data) {
        const Handle<SceneObject> image = co_await InstantiateImageObjectAwaitable(from, data);
        const Subscription removal([&] {
            if (image) image->Destroy();
        });
        co_await MoveAwaitable(*image, to);
        co_await InstantiateSpriteObjectAwaitable(to, data);
    }

protected:
    virtual Task<> MoveAwaitable(SceneObject& image, glm::vec3 to) { return TranslatorFlight(&image, to); }
    virtual Task<SceneObject*> InstantiateImageObjectAwaitable(glm::vec3 position, TData data) = 0;
    virtual Task<> InstantiateSpriteObjectAwaitable(glm::vec3 position, TData data) = 0;
};

struct DecorationTranslatorData {
    std::shared_ptr<const Tallow::Sprite> Sprite;
    Tallow::DecorationData DecorationData;
};

/// For a decoration, which is available once it has arrived.
class DecorationImageToSpriteTranslator : public BaseImageToSpriteTranslator<DecorationTranslatorData>,
                                          public IDependent {
public:
    DecorationImageToSpriteTranslator();

private:
    Task<SceneObject*> InstantiateImageObjectAwaitable(glm::vec3 position, Data data) override;
    Task<> InstantiateSpriteObjectAwaitable(glm::vec3 position, Data data) override;

    Dependency<IRootContainer> RootContainer{this, "ScreenSpaceUI"};
    Dependency<DecorationController> Decorations{this};
};

/// Runs a new translator of a class.
class IImageToSpriteTranslatorCommand {
public:
    template <class Translator>
    Task<> ExecuteAwaitable(glm::vec3 from, glm::vec3 to, typename Translator::Data data) {
        Translator translator;
        co_await translator.TranslateAwaitable(from, to, std::move(data));
    }
};

} // namespace Tallow
