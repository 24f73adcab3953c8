/*
 * Turns a clip written in JSON into samples. Play seeds one random generator from the clip's name
 * and calls PlayTake for each take, which gathers the layers, fills in their instruments and sends
 * each one to PlayTune, PlayScattered or straight to Played. Played works out one note as mono
 * samples, and Add lays them into the Sound at their place. The takes share the generator, so the
 * order and number of draws are part of the result: one draw more changes what follows it.
 */
#include "tools/sound/Player.h"

#include "tools/recipes/Recipe.h"
#include "tools/sound/Score.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <numbers>
#include <numeric>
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
    // The position of a letter is its semitone above C: D is at 2, E at 4, F at 5.
    static const std::string letters = "C D EF G A B";
    std::size_t semitone = letters.find(name[0]);
    if (semitone == std::string::npos || name.size() < 2)
        throw std::runtime_error("there is no note " + name);
    int key = int(semitone) + (name[1] == '#') - (name[1] == 'b');
    int octave = name.back() - '0';
    // A is key 9, so A4 gives 440. Bb3 has key 11 - 1 = 10: 440 * 2^(1/12 - 1), about 233 Hertz.
    return 440 * std::pow(2, (key - 9) / 12.0 + octave - 4);
}

/// One note of one layer. Its pitch glides from the first to the second value.
struct Note {
    // Members are set in the order of their declaration, so `_attack` must stay declared before
    // `_held`, which adds to it.
    Note(const json::object& layer, double from, double to, double length)
        : layer(layer), from(from), length(length), _bend(std::log(to / from)),
          _glide(Number(layer, "glide", length)), _attack(Number(layer, "attack", 0.003)),
          _held(_attack + Number(layer, "hold", 0)), _seam(Number(layer, "seam", 0)) {}

    double At(double time) const {
        // Covers equal intervals in equal times: from 400 to 100 Hertz it passes 200 halfway.
        // After `_glide` seconds it stays at the second pitch.
        return _bend == 0 ? from : from * std::exp(_bend * std::min(1.0, time / _glide));
    }

    /// Swells for the attack, holds, then dies away until its length is over; the very end goes to nothing.
    /// With a seam it is even, and its end takes over from its beginning.
    double Strength(double time) const {
        // A quarter sine: where the end lies over the beginning, one is the sine and the other the
        // cosine, and their squares add up to 1, so noise keeps its power. This fits a clip that
        // loops at the note's length less the seam.
        if (_seam > 0) return std::sin(Turn / 4 * std::clamp(std::min(time, length - time) / _seam, 0., 1.));
        // e^-5.5 is about 0.004, which is what remains at the end. The 0.001 keeps the divisor
        // above zero when attack and hold fill the whole length.
        double fall = std::exp(-5.5 * std::max(0.0, time - _held) / std::max(0.001, length - _held));
        // The last 5% go down to zero in a straight line. Past the end the clamp gives 0, and
        // ForEachSample does ask there.
        return std::min(1.0, time / _attack) * fall * std::clamp((length - time) / (0.05 * length), 0., 1.);
    }

    // Only a reference: the layer has to outlive the note.
    const json::object& layer;
    const double from, length;

private:
    const double _bend, _glide, _attack, _held, _seam;
};

/// A note of one pitch, or one that glides between two.
Note NoteAt(const json::value& pitch, const json::object& layer, double length) {
    const bool glides = pitch.is_array();
    return {layer, Pitch(glides ? pitch.at(0) : pitch), Pitch(glides ? pitch.at(1) : pitch), length};
}

// Takes turns, not radians: 0.25 gives 1. Whole turns are dropped, so a phase may simply keep
// growing.
double Sine(double turns) {
    constexpr int Steps = 4096;
    static const std::vector<float> table = [] {
        std::vector<float> values;
        // One value more than there are steps, so that the last step has a neighbour to blend
        // with.
        for (int i = 0; i <= Steps; ++i) values.push_back(float(std::sin(Turn * i / Steps)));
        return values;
    }();
    const double at = (turns - std::floor(turns)) * Steps;
    const auto step = std::size_t(at);
    return std::lerp(double(table[step]), double(table[step + 1]), at - double(step));
}

