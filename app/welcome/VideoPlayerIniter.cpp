/*
 * Plays the clip by switching from the main camera to the film's own, with the loading screens
 * hidden meanwhile, and returns once they cover the picture again.
 */
#include "app/welcome/VideoPlayerIniter.h"

#include "platform/core/Waits.h"
#include "ui/loading/LoadingScreenViews.h"

namespace Tallow {

REGISTER_COMPONENT(VideoPlayerIniter);

Task<> VideoPlayerIniter::PlayVideo() {
    constexpr int FramesOfBlack = 3;
    SceneObject& loadingScreens = LoadingScreenViewsRoot::Instance()->Object();
    videoPlayer->Play("Video/startClip");
    loadingScreens.SetActive(false);
    videoCamera->SetEnabled(true);
    mainCamera->SetEnabled(false);

    co_await Until([this] { return !videoPlayer->IsPlaying(); });
    videoPlayer->Clear();
    videoCamera->SetEnabled(false);
    loadingScreens.SetActive(true);
    // Lets three frames pass behind the loading screens before the caller goes on.
    for (int frame = 0; frame < FramesOfBlack; ++frame) co_await NextFrame();
}

} // namespace Tallow
