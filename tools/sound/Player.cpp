#include "tools/sound/Player.h"

#include "tools/recipes/Recipe.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>
#include <sstream>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace Tallow::Sounds {

namespace json = boost::json;

namespace {

constexpr double Turn = 2 * std::numbers::pi;

/// Hertz, or a note such as "C4", "F#5", "Bb3".
double Pitch(const json::value& value) {
    if (!value.is_string()) return value.to_number<double>();
    const std::string name(value.as_string());
    static const std::string letters = "C D EF G A B";
    std::size_t semitone = letters.find(name[0]);
    if (semitone == std::string::npos || name.size() < 2)
        throw std::runtime_error("there is no note " + name);
    int key = int(semitone) + (name[1] == '#') - (name[1] == 'b');
    int octave = name.back() - '0';
    return 440 * std::pow(2, (key - 9) / 12.0 + octave - 4);
}

/// One note of one layer. Its pitch glides from the first to the second value.
struct Note {
    Note(const json::object& layer, double from, double to, double length)
        : layer(layer), from(from), length(length), _bend(std::log(to / from)),
          _glide(Number(layer, "glide", length)), _attack(Number(layer, "attack", 0.003)),
          _held(_attack + Number(layer, "hold", 0)) {}

    double At(double time) const {
        return _bend == 0 ? from : from * std::exp(_bend * std::min(1.0, time / _glide));
    }

    /// Swells for the attack, holds, then dies away until its length is over; the very end goes to nothing.
    double Strength(double time) const {
        double fall = std::exp(-5.5 * std::max(0.0, time - _held) / std::max(0.001, length - _held));
        return std::min(1.0, time / _attack) * fall * std::min(1.0, (length - time) / (0.05 * length));
    }