/// Calls `sample(i, strength)` for each sample of a note. What changes slowly is worked out now and then
/// only.
template <class Sample>
void ForEachSample(const Note& note, const std::function<double(double)>& strengthAt, Sample sample) {
    constexpr int Stride = 16;
    const int end = int(note.length * Rate);
    double before = strengthAt(0);
    for (int start = 0; start < end; start += Stride) {
        // The end of a block is worked out before its samples. A `strengthAt` that also sets a
        // pace or a filter step thus sets it for the samples that follow, and it may be asked for
        // a time up to 15 samples past the end.
        const double after = strengthAt(double(start + Stride) / Rate);
        for (int i = 0; i < Stride && start + i < end; ++i)
            sample(start + i, before + (after - before) * i / Stride);
        before = after;
    }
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
        // Counted in turns. The phase adds up sample by sample instead of being pitch times time,
        // so the wave doesn't jump when the pitch glides.
        double phase = 0, pace = 0;
        auto strengthAt = [&](double time) {
            // The samples below rely on this side effect: `pace` is the turns per sample for the
            // coming block. The tremble swings 6 times a second.
            pace = note.At(time) * times * (1 + tremble * Sine(6 * time)) / Rate;
            // A life of 1 adds no fall. With 0.5 the factor is 1 / 0.5 - 1 = 1, another e^-5.5
            // over the note, so the partial dies about twice as fast.
            return level * note.Strength(time) * std::exp(-(1 / life - 1) * 5.5 * time / note.length);
        };
        ForEachSample(note, strengthAt,
                      [&](int i, double strength) { add(i, strength * Sine(phase += pace)); });
    }
}

/// A plucked string: a burst of noise that runs around a delay and loses its edge.
template <class Add>
void PlayString(const Note& note, Add add, std::minstd_rand& random) {
    // One period in whole samples: 44100 / 440 is 100.2, so A4 gets 100. Only `from` counts, a
    // glide has no effect here.
    std::vector<double> string(std::size_t(Rate / note.from + 0.5), 0);
    double soft = 0;
    for (double& value : string) value = soft = soft * 0.6 + 0.4 * (random() % 2001 / 1000.0 - 1);
    // The averaging in the loop below leaves a constant offset as it is, so the mean has to go
    // beforehand.
    const double middle = std::accumulate(string.begin(), string.end(), 0.) / double(string.size());
    for (double& value : string) value -= middle; // or it would push the speaker's cone aside

    // The delay holds whole samples only: the string is read a little faster or slower to be in tune.
    const double period = double(string.size()) - 0.5, speed = period * note.from / Rate;
    // Averaging two neighbours moves the wave on by half a sample at each pass, hence the 0.5 in
    // `period`: for A4 it is 99.5, and the speed 99.5 * 440 / 44100, about 0.993. `loss` applies
    // once a pass and leaves about 0.001 after the note's length.
    const double loss = std::pow(0.001, period / (note.length * Rate));
    double before = 0, now = 0, read = 0;
    int made = 0;
    std::size_t at = 0;
    ForEachSample(
        note, [&](double time) { return note.Strength(time); },
        [&](int i, double strength) {
            // Runs the string on until `made` is one more than the whole part of `read`. `before`
            // and `now` are then the two values to blend between.
            for (; made <= read; ++made) {
                const std::size_t next = at + 1 == string.size() ? 0 : at + 1;
                before = std::exchange(now, string[at]);
                string[at] = loss * 0.5 * (string[at] + string[next]);
                at = next;
            }
            add(i, 2 * std::lerp(before, now, read - std::floor(read)) * strength);
            read += speed;
        });
}

