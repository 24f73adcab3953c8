/*
 * Makes a film from its template below this object, after destroying the one before, and keeps a
 * handle to the latest.
 */
#include "toolkit/VideoPlayer.h"

#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(VideoPlayer);

void VideoPlayer::Play(std::string_view templatePath) {
    Clear();
    _film = &EngineExtensions::InstantiateFromResources<ClipPlayer>(&Object(), std::string(templatePath));
}

void VideoPlayer::Clear() {
    if (_film) _film->Object().Destroy();
}

} // namespace Tallow
