#pragma once
#include <span>
#include <vector>

namespace Tallow::Sounds {

/// How loud sounds are to the ear, as ITU-R BS.1770 measures it, in LUFS. Sounds have samples of two channels
/// in turn, 44100 a second.
class Loudness {
public:
    explicit Loudness(std::span<const float> sound);

    /// As a whole; what is silent or far softer than the rest doesn't count.
    double Whole() const;
    /// Of the loudest moment of that many seconds.
    double Loudest(double seconds) const;
    /// Of each such moment, one after the other.
    std::vector<double> Course(double seconds) const;

private:
    double Between(std::size_t from, std::size_t to) const;
    std::vector<double> _energy; // from the start up to each frame
};

/// The highest point of the wave, also between two samples, in decibels below the top.
double TruePeak(std::span<const float> sound);

} // namespace Tallow::Sounds