/// Noise through a window around the pitch, `width` octaves or so wide.
template <class Add>
void PlayNoise(const Note& note, Add add, std::minstd_rand& random) {
    // A small `width` damps little, so the filter rings in a narrow band around the pitch.
    const double damping = std::clamp(Number(note.layer, "width", 1.0), 0.05, 2.0);
    double low = 0, band = 0, step = 0;
    auto strengthAt = [&](double time) {
        step = 2 * std::sin(std::min(0.25, note.At(time) / Rate) * std::numbers::pi);
        return note.Strength(time);
    };
    ForEachSample(note, strengthAt, [&](int i, double strength) {
        // A state variable filter: `low` moves first and `band` uses the new `low`, so the order
        // of these lines counts.
        low += step * band;
        band += step * (random() % 2001 / 1000.0 - 1 - low - damping * band);
        add(i, band * strength);
    });
}

struct Place {
    double start, level, pan;
};

std::vector<float> Played(const Note& note, std::minstd_rand& random) {
    // The extra sample means that a played note is never empty, by which PlayTune tells a new note
    // from one it has kept.
    std::vector<float> samples(std::size_t(note.length * Rate) + 1);
    auto add = [&](int sample, double value) { samples[std::size_t(sample)] += float(value); };
    const json::value* kind = note.layer.if_contains("kind");
    if (!kind || *kind == "tone")
        PlayTone(note, add);
    else if (*kind == "string")
        PlayString(note, add, random);
    else if (*kind == "noise")
        PlayNoise(note, add, random);
    else
        throw std::runtime_error("a layer is a tone, a string or noise");
    return samples;
}

void Add(const std::vector<float>& samples, Place place, Sound& sound) {
    // The squares of both levels add up to that of `level`, so the power is the same at any pan:
    // in the middle each side gets 0.71 of it, at -1 the left gets all.
    sound.Add(int(place.start * Rate), samples, place.level * std::sqrt((1 - place.pan) / 2),
              place.level * std::sqrt((1 + place.pan) / 2));
}

Place PlaceOf(const json::object& layer, double start) {
    return {start, Number(layer, "level", 1), Number(layer, "pan", 0)};
}

/// Many notes anywhere in a time, high and low, near and far: drops, leaves, gusts.
void PlayScattered(const json::object& layer, double perSecond, Sound& sound, std::minstd_rand& random) {
    auto any = [&] { return double(random() % 10000) / 10000; };
    const double seconds = Number(layer, "during", 1), length = Number(layer, "length", 0.3);
    const double low = Pitch(layer.at("pitch").at(0)), high = Pitch(layer.at("pitch").at(1));
    for (int i = 0; i < int(perSecond * seconds); ++i) {
        // Spread evenly over octaves, not Hertz: between 200 and 800 a draw of 0.5 gives 400. The
        // pitch has to be a pair here.
        const double pitch = low * std::pow(high / low, any()), near = any();
        const double ring = length * (0.5 + any()) * std::sqrt(low / pitch);
        const Note note(layer, pitch, pitch * Number(layer, "rise", 1), ring);
        Place place = PlaceOf(layer, Number(layer, "at", 0) + seconds * any());
        // The cube makes many of them quiet: a `near` of 0.5 gives 0.1 + 0.9 * 0.125, about 0.21
        // of the level.
        place.level *= 0.1 + 0.9 * near * near * near;
        place.pan = std::clamp(place.pan + 1.2 * any() - 0.6, -1., 1.);
        Add(Played(note, random), place, sound);
    }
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

    std::map<std::pair<std::string, double>, std::vector<float>>
        played; // a tune has few notes, again and again
    const bool isNoise = layer.contains("kind") && layer.at("kind") == "noise"; // of which no two are alike
    const double step = Number(layer, "step", 0.1), ring = Number(layer, "length", 0.3);
    const auto bar = std::size_t(Number(layer, "bar", 0)); // its first step is the strongest
    for (std::size_t i = 0; i < steps.size(); ++i) {
        // A dash was already counted in the length of its note, and after a rest it is silent.
        if (steps[i] == "." || steps[i] == "-") continue;
        std::size_t end = i + 1;
        while (end < steps.size() && steps[end] == "-") ++end;
        // With steps of 0.1 and a ring of 0.3, "C4" lasts 0.3 seconds and "C4 - - -" 0.4.
        const double length = std::max(ring, step * double(end - i));
        std::istringstream together(steps[i]);
        for (std::string name; std::getline(together, name, '+');) {
            // No hand plays like clockwork.
            double late = Number(layer, "loose", 0) * (random() % 1000 / 1000.0);
            // "x" plays the layer's own pitch, the only one here that `vary` has touched: named
            // notes stay in tune.
            const json::value pitch = name == "x" ? layer.at("pitch") : json::value(name);
            Place place = PlaceOf(layer, start + step * double(i) + late);
            // With a bar of 8, steps 0 and 8 are full, 2, 4 and 6 get 0.86 and odd ones 0.74.
            // Rests and dashes count as steps.
            if (bar > 0) place.level *= i % bar == 0 ? 1 : i % 2 == 0 ? 0.86 : 0.74;
            std::vector<float>& samples = played[{name, length}];
            if (samples.empty() || isNoise) samples = Played(NoteAt(pitch, layer, length), random);
            Add(samples, place, sound);
        }
    }
}

