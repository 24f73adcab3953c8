#pragma once

#include <string>
#include <vector>

namespace Tallow::Sounds {

constexpr int Rate = 44100;

/// Two channels of samples that grow as sounds are added.
class Sound {
public:
    /// Lays it over what is there, from that sample on, at a level for each channel.
    void Add(int start, const std::vector<float>& samples, double left, double right);

    /// The sound of a small room around it, `part` of it from 0 to 1.
    void AddRoom(double part);

    /// Lays the end that sticks out beyond `length` seconds over the beginning: the sound then repeats
    /// without a seam.
    void Loop(double length);

    /// Cuts silence off the end, if there is more than that of a take, and makes all of it that loud, in
    /// LUFS: as a whole or in its loudest moment. No peak goes over the top.
    enum class Measure { Whole, Moment };
    void Finish(double loudness, Measure measure);
    /// Another take of the same sound follows, as long as this one.
    void Append(const Sound& take);
    void MakeMono();

    double Length() const { return double(_left.size()) / Rate; }
    /// Samples of both channels in turn.
    std::vector<float> Samples() const;
    /// A WAV file as the game plays it: 16 bits, two channels, and a mark where each take begins.
    std::string Wav() const;

private:
    void Scale(float gain);

    std::vector<float> _left, _right;
    int _takes = 1;
};

} // namespace Tallow::Sounds
