/*
 * Animates one cloned material shared by several renderers, so that other users of the source
 * material are not affected. OnTransitionEnded runs before the own materials return; pieces that
 * it hides thus don't flash up in them.
 */
#include "town/map/environment/ShaderTransitionCommands.h"

#include "platform/core/Clock.h"
#include "platform/core/Waits.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

void ShaderTransitionCommand::SetActive(bool isActive) {
    for (const Handle<Renderer>& piece : data.Objects)
        if (piece) piece->Object().SetActive(isActive);
}

Task<> ShaderTransitionCommand::ExecuteAwaitable(std::stop_token) {
    const std::shared_ptr<Material> material = data.Material->Clone();
    std::vector<std::shared_ptr<Material>> own;
    for (const Handle<Renderer>& piece : data.Objects) {
        own.push_back(piece->Material());
        piece->SetMaterial(material);
    }

    SetActive(true);
    for (float time = 0, progress = 0; progress < 1;) {
        // The last value set is exactly 1, however the frames fall. A length of 0 gives 1 at once,
        // without a division.
        progress = time < data.Length ? time / data.Length : 1;
        material->SetFloat("_Transition", progress);
        time += Clock::DeltaTime();
        co_await NextFrame();
    }
    OnTransitionEnded();

    for (size_t i = 0; i < own.size(); ++i)
        if (data.Objects[i]) data.Objects[i]->SetMaterial(own[i]);
}

} // namespace Tallow
