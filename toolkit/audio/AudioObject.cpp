#include "toolkit/audio/AudioObject.h"

#include "platform/core/Clock.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"

namespace Tallow {

REGISTER_COMPONENT(BaseAudioObject);
REGISTER_COMPONENT(AudioObjectsPool);

static constexpr auto& Log = QLog::LoggerOf<"BaseAudioObject">;
static constexpr float VolumeSpeed = 2; // a second

void BaseAudioObject::OnCreated() { audioSource = Object().Get<AudioSource>(); }

void BaseAudioObject::Init(std::shared_ptr<const AudioClip> clip, std::shared_ptr<const AudioMixerGroup> group, bool loop) {
    if (isPlaying && audioSource->Clip()) Log().Error("Sound is already playing: " + audioSource->Clip()->Name());
    audioSource->SetClip(std::move(clip)); // stops what played
    audioSource->SetVolume(1);
    audioSource->SetGroup(std::move(group));
    audioSource->SetLooping(loop);
}

void BaseAudioObject::Start() {
    _play = {};
    audioSource->Play();
    isPlaying = true;
    isPaused = false;
}

void BaseAudioObject::PlayAsync() {
    Start();
    if (!audioSource->IsLooping()) Tasks().Run(StopAtEnd());
}

Task<> BaseAudioObject::StopAtEnd() {
    float length = audioSource->Clip() ? audioSource->Clip()->Length() : 0;
    if (co_await Quietly(RealMilliseconds(length * 1000, _play.get_token()))) Stop();
}

Task<> BaseAudioObject::PlayAwaitable(std::stop_token token) {
    Start();
    std::stop_token play = _play.get_token();
    while ((audioSource->IsPlaying() || isPaused) && !token.stop_requested() && !play.stop_requested())
        co_await NextFrame();
    if (play.stop_requested()) co_return; // freed, and perhaps at another play already
    if (token.stop_requested()) co_await SetVolumeSmoothly(audioSource->Volume(), 0);
    if (!play.stop_requested() && !audioSource->IsLooping()) Stop();
}

void BaseAudioObject::Stop() {
    if (isPlaying) Free();
}

void BaseAudioObject::Pause() {
    isPaused = true;
    Tasks().Run(PauseAfterFade());
}

Task<> BaseAudioObject::PauseAfterFade() {
    co_await SetVolumeSmoothly(audioSource->Volume(), 0);
    if (isPaused) audioSource->Pause(); // else it was continued meanwhile
}

void BaseAudioObject::Continue() {
    isPaused = false;
    audioSource->Resume();
    Tasks().Run(SetVolumeSmoothly(0, 1));
}

Task<> BaseAudioObject::SetVolumeSmoothly(float from, float to) {
    std::stop_token play = _play.get_token();
    while (from != to && !play.stop_requested()) {
        float step = VolumeSpeed * Clock::DeltaTime();
        from = from < to ? std::min(from + step, to) : std::max(from - step, to);
        SetVolume(from);
        co_await NextFrame();
    }
}

void BaseAudioObject::OnFreeHandler() {
    audioSource->Stop();
    _play.request_stop();
    isPlaying = false;
    BasePoolableObject::OnFreeHandler();
}

} // namespace Tallow
