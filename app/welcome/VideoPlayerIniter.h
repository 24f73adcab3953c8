#pragma once
#include "platform/graphics/Camera.h"
#include "toolkit/VideoPlayer.h"

namespace Tallow {

/// Shows the film of the first start, in place of the black screen.
class VideoPlayerIniter : public Component {
public:
    /// The main camera stays off afterwards. A film that can't be had throws before anything has changed.
    Task<> PlayVideo();

    void OnCreated() override { videoCamera->SetEnabled(false); }

private:
    Field<Handle<Camera>> mainCamera{this, "MainCamera"}, videoCamera{this, "VideoCamera"};
    Field<Handle<VideoPlayer>> videoPlayer{this, "VideoPlayer"};
};

} // namespace Tallow