    const json::object& layer;
    const double from, length;

private:
    const double _bend, _glide, _attack, _held;
};

/// A note of one pitch, or one that glides between two.
Note NoteAt(const json::value& pitch, const json::object& layer, double length) {
    const bool glides = pitch.is_array();
    return {layer, Pitch(glides ? pitch.at(0) : pitch), Pitch(glides ? pitch.at(1) : pitch), length};
}

/// A sum of sines: [times the pitch, level, life], all falling on their own.
template <class Add>
void PlayTone(const Note& note, Add add) {
    static const json::value plain = {{1, 1, 1}};
    const json::value* partials = note.layer.if_contains("partials");
    const double tremble = Number(note.layer, "tremble", 0);
    for (const json::value& partial : (partials ? *partials : plain).as_array()) {
        const double times = partial.at(0).to_number<double>(), level = partial.at(1).to_number<double>(),
                     life = partial.at(2).to_number<double>();
        double phase = 0;
        for (int i = 0; i < note.length * Rate; ++i) {
            double time = double(i) / Rate;
            phase += note.At(time) * times * (1 + tremble * std::sin(Turn * 6 * time)) / Rate;
            add(i, level * note.Strength(time) * std::exp(-(1 / life - 1) * 5.5 * time / note.length) *
                       std::sin(Turn * phase));
        }
    }
}

/// A plucked string: a burst of noise that runs around a delay and loses its edge.
template <class Add>
void PlayString(const Note& note, Add add, std::minstd_rand& random) {
    std::vector<double> string(std::size_t(Rate / note.from + 0.5), 0);
    double soft = 0;
    for (double& value : string) value = soft = soft * 0.6 + 0.4 * (random() % 2001 / 1000.0 - 1);

    // The delay holds whole samples only: the string is read a little faster or slower to be in tune.
    const double period = double(string.size()) - 0.5, speed = period * note.from / Rate;
    const double loss = std::pow(0.001, period / (note.length * Rate));
    double before = 0, now = 0, read = 0;
    for (int i = 0, made = 0; i < note.length * Rate; ++i, read += speed) {
        for (; made <= read; ++made) {
            double& value = string[made % string.size()];
            before = std::exchange(now, value);
            value = loss * 0.5 * (value + string[(made + 1) % string.size()]);
        }
        add(i, 2 * std::lerp(before, now, read - std::floor(read)) * note.Strength(double(i) / Rate));
    }
}

/// Noise through a window around the pitch, `width` octaves or so wide.
template <class Add>
void PlayNoise(const Note& note, Add add, std::minstd_rand& random) {
    const double damping = std::clamp(Number(note.layer, "width", 1.0), 0.05, 2.0);
    double low = 0, band = 0;
    for (int i = 0; i < note.length * Rate; ++i) {
        double time = double(i) / Rate;
        double step = 2 * std::sin(std::min(0.25, note.At(time) / Rate) * std::numbers::pi);
        low += step * band;
        band += step * (random() % 2001 / 1000.0 - 1 - low - damping * band);
        add(i, band * note.Strength(time));
    }
}

void PlayNote(const Note& note, double start, Sound& sound, std::minstd_rand& random) {
    const double level = Number(note.layer, "level", 1), pan = Number(note.layer, "pan", 0);
    auto add = [&](int sample, double value) { sound.Add(int(start * Rate) + sample, level * value, pan); };
    const json::value* kind = note.layer.if_contains("kind");
    if (!kind || *kind == "tone")
        PlayTone(note, add);
    else if (*kind == "string")
        PlayString(note, add, random);
    else if (*kind == "noise")
        PlayNoise(note, add, random);
    else
        throw std::runtime_error("a layer is a tone, a string or noise");
}

/// Lines of notes in equal steps: "C4 E4+G4 . -": together, a rest, and the note before it goes on.
void PlayTune(const json::object& layer, const json::value& lines, double start, Sound& sound,
              std::minstd_rand& random) {
    std::vector<std::string> steps;
    auto read = [&](const json::value& line) {
        std::istringstream input{std::string(line.as_string())};
        for (std::string word; input >> word;)
            if (word != "|") steps.push_back(word);
    };
    if (lines.is_array())
        for (const json::value& line : lines.as_array()) read(line);
    else
        read(lines);

    const double step = Number(layer, "step", 0.1), ring = Number(layer, "length", 0.3);
    for (std::size_t i = 0; i < steps.size(); ++i) {
        if (steps[i] == "." || steps[i] == "-") continue;
        std::size_t end = i + 1;
        while (end < steps.size() && steps[end] == "-") ++end;
        const double length = std::max(ring, step * double(end - i));
        std::istringstream together(steps[i]);
        for (std::string name; std::getline(together, name, '+');) {
            // No hand plays like clockwork.
            double late = Number(layer, "loose", 0) * (random() % 1000 / 1000.0);
            const json::value pitch = name == "x" ? layer.at("pitch") : json::value(name);
            PlayNote(NoteAt(pitch, layer, length), start + step * double(i) + late, sound, random);
        }
    }
}

} // namespace

Sound Play(const json::object& clip, const json::object& instruments) {
    Sound sound;
    std::minstd_rand random(7);
    for (const json::value& item : clip.at("layers").as_array()) {
        json::object layer = item.as_object();
        if (const json::value* instrument = layer.if_contains("instrument"))
            for (const auto& [key, value] : instruments.at(instrument->as_string()).as_object())
                layer.emplace(key, value);

        const double start = Number(layer, "at", 0);
        if (const json::value* notes = layer.if_contains("notes")) {
            PlayTune(layer, *notes, start, sound, random);
            continue;
        }
        PlayNote(NoteAt(layer.at("pitch"), layer, Number(layer, "length", 0.3)), start, sound, random);
    }
    sound.AddRoom(Number(clip, "room", 0.12));
    if (const json::value* loop = clip.if_contains("loop")) sound.Loop(loop->to_number<double>());
    sound.Finish(Number(clip, "loudness", -20));
    return sound;
}

} // namespace Tallow::Sounds
