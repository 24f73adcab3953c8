#pragma once
#include "framework/scenes/SceneLoader.h"

namespace Tallow {

/// Once started, and as long as it lives, all sound fades out before a scene ends and in after the next has
/// begun.
class AudioPlayerSceneTransister : public Trackable {
public:
    void Start();

private:
    void OnLoadingScreen(const LoadingScreenEvent& e);
    Subscription _loadingScreens;
};

} // namespace Tallow
