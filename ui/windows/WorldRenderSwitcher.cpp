/*
 * Rests the world by rendering it once into a texture, showing that in `_image` and then stopping
 * the cameras; starting undoes this.
 */
#include "ui/windows/WorldRenderSwitcher.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/Waits.h"

namespace Tallow {

REGISTER_COMPONENT(WorldRenderSwitcher);

void WorldRenderSwitcher::OnCreated() {
    DIContainerShell::BuildUp(*this);
    CamerasContainer->ScreenshotCamera().SetEnabled(false);
    StartRendering();
}

Task<> WorldRenderSwitcher::StopRendering() {
    co_await NextFrame();
    Camera& camera = CamerasContainer->ScreenshotCamera();
    camera.SetTarget(RenderTexturesContainer->Get(RenderTextureNames::WorldScreenshotTexture));
    // Copied for each picture, since the world camera may have changed since the last one.
    camera.SetOrthographicSize(CamerasContainer->WorldCamera().OrthographicSize());
    camera.SetBackground(CamerasContainer->WorldCamera().Background());
    camera.Render();
    CamerasContainer->StopRendering();
    _image->OwnMaterial().SetTexture("_MainTex", camera.Target());
    _image->Object().SetActive(true);
}

void WorldRenderSwitcher::StartRendering() {
    // Drops a picture still waiting for its frame, which would otherwise stop the cameras again
    // right after this start.
    Tasks().Clear();
    _image->Object().SetActive(false);
    CamerasContainer->StartRendering();
}

void WorldRenderingCommand::Execute() {
    DIContainerShell::BuildUp(*this);
    if (Data)
        WorldRenderSwitcher->StartRendering();
    else
        WorldRenderSwitcher->StopRenderingAsync();
}

} // namespace Tallow
