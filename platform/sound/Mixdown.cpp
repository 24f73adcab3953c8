/*
 * Mixes in steps of one block: `MixVoices` adds each voice to its lane, `MixLanes` adds the lanes
 * into `_ready`, and `Next` hands out the block made the time before. That delay lets the volume
 * fall before a loud block begins.
 */
#include "platform/sound/Mixdown.h"

#include <algorithm>
#include <cmath>

namespace Tallow {

namespace {

constexpr float Top = 0.8f;                  // -2 dB: between two samples a wave may rise a little higher
constexpr float Loud = 0.1f, Yielded = 0.7f; // what music yields to, and how far it does, by 3 dB
constexpr float BlocksASecond = float(Mixdown::Rate) / Mixdown::BlockFrames;
constexpr float YieldStep = 1 / (0.1f * BlocksASecond), ReturnStep = 0.3f / (0.8f * BlocksASecond);
constexpr float ReleaseStep = 1 / (0.4f * BlocksASecond);

float Peak(const Mixdown::Block& block) {
    float peak = 0;
    for (float value : block) peak = std::max(peak, std::abs(value));
    return peak;
}

void Add(Mixdown::Voice& voice, Mixdown::Block& to) {
    // Spread over the 128 frames of a block: from 1 to 0 each frame takes off 1/128. A voice that
    // is ending is thus silent before it is freed below.
    const float step = (voice.Gain - voice.Heard) / Mixdown::BlockFrames;
    for (std::size_t i = 0; i < to.size(); i += Mixdown::Channels) {
        if (voice.At >= voice.Sound.size()) {
            if (!voice.IsLooping) return void(voice.Sound = {});
            voice.At = 0;
        }
        voice.Heard += step;
        to[i] += voice.Heard * float(voice.Sound[voice.At]) / 32768;
        to[i + 1] += voice.Heard * float(voice.Sound[voice.At + 1]) / 32768;
        voice.At += Mixdown::Channels;
    }
    voice.Heard = voice.Gain;
    if (voice.IsEnding) voice.Sound = {};
}

} // namespace

Mixdown::Voice* Mixdown::FindFree() {
    auto free = std::find_if(_voices.begin(), _voices.end(), [](auto& voice) { return voice.Sound.empty(); });
    return free == _voices.end() ? nullptr : &*free;
}

void Mixdown::Stop(Samples sound) {
    for (Voice& voice : _voices)
        if (voice.Sound.data() >= sound.data() && voice.Sound.data() < sound.data() + sound.size())
            voice.Sound = {};
}

void Mixdown::Next(Block& out) {
    out = _ready;
    MixVoices();
    MixLanes();

    // Each block is turned down evenly between its two ends, and both ends fit both neighbours.
    const float fits = std::min(1.f, Top / std::max(Peak(_ready), 1e-6f));
    // With 0.5 as the peak going out and 1.6 as the next, `fits` is 0.5: this block falls from 1
    // to 0.5, and the next starts at 0.5 and peaks at 0.8.
    const float end = std::min({_readyFits, fits, _fits + ReleaseStep});
    for (std::size_t i = 0; i < out.size(); ++i)
        out[i] *= std::lerp(_fits, end, float(i / Channels) / BlockFrames);
    _fits = end, _readyFits = fits;
}

void Mixdown::MixVoices() {
    _lanes = {};
    for (Voice& voice : _voices)
        if (!voice.Sound.empty() && !voice.IsPaused) Add(voice, _lanes[std::size_t(voice.Lane)]);
}

void Mixdown::MixLanes() {
    float energy = 0;
    for (std::size_t lane = 0; lane < _lanes.size(); ++lane)
        if (!_yields[lane])
            for (float value : _lanes[lane]) energy += value * value;
    _loud += (std::sqrt(energy / _ready.size()) - _loud) * 0.05f;

    // A loudness of 0.125 gives 0.8, and 0.1 or less gives 1. Yielding moves by up to 0.029 a
    // block, returning by only 0.0011, so music does not pump between two sounds.
    const float goal = std::clamp(Loud / std::max(_loud, 1e-6f), Yielded, 1.f);
    const float yielding = std::clamp(goal, _yielding - YieldStep, _yielding + ReturnStep);
    _ready = {};
    for (std::size_t lane = 0; lane < _lanes.size(); ++lane)
        for (std::size_t i = 0; i < _ready.size(); ++i) {
            if (_yields[lane])
                _lanes[lane][i] *= std::lerp(_yielding, yielding, float(i / Channels) / BlockFrames);
            _ready[i] += _lanes[lane][i];
        }
    _yielding = yielding;
}

} // namespace Tallow
