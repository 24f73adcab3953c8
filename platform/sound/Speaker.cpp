/*
 * Owns the one device and its mix, which the device's thread draws from through `Fill`. Callers
 * hold numbers instead of pointers to voices, because a place in the mix is used again once its
 * sound is over; `With` turns a number back into a voice, or does nothing if the place was given
 * on. Whatever touches the mix from outside that thread goes through `Locked`, until `TakeOver`
 * closes the device and leaves the mix to its caller.
 */
#include "platform/sound/Speaker.h"

#include "platform/core/QLog/LogManager.h"
#include "platform/sound/AudioMixer.h"

#include <SDL.h>

#include <atomic>
#include <cstring>

namespace Tallow {
namespace {

struct Device {
    SDL_AudioDeviceID Id = 0; // 0: none
    bool IsOpen = false;      // or was tried
    std::atomic<bool> IsMuted = false;
    Mixdown Mix;
    std::array<Speaker::Voice, Mixdown::Voices> Playing{}; // what each place was last given
};

Device& The() {
    static Device& device = *new Device; // its thread may outlive all else
    return device;
}

void Fill(void*, Uint8* out, int bytes) {
    Mixdown::Block block;
    for (; bytes >= int(sizeof block); bytes -= int(sizeof block), out += sizeof block) {
        // Mixed even when muted, so that the sounds move on and end in time.
        The().Mix.Next(block);
        if (The().IsMuted) block = {};
        std::memcpy(out, &block, sizeof block);
    }
}

SDL_AudioDeviceID OpenDevice() {
    const SDL_AudioSpec form{.freq = Mixdown::Rate,
                             .format = AUDIO_F32SYS,
                             .channels = Mixdown::Channels,
                             .samples = 8 * Mixdown::BlockFrames,
                             .callback = Fill};
    return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 ? SDL_OpenAudioDevice(nullptr, 0, &form, nullptr, 0) : 0;
}

void Open() {
    if (std::exchange(The().IsOpen, true)) return;
    The().Id = OpenDevice();
    if (The().Id == 0) {
        QLog::LoggerOf<"Sound">().Info(std::string("No sound device: ") + SDL_GetError());
        // SDL picks its driver when the subsystem starts, so it is shut down first. The dummy
        // driver plays nothing but still calls `Fill`, so voices end and become free.
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
        The().Id = OpenDevice();
    }
    SDL_PauseAudioDevice(The().Id, 0);
}

/// While it lives, the device's thread leaves the mix alone.
struct Locked {
    Locked() { SDL_LockAudioDevice(id); }
    Locked(const Locked&) = delete;
    ~Locked() { SDL_UnlockAudioDevice(id); }
    Mixdown* operator->() const { return &The().Mix; }
    // Set before the constructor's body runs, and kept, so that the device that was locked is the
    // one unlocked.
    const SDL_AudioDeviceID id = The().Id;
};

/// Does it with the voice, if that still plays.
void With(Speaker::Voice voice, auto&& action) {
    const int place = int(voice % Mixdown::Voices);
    // If place 5 was given out as 69 and later as 197, both lead to place 5, but 69 no longer
    // matches and is ignored.
    if (voice == 0 || The().Playing[std::size_t(place)] != voice) return;
    const Locked mix;
    action((*mix.operator->())[place]);
}

} // namespace

Speaker::Voice Speaker::Play(Mixdown::Samples sound, bool isLooping, float gain,
                             const AudioMixerGroup* group) {
    Open();
    static Voice last = 0;
    const Locked mix;
    Mixdown::Voice* free = mix->FindFree();
    if (!free) return 0;
    const int lane = group ? group->Lane : 0;
    *free = {.Sound = sound, .Gain = gain, .Heard = gain, .IsLooping = isLooping, .Lane = lane};
    mix->SetYielding(lane, group && group->Yields);
    // Adding 64 each time keeps the place as the remainder, and no number is ever 0, which stands
    // for no voice.
    last += Mixdown::Voices;
    const Voice place = free - &(*mix.operator->())[0];
    return The().Playing[std::size_t(place)] = last + place;
}

void Speaker::SetGain(Voice voice, float gain) {
    With(voice, [&](Mixdown::Voice& playing) { playing.Gain = gain; });
}
void Speaker::Pause(Voice voice) {
    With(voice, [](Mixdown::Voice& playing) { playing.IsPaused = true; });
}
void Speaker::Resume(Voice voice) {
    With(voice, [](Mixdown::Voice& playing) { playing.IsPaused = false; });
}
void Speaker::Stop(Voice voice) {
    With(voice, [](Mixdown::Voice& playing) {
        playing.Gain = 0, playing.IsEnding = true;
        // A paused voice is not mixed, so its fade would never come and it would keep its place.
        if (playing.IsPaused) playing.Sound = {};
    });
}
// Cuts the sound without a fade, as its memory may be gone right after this. The lock waits for a
// block that is being mixed.
void Speaker::Forget(Mixdown::Samples sound) { Locked()->Stop(sound); }

void Speaker::SetMuted(bool isMuted) { The().IsMuted = isMuted; }

Mixdown& Speaker::TakeOver() {
    if (SDL_AudioDeviceID open = std::exchange(The().Id, 0)) SDL_CloseAudioDevice(open);
    // Keeps a later `Play` from opening a device again.
    The().IsOpen = true;
    return The().Mix;
}

} // namespace Tallow