/// Each take has other seeds, and pitches that differ by a part of `vary`.
Sound PlayTake(const json::object& clip, const json::object& instruments, std::minstd_rand& random) {
    Sound sound;
    const double vary = Number(clip, "vary", 0);
    json::array layers;
    if (const json::value* written = clip.if_contains("layers")) layers = written->as_array();
    if (const json::value* score = clip.if_contains("score"))
        for (json::value& layer : Arranged(score->as_object(), instruments))
            layers.push_back(std::move(layer));
    for (const json::value& item : layers) {
        json::object layer = item.as_object();
        // `emplace` leaves an existing key alone, so what the layer says wins over its instrument.
        // The level from Arranged already contains the instrument's and must not get it twice.
        if (const json::value* instrument = layer.if_contains("instrument"))
            for (const auto& [key, value] : instruments.at(instrument->as_string()).as_object())
                layer.emplace(key, value);
        if (vary > 0 && layer.contains("pitch")) {
            // One factor for the whole layer, 0.95 to 1.05 with a `vary` of 0.05. Both ends of a
            // glide get it, so the interval stays the same.
            const double times = 1 + vary * (random() % 2001 / 1000.0 - 1);
            auto varied = [&](const json::value& pitch) { return json::value(Pitch(pitch) * times); };
            json::value& pitch = layer.at("pitch");
            pitch = pitch.is_array() ? json::value{varied(pitch.at(0)), varied(pitch.at(1))} : varied(pitch);
        }

        const double start = Number(layer, "at", 0);
        if (const json::value* notes = layer.if_contains("notes"))
            PlayTune(layer, *notes, start, sound, random);
        else if (const double scattered = Number(layer, "scatter", 0); scattered > 0)
            PlayScattered(layer, scattered, sound, random);
        else
            Add(Played(NoteAt(layer.at("pitch"), layer, Number(layer, "length", 0.3)), random),
                PlaceOf(layer, start), sound);
    }
    // The order counts: the echoes must be there when Loop folds the end over the beginning, and
    // the loudness is measured on the channels as they will be heard.
    sound.AddRoom(Number(clip, "room", 0.12));
    if (const json::value* loop = clip.if_contains("loop")) sound.Loop(loop->to_number<double>());
    const bool isStereo = clip.contains("stereo");
    if (!isStereo) sound.MakeMono();
    sound.Finish(Number(clip, "loudness", -18), isStereo ? Sound::Measure::Whole : Sound::Measure::Moment);
    return sound;
}

} // namespace

Sound Play(std::string_view name, const json::object& clip, const json::object& instruments) {
    // The C++ standard fixes what seed_seq and minstd_rand yield, so a name gives the same draws
    // on each run.
    std::seed_seq seed(name.begin(), name.end());
    std::minstd_rand random(seed);
    Sound sound = PlayTake(clip, instruments, random);
    // PlayTake has already finished each take, so each is brought to the loudness on its own
    // before it is appended.
    for (int takes = int(Number(clip, "takes", 1)); takes > 1; --takes)
        sound.Append(PlayTake(clip, instruments, random));
    return sound;
}

} // namespace Tallow::Sounds
