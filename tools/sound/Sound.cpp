#include "tools/sound/Sound.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <sstream>

namespace Tallow::Sounds {

namespace {

/// Echoes that come back through a delay; what returns is duller each time.
std::vector<float> Reverberated(const std::vector<float>& dry, int spread) {
    std::vector<float> wet(dry.size(), 0);
    for (int delay : {1557, 1617, 1491, 1422}) {
        std::vector<float> line(delay + spread, 0);
        float dull = 0;
        for (std::size_t i = 0; i < dry.size(); ++i) {
            float& echo = line[i % line.size()];
            wet[i] += echo / 4;
            dull = 0.7f * echo + 0.3f * dull;
            echo = dry[i] + 0.74f * dull;
        }
    }
    for (int delay : {225, 556}) {
        std::vector<float> line(delay + spread, 0);
        for (std::size_t i = 0; i < wet.size(); ++i) {
            float& old = line[i % line.size()];
            float out = old - 0.5f * wet[i];
            old = wet[i] + 0.5f * old;
            wet[i] = out;
        }
    }
    return wet;
}

} // namespace

void Sound::Add(int sample, double value, double pan) {
    if (sample >= int(_left.size())) _left.resize(sample + 1), _right.resize(sample + 1);
    _left[sample] += float(value * std::sqrt((1 - pan) / 2));
    _right[sample] += float(value * std::sqrt((1 + pan) / 2));
}

void Sound::AddRoom(double part) {
    if (part <= 0) return;
    _left.resize(_left.size() + Rate), _right.resize(_left.size());
    for (auto [channel, spread] : {std::pair(&_left, 0), std::pair(&_right, 23)}) {
        std::vector<float> wet = Reverberated(*channel, spread);
        for (std::size_t i = 0; i < wet.size(); ++i) (*channel)[i] += float(part) * wet[i];
    }
}

void Sound::Loop(double length) {
    std::size_t size = std::size_t(length * Rate);
    for (auto* channel : {&_left, &_right}) {
        channel->resize(std::max(size, channel->size()));
        for (std::size_t i = size; i < channel->size(); ++i) (*channel)[i % size] += (*channel)[i];
        channel->resize(size);
    }
}

void Sound::Finish(double loudness) {
    constexpr int Moment = Rate / 20;
    double peak = 1e-6, loudest = 1e-6;
    for (std::size_t start = 0; start < _left.size(); start += Moment / 2) {
        double energy = 0;
        for (std::size_t i = start; i < std::min(start + Moment, _left.size()); ++i) {
            energy += (_left[i] * _left[i] + _right[i] * _right[i]) / 2;
            peak = std::max({peak, std::abs(double(_left[i])), std::abs(double(_right[i]))});
        }
        loudest = std::max(loudest, std::sqrt(energy / Moment));
    }
    const float gain = float(std::min(std::pow(10, loudness / 20) / loudest, 0.9 / peak));
    for (auto* channel : {&_left, &_right})
        for (float& value : *channel) value *= gain;

    std::size_t end = _left.size();
    while (end > Moment && std::max(std::abs(_left[end - 1]), std::abs(_right[end - 1])) < 0.001f) --end;
    _left.resize(end), _right.resize(end);
}

std::string Sound::Wav(bool isStereo) const {
    std::vector<std::int16_t> samples;
    auto add = [&](double value) {
        samples.push_back(std::int16_t(std::lround(std::clamp(value, -1., 1.) * 32767)));
    };
    for (std::size_t i = 0; i < _left.size(); ++i) {
        const double middle = (_left[i] + _right[i]) / 2;
        add(isStereo ? _left[i] : middle), add(isStereo ? _right[i] : middle);
    }

    std::ostringstream output;
    auto put = [&](std::uint32_t value, int bytes) {
        output.write(reinterpret_cast<const char*>(&value), bytes);
    };
    const std::uint32_t channels = 2, bytes = std::uint32_t(samples.size() * 2);
    output << "RIFF", put(36 + bytes, 4), output << "WAVEfmt ", put(16, 4), put(1, 2), put(channels, 2);
    put(Rate, 4), put(Rate * channels * 2, 4), put(channels * 2, 2), put(16, 2);
    output << "data", put(bytes, 4);
    output.write(reinterpret_cast<const char*>(samples.data()), bytes);
    return std::move(output).str();
}

} // namespace Tallow::Sounds
