#pragma once
#include "app/welcome/VideoPlayerIniter.h"
#include "app/welcome/WelcomeIniter.h"
#include "ui/loading/SceneChange.h"

namespace Tallow {

/// Leads from the welcome screen into the town that waits behind it: through black, and for a new player
/// through the film. Only its first press counts.
class PlayButton : public Component, public IDependent {
public:
    void PlayButtonListener();

    void OnCreated() override;

private:
    /// It outlives the button, which ends with its scene.
    static Task<> EnterTown(SceneChange& change, Handle<PlayButton> button);
    Task<> RefreshToken();
    Task<> PlayFilm();

    Field<Handle<VideoPlayerIniter>> videoPlayerIniter{this, "VideoPlayerIniter"};
    Field<Handle<WelcomeIniter>> welcomeIniter{this, "WelcomeIniter"};
    Field<Handle<CanvasGroup>> _canvasGroup{this, "Buttons"};

    Dependency<Tallow::FbDecorator> FbDecorator{this};
    bool _isPressed = false;
};

} // namespace Tallow
