#include "platform/sound/Speaker.h"

#include "platform/core/QLog/LogManager.h"

#include <SDL.h>
#include <SDL_mixer.h>

namespace Tallow {
namespace {

constexpr int Rate = 44100, Channels = 2, Voices = 64;

std::array<Speaker::Voice, Voices> playing{}; // what each of the device's channels was last given

/// The channel, if it still plays that voice.
int ChannelOf(Speaker::Voice voice) {
    int channel = int(voice % Voices);
    return voice != 0 && playing[size_t(channel)] == voice ? channel : -1;
}

int VolumeOf(float gain) { return int(std::clamp(gain, 0.f, 1.f) * MIX_MAX_VOLUME + 0.5f); }

} // namespace

bool Speaker::Open() {
    static const bool isOpen = [] {
        auto open = [] { return Mix_OpenAudioDevice(Rate, AUDIO_S16SYS, Channels, 1024, nullptr, 0) == 0; };
        if (!open()) {
            QLog::LoggerOf<"Sound">().Info(std::string("No sound device: ") + Mix_GetError());
            SDL_QuitSubSystem(SDL_INIT_AUDIO);
            SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
            if (!open()) return false;
        }
        Mix_AllocateChannels(Voices);
        return true;
    }();
    return isOpen;
}

bool Speaker::Takes(int rate, int channels, int bits) {
    return rate == Rate && channels == Channels && bits == 8 * sizeof(std::int16_t);
}

float Speaker::Length(std::uint32_t bytes) { return float(bytes) / (Rate * Channels * sizeof(std::int16_t)); }

Speaker::Voice Speaker::Play(const Mix_Chunk& sound, bool isLooping, float gain) {
    static Voice last = 0;
    const int channel = Mix_GroupAvailable(-1);
    if (channel < 0) return 0;
    Mix_Volume(channel, VolumeOf(gain)); // first, or a muted sound may be heard for a moment
    Mix_PlayChannel(channel, const_cast<Mix_Chunk*>(&sound), isLooping ? -1 : 0);
    last += Voices;
    return playing[size_t(channel)] = last + channel;
}

void Speaker::SetGain(Voice voice, float gain) {
    if (int channel = ChannelOf(voice); channel >= 0) Mix_Volume(channel, VolumeOf(gain));
}
void Speaker::Pause(Voice voice) {
    if (int channel = ChannelOf(voice); channel >= 0) Mix_Pause(channel);
}
void Speaker::Resume(Voice voice) {
    if (int channel = ChannelOf(voice); channel >= 0) Mix_Resume(channel);
}
void Speaker::Stop(Voice voice) {
    if (int channel = ChannelOf(voice); channel >= 0) Mix_HaltChannel(channel);
}

} // namespace Tallow
