/*
 * Measures the loudness and the true peak of stereo sound. The constructor sends each channel
 * through two filters that imitate hearing and keeps the running sum of their energy, so that
 * `Between` gets the mean of any stretch from two entries, however long it is. The other methods
 * differ in how they cut the sound into moments and sum these up. They stay with energies while
 * averaging or comparing, and turn to decibels last. `TruePeak` works apart from this, on the
 * unfiltered samples.
 */
#include "tools/sound/Loudness.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace Tallow::Sounds {

namespace {

constexpr double Rate = 44100, Turn = 2 * std::numbers::pi;

// The floor keeps silence from giving minus infinity: it comes out as about -120.7. `Energy` is
// the way back for values above that.
double Decibels(double energy) { return -0.691 + 10 * std::log10(std::max(energy, 1e-12)); }
double Energy(double loudness) { return std::pow(10, (loudness + 0.691) / 10); }

// Remembers the last two inputs and outputs, so each channel needs its own and must pass its
// samples in order.
struct Filter {
    std::array<double, 3> b, a;
    double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
    double operator()(double x) {
        const double y = (b[0] * x + b[1] * x1 + b[2] * x2 - a[1] * y1 - a[2] * y2) / a[0];
        x2 = x1, x1 = x, y2 = y1, y1 = y;
        return y;
    }
};

/// The head throws sound back: what is high arrives 4 dB louder.
Filter Head() {
    const double k = std::tan(Turn / 2 * 1681.974450955533 / Rate), q = 0.7071752369554196;
    const double high = std::pow(10, 3.999843853973347 / 20), middle = std::pow(high, 0.4996667741545416);
    // A steady input passes unchanged, as both rows add up to 4k². At the highest frequency the
    // ratio is `high`, about 1.58.
    return {{high + middle * k / q + k * k, 2 * (k * k - high), high - middle * k / q + k * k},
            {1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k}};
}

/// The ear is deaf to what is deep.
Filter Ear() {
    const double k = std::tan(Turn / 2 * 38.13547087602444 / Rate), q = 0.5003270373238773;
    const double all = 1 + k / q + k * k; // only the way back is scaled by it
    return {{all, -2 * all, all}, {all, 2 * (k * k - 1), 1 - k / q + k * k}};
}

} // namespace

// One entry more than there are frames, the first being 0: entry n holds the energy of the first n
// frames, of both channels together.
Loudness::Loudness(std::span<const float> sound) : _energy(sound.size() / 2 + 1, 0) {
    for (std::size_t channel : {0, 1}) {
        Filter head = Head(), ear = Ear();
        double sum = 0;
        for (std::size_t i = 0; i + 1 < _energy.size(); ++i) {
            const double value = ear(head(double(sound[2 * i + channel])));
            // `sum` is this channel's total so far; the second channel adds its own to what the
            // first has left there.
            _energy[i + 1] += sum += value * value;
        }
    }
}

double Loudness::Between(std::size_t from, std::size_t to) const {
    // Divides by the length asked for even where the sound ends sooner, so the missing part counts
    // as silence. `to` must be greater than `from`.
    return (_energy[std::min(to, _energy.size() - 1)] - _energy[from]) / double(to - from);
}

double Loudness::Whole() const {
    constexpr auto Moment = std::size_t(0.4 * Rate), Step = Moment / 4;
    std::vector<double> moments;
    for (std::size_t start = 0; start + Moment < _energy.size(); start += Step)
        moments.push_back(Between(start, start + Moment));
    // A sound shorter than 0.4 s has no full moment and is measured as one filled up with silence.
    if (moments.empty()) return Decibels(Between(0, Moment));
    double mean = 0;
    // The first round averages what is above -70. The second, marked by 0, sets the gate to a
    // tenth of that mean, 10 dB lower: for -23 it is -33.
    for (double gate : {Energy(-70), 0.}) {
        if (gate == 0) gate = mean / 10;
        double sum = 0, count = 0;
        for (double moment : moments)
            if (moment > gate) sum += moment, ++count;
        mean = count == 0 ? 0 : sum / count;
    }
    return Decibels(mean);
}

std::vector<double> Loudness::Course(double seconds) const {
    const auto moment = std::size_t(seconds * Rate);
    std::vector<double> course;
    // The last moment may reach past the end. `seconds` must cover at least one frame, or the loop
    // would not advance.
    for (std::size_t start = 0; start + 1 < _energy.size(); start += moment)
        course.push_back(Decibels(Between(start, start + moment)));
    return course;
}

double Loudness::Loudest(double seconds) const {
    const auto moment = std::size_t(seconds * Rate);
    double loudest = 0;
    // Moments overlap by seven eighths, lest a loud spot be split between two. They need eight
    // frames at least for a step above 0.
    for (std::size_t start = 0; start + 1 < _energy.size(); start += moment / 8)
        loudest = std::max(loudest, Between(start, start + moment));
    return Decibels(loudest);
}

double TruePeak(std::span<const float> sound) {
    constexpr int Reach = 12, Times = 4;
    double peak = 1e-6;
    std::array<std::array<double, 2 * Reach>, Times> window; // a sinc for each point between two samples
    for (int part = 0; part < Times; ++part)
        for (int i = 0; i < 2 * Reach; ++i) {
            const double x = i - Reach + 1 - double(part) / Times;
            window[part][i] = (x == 0 ? 1 : std::sin(Turn / 2 * x) / (Turn / 2 * x)) *
                              (0.5 + 0.5 * std::cos(Turn / 2 * x / (Reach + 0.5)));
        }
    // Done first, so that the loop below starts from a high peak and can skip more.
    for (float value : sound) peak = std::max(peak, std::abs(double(value)));
    const int frames = int(sound.size() / 2);
    for (int channel : {0, 1})
        for (int at = 0; at < frames; ++at) {
            auto value = [&](int i) { return i < 0 || i >= frames ? 0. : double(sound[2 * i + channel]); };
            if (std::max(std::abs(value(at)), std::abs(value(at + 1))) < peak / 2)
                continue; // can't rise so high
            // Part 0 is the sample itself, which has been counted already.
            for (int part = 1; part < Times; ++part) {
                double sum = 0;
                for (int i = 0; i < 2 * Reach; ++i) sum += window[part][i] * value(at + i - Reach + 1);
                peak = std::max(peak, std::abs(sum));
            }
        }
    // A peak of 1 gives 0, one of 0.5 about -6; a wave that rises above 1 between samples gives
    // more than 0.
    return 20 * std::log10(peak);
}

} // namespace Tallow::Sounds
