/*
 * Swaps the living town for a still night picture and back. Each event clears the running task and
 * starts one of two commands, which fill their own dependencies before using them.
 */
#include "town/map/night/NightController.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Waits.h"

namespace Tallow {

Task<> RenderNightCommand::ExecuteAwaitable(std::stop_token) {
    DIContainerShell::BuildUp(*this);
    const auto light =
        FXBuffer->Get(FXSettings::GrabFXLayer, RenderTextureNames::WorldHalfSizeTexture, Color::Black);
    co_await LightRays->StopAwaitable();
    // Clears the one bit of the people's layer and leaves the rest: 1110 without layer 2 is 1010.
    const uint32_t withoutPeople =
        CamerasContainer->WorldCamera().CullingMask() & ~(1u << FXSettings::CharactersLayer);
    NightRenderer->Render(FXBuffer->Get(withoutPeople, RenderTextureNames::WorldScreenshotTexture), light);
    co_await NightRenderer->ShowAwaitable();
    // The camera rests only once the picture is fully shown, or the town would vanish before it.
    CamerasContainer->WorldCamera().SetEnabled(false);
    // Whoever awaits the command goes on a second after the camera has stopped.
    co_await RealMilliseconds(1000);
}

Task<> RenderDayCommand::ExecuteAwaitable(std::stop_token) {
    DIContainerShell::BuildUp(*this);
    // The town has to be drawn again before the picture over it goes.
    CamerasContainer->WorldCamera().SetEnabled(true);
    co_await NightRenderer->HideAwaitable();
    LightRays->Restart();
}

void NightController::OnStart() {
    _listening = EventsBus::Listen<SetNightEvent>(Bind(this, &NightController::OnSetNight));
}

void NightController::OnSetNight(const SetNightEvent& event) {
    Tasks().Clear();
    if (event.Value)
        CommandsExecuter::ExecuteAsync<RenderNightCommand>(std::stop_token(), Tasks());
    else
        CommandsExecuter::ExecuteAsync<RenderDayCommand>(std::stop_token(), Tasks());
}

} // namespace Tallow
