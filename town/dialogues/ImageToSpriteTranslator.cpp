/*
 * Flies a decoration's picture from the interface to its place, then makes the decoration
 * available. The base class sets the order: the picture is made, moved by TranslatorFlight, and
 * only then is the data handed to the decoration controller.
 */
#include "town/dialogues/ImageToSpriteTranslator.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "platform/core/Clock.h"
#include "platform/core/Waits.h"
#include "platform/interface/Image.h"

namespace Tallow {

Task<> TranslatorFlight(Handle<SceneObject> object, glm::vec3 target) {
    const glm::vec3 start = object->Position();
    for (float progress = 0; progress < 1;) {
        // The cap makes the last step land exactly on the target: frames of 0.4 s give 0.4, 0.8
        // and 1.
        progress = std::min(1.f, progress + Clock::DeltaTime());
        object->SetPosition(glm::mix(start, target, progress));
        co_await NextFrame();
        // The object can vanish during the frame; throwing keeps the caller from going on to its
        // arrival step.
        if (!object) throw CancelledError();
    }
}

DecorationImageToSpriteTranslator::DecorationImageToSpriteTranslator() { DIContainerShell::BuildUp(*this); }

Task<SceneObject*> DecorationImageToSpriteTranslator::InstantiateImageObjectAwaitable(glm::vec3 position,
                                                                                      Data data) {
    auto& image =
        EngineExtensions::InstantiateFromResources<Image>(&RootContainer->Root(), "Map/UI/ImageObject");
    image.SetSprite(data.Sprite);
    image.SetNativeSize();
    image.Object().SetPosition(position);
    co_return &image.Object();
}

Task<> DecorationImageToSpriteTranslator::InstantiateSpriteObjectAwaitable(glm::vec3, Data data) {
    Decorations->OnDecorationAvailable(data.DecorationData);
    co_return;
}

} // namespace Tallow
