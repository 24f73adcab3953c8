/*
 * Plays a list of tracks without end, the first one first and then any at random, until it is
 * stopped. Begin ends the former run before it starts a new loop. The loop notes the sound at play
 * in `_audioObject`, through which Pause and Continue reach it.
 */
#include "toolkit/audio/music/TrackPlayer.h"

#include "framework/helpers/CommonExtensions.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Random.h"

namespace Tallow {

void TrackPlayer::Begin(std::vector<std::string> tracks, AfterFault afterFault, PlayClip play) {
    Stop();
    AudioPlayer->CheckEnabled();
    // The loop checks this source before its first track, so a stop from the former run must not
    // linger in it.
    cts = {};
    playingBackgrounds = Runner->Run(PlayInTurn(std::move(tracks), afterFault, std::move(play)));
}

Task<> TrackPlayer::PlayInTurn(std::vector<std::string> tracks, AfterFault afterFault, PlayClip play) {
    // If the task ends in mid-track, this stops the sound it leaves behind.
    const Subscription silence([this] {
        if (auto playing = std::exchange(_audioObject, nullptr)) playing->Stop();
    });
    const AudioObjectCallback remember = [this](IAudioObject& playing) {
        // Holds because AudioPlayer hands out BaseAudioObject objects.
        _audioObject = &static_cast<BaseAudioObject&>(playing);
    };
    for (int index = 0; !cts.stop_requested(); index = Random::Looks().Next(int(tracks.size()))) {
        try {
            co_await play(AudioClip::Load(tracks.at(index)), remember);
        } catch (...) {
            // Otherwise the fault is passed over, and another pick follows in the next frame.
            if (afterFault == GiveUp) {
                Log().Error(
                    Format("TASK FAULTED {0}", CommonExtensions::Aggregate(std::current_exception())));
                co_return;
            }
        }
        // The object is back in the pool or may serve another sound, so Pause must not reach it
        // any more.
        _audioObject = nullptr;
        co_await NextFrame(); // a play may take no time
    }
}

void TrackPlayer::Pause() {
    if (_audioObject) _audioObject->Pause();
}

void TrackPlayer::Continue() {
    if (_audioObject) _audioObject->Continue();
}

} // namespace Tallow
