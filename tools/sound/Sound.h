#pragma once

#include <string>
#include <vector>

namespace Tallow::Sounds {

constexpr int Rate = 44100;

/// Two channels of samples that grow as sounds are added.
class Sound {
public:
    /// Adds to one sample; `pan` runs from -1 (left) to 1 (right).
    void Add(int sample, double value, double pan);

    /// The sound of a small room around it, `part` of it from 0 to 1.
    void AddRoom(double part);

    /// Lays the end that sticks out beyond `length` seconds over the beginning: the sound then repeats
    /// without a seam.
    void Loop(double length);

    /// Cuts silence off the end and gives the loudest moment `loudness` decibels, without any peak over the
    /// top.
    void Finish(double loudness);

    /// A WAV file as the speaker takes it: 16 bits, and two channels, which are the same unless `isStereo`.
    std::string Wav(bool isStereo) const;

private:
    std::vector<float> _left, _right;
};

} // namespace Tallow::Sounds
