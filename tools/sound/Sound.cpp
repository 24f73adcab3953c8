/*
 * Mixes mono notes into two channels, shapes the mix and writes it out as WAV. Both channels are
 * kept equally long. Notes come first, then room, loop and loudness, and further takes last:
 * Append treats the channels as `_takes` equal parts, so a step that changes the length belongs
 * before it.
 */
#include "tools/sound/Sound.h"

#include "tools/sound/Loudness.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <sstream>
#include <utility>

namespace Tallow::Sounds {

namespace {

/// Echoes that come back through a delay; what returns is duller each time.
std::vector<float> Reverberated(const std::vector<float>& dry, int spread) {
    std::vector<float> wet(dry.size(), 0);
    // The delays differ, so their echoes seldom fall together. `line` is a ring: the value at `at`
    // was written `line.size()` samples ago and has to be read before it is replaced.
    for (int delay : {1557, 1617, 1491, 1422}) {
        std::vector<float> line(delay + spread, 0);
        float dull = 0;
        for (std::size_t i = 0, at = 0; i < dry.size(); ++i, at = at + 1 == line.size() ? 0 : at + 1) {
            float& echo = line[at];
            wet[i] += echo / 4;
            dull = 0.7f * echo + 0.3f * dull;
            // The factor has to stay below 1, or the echoes would not die away.
            echo = dry[i] + 0.74f * dull;
        }
    }
    // These two run one after the other, each over the result of the one before, and make the
    // echoes denser.
    for (int delay : {225, 556}) {
        std::vector<float> line(delay + spread, 0);
        for (std::size_t i = 0, at = 0; i < wet.size(); ++i, at = at + 1 == line.size() ? 0 : at + 1) {
            float& old = line[at];
            float out = old - 0.5f * wet[i];
            old = wet[i] + 0.5f * old;
            wet[i] = out;
        }
    }
    return wet;
}

} // namespace

void Sound::Add(int start, const std::vector<float>& samples, double left, double right) {
    // `start` must not be negative. Where the channels grow, they grow together and with silence.
    const std::size_t first = std::size_t(start), end = first + samples.size();
    if (end > _left.size()) _left.resize(end), _right.resize(end);
    for (auto [channel, level] : {std::pair(&_left, float(left)), std::pair(&_right, float(right))})
        for (std::size_t i = 0; i < samples.size(); ++i) (*channel)[first + i] += level * samples[i];
}

void Sound::AddRoom(double part) {
    if (part <= 0) return;
    // Gives the echoes a second to die away in. `_right` takes the new length of `_left`, so the
    // order counts.
    _left.resize(_left.size() + Rate), _right.resize(_left.size());
    // With 23 samples more, the right echoes differ from the left ones even if both channels are
    // alike.
    for (auto [channel, spread] : {std::pair(&_left, 0), std::pair(&_right, 23)}) {
        std::vector<float> wet = Reverberated(*channel, spread);
        for (std::size_t i = 0; i < wet.size(); ++i) (*channel)[i] += float(part) * wet[i];
    }
}

void Sound::Loop(double length) {
    std::size_t size = std::size_t(length * Rate);
    for (auto* channel : {&_left, &_right}) {
        channel->resize(std::max(size, channel->size()));
        // A tail longer than the loop goes round several times. `length` has to be at least one
        // sample.
        for (std::size_t i = size; i < channel->size(); ++i) (*channel)[i % size] += (*channel)[i];
        channel->resize(size);
    }
}

void Sound::Scale(float gain) {
    for (auto* channel : {&_left, &_right})
        for (float& value : *channel) value *= gain;
}

void Sound::Finish(double loudness, Measure measure) {
    constexpr double Moment = 0.2; // so long does the ear add up what it hears
    constexpr double Top = 0.9;
    const std::vector<float> samples = Samples();
    const Loudness heard(samples);
    const double now = measure == Measure::Whole ? heard.Whole() : heard.Loudest(Moment);
    // Starts above zero, so that silence doesn't lead to a division by zero.
    float peak = 1e-6f;
    for (float value : samples) peak = std::max(peak, std::abs(value));
    // The lower gain wins. Going from -24 to -18 asks for about 2, but a peak of 0.6 allows only
    // 0.9 / 0.6 = 1.5.
    Scale(float(std::min(std::pow(10, (loudness - now) / 20), Top / peak)));

    // Comes after Scale, since 0.001 refers to the final level. A twentieth of a second is kept
    // even of silence.
    std::size_t end = _left.size();
    while (end > Rate / 20 && std::max(std::abs(_left[end - 1]), std::abs(_right[end - 1])) < 0.001f) --end;
    _left.resize(end), _right.resize(end);
}

void Sound::Append(const Sound& take) {
    // The longest take sets the length and silence fills up the others: two of 1000 samples and a
    // new one of 1200 make 3600. `take` counts as a single one.
    const std::size_t length = std::max(_left.size() / std::size_t(_takes), take._left.size());
    for (auto [channel, other] : {std::pair(&_left, &take._left), std::pair(&_right, &take._right)}) {
        std::vector<float> all;
        for (int i = 0; i < _takes; ++i) {
            const auto start = channel->begin() + std::ptrdiff_t(channel->size()) / _takes * i;
            all.insert(all.end(), start, start + std::ptrdiff_t(channel->size()) / _takes);
            all.resize(length * std::size_t(i + 1));
        }
        all.insert(all.end(), other->begin(), other->end());
        all.resize(length * std::size_t(_takes + 1));
        *channel = std::move(all);
    }
    ++_takes;
}

void Sound::MakeMono() {
    for (std::size_t i = 0; i < _left.size(); ++i) _left[i] = _right[i] = (_left[i] + _right[i]) / 2;
}

std::vector<float> Sound::Samples() const {
    std::vector<float> samples(_left.size() * 2);
    for (std::size_t i = 0; i < _left.size(); ++i) samples[2 * i] = _left[i], samples[2 * i + 1] = _right[i];
    return samples;
}

std::string Sound::Wav() const {
    std::vector<std::int16_t> samples;
    for (float value : Samples())
        samples.push_back(std::int16_t(std::lround(std::clamp(value, -1.f, 1.f) * 32767)));

    std::ostringstream output;
    // Writes the first bytes in memory, which are the low ones that WAV wants on a little-endian
    // machine.
    auto put = [&](std::uint32_t value, int bytes) {
        output.write(reinterpret_cast<const char*>(&value), bytes);
    };
    const auto channels = 2u, bytes = std::uint32_t(samples.size() * 2), takes = std::uint32_t(_takes);
    // A count of 4 bytes, then 24 for each mark. The 44 below is 4 for "WAVE", 24 for the format
    // chunk and 8 for each head of the other two.
    const std::uint32_t marks = 4 + 24 * takes;
    output << "RIFF", put(44 + bytes + marks, 4), output << "WAVEfmt ", put(16, 4), put(1, 2),
        put(channels, 2);
    put(Rate, 4), put(Rate * channels * 2, 4), put(channels * 2, 2), put(16, 2);
    output << "data", put(bytes, 4);
    output.write(reinterpret_cast<const char*>(samples.data()), bytes);
    output << "cue ", put(marks, 4), put(takes, 4);
    for (std::uint32_t take = 0; take < takes; ++take) {
        // Counted in pairs of left and right, not in single values.
        const auto start = std::uint32_t(_left.size()) / takes * take;
        put(take + 1, 4), put(start, 4), output << "data", put(0, 4), put(0, 4), put(start, 4);
    }
    return std::move(output).str();
}

} // namespace Tallow::Sounds
