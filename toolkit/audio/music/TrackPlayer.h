#pragma once
#include "framework/helpers/CoroutineRunner.h"
#include "toolkit/audio/AudioCommands.h"

namespace Tallow {

/// Plays a list of tracks: the first, then any of them, for ever. Only one of its tracks is ever heard, and
/// none once it is stopped, is gone, or a scene begins to load.
class TrackPlayer : public IDependent {
public:
    /// What follows a play that fails.
    enum AfterFault { GoOn, GiveUp };

    ~TrackPlayer() override { Stop(); }

    template <class TCommand>
    void Play(std::vector<std::string> tracks, AfterFault afterFault) {
        Begin(std::move(tracks), afterFault, [this](auto clip, const AudioObjectCallback& onCreated) {
            return AudioCommandsExecuter->ExecuteAwaitable<TCommand>(clip, cts.get_token(), onCreated);
        });
    }
    /// The track fades out, and none follows.
    void FadeOut() { cts.request_stop(); }
    void Pause();
    void Continue();
    void Stop() { playingBackgrounds.Stop(); }

private:
    using PlayClip = std::function<Task<>(std::shared_ptr<const AudioClip>, const AudioObjectCallback&)>;
    void Begin(std::vector<std::string> tracks, AfterFault afterFault, PlayClip play);
    Task<> PlayInTurn(std::vector<std::string> tracks, AfterFault afterFault, PlayClip play);

    Dependency<IAudioCommandsExecuter> AudioCommandsExecuter{this};
    Dependency<CoroutineRunner> Runner{this};
    Dependency<Tallow::AudioPlayer> AudioPlayer{this};
    Routine playingBackgrounds;
    std::stop_source cts;
    Handle<BaseAudioObject> _audioObject; // only while it is ours: it comes from a pool
};

} // namespace Tallow
