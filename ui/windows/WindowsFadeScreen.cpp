#include "ui/windows/WindowsFadeScreen.h"

#include "framework/container/DIContainerShell.h"
#include "framework/scenes/SceneLoader.h"
#include "platform/core/Clock.h"
#include "platform/core/Waits.h"
#include "ui/windows/WorldRenderSwitcher.h"

namespace Tallow {

static void SetWorldRendering(bool isOn) {
    if (SceneLoader::Instance()->CurrentSceneType != SceneType::Welcome)
        CommandsExecuter::Execute<WorldRenderingCommand>(isOn);
}

WindowsFadeScreen::WindowsFadeScreen() {
    DIContainerShell::BuildUp(*this);
    UpdateFadeInShader();
}

void WindowsFadeScreen::FadeInAsync(bool withFadeScreen) {
    _fading = true;
    _withFadeScreen = withFadeScreen;
    _fade = FadeTo(1);
    SetWorldRendering(false);
}

void WindowsFadeScreen::FadeOutAsync() {
    _fading = false;
    SetWorldRendering(false); // a new picture: the world has moved on behind the last one
    _fade = FadeTo(0);
}

Task<> WindowsFadeScreen::FadeTo(float target) {
    UpdateFadeInShader();
    while (_fadeValue != target) {
        const float step = Clock::DeltaTime() * FadeSpeed;
        _fadeValue = std::clamp(target, _fadeValue - step, _fadeValue + step);
        UpdateFadeInShader(); // at once: the finger of the next frame is to meet the shade
        co_await NextFrame();
        if (!FadeScreenView) co_return; // the scene is ending
    }
    if (target == 0) SetWorldRendering(true);
}

void WindowsFadeScreen::UpdateFadeInShader() {
    if (_withFadeScreen)
        FadeScreenView->SetFade(_fadeValue);
    else
        GlobalProperties().SetFloat("_FadeUI", _fadeValue);
}

} // namespace Tallow
