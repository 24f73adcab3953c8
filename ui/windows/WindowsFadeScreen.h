#pragma once
#include "platform/core/Task.h"
#include "ui/loading/FadeScreenView.h"

namespace Tallow {

/// Dims the scene behind the windows and lets its world rest meanwhile. A fade takes over from the one
/// before.
class WindowsFadeScreen : public IDependent {
public:
    WindowsFadeScreen();

    /// Without the fade screen it is the shaders that dim, by "_FadeUI".
    void FadeInAsync(bool withFadeScreen);
    void FadeOutAsync();
    /// Whether the last fade went towards the dark.
    bool IsFading() const { return _fading; }

private:
    static constexpr float FadeSpeed = 5; // a second

    Task<> FadeTo(float target);
    void UpdateFadeInShader();

    Dependency<Tallow::FadeScreenView> FadeScreenView{this};
    float _fadeValue = 0;
    bool _fading = false;
    bool _withFadeScreen = false;
    Task<> _fade;
};

} // namespace Tallow
