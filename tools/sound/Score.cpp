/*
 * Turns a score into layers that PlayTake can play. Arranged walks the parts in the score's order
 * and makes one layer for each voice of a part. Figure writes the notes of a voice bar by bar:
 * ToneOf picks keys from the chord of the moment, and NameOf spells them as names that Pitch in
 * Player.cpp reads. Such a key counts semitones, 12 to an octave, with C4 at 48.
 */
#include "tools/sound/Score.h"

#include "tools/recipes/Recipe.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

namespace Tallow::Sounds {

namespace json = boost::json;

namespace {

const std::vector<std::string> Names{"C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"};

std::vector<std::string> Words(std::string_view text, char end = ' ') {
    std::vector<std::string> words;
    std::istringstream input{std::string(text)};
    for (std::string word; std::getline(input, word, end);)
        if (!word.empty()) words.push_back(word);
    return words;
}

/// Semitones above C.
int KeyOf(std::string_view name) {
    const auto plain = std::find(Names.begin(), Names.end(), name.substr(0, 1));
    if (plain == Names.end()) throw std::runtime_error("there is no note " + std::string(name));
    return int(plain - Names.begin()) + (name.substr(1) == "#") - (name.substr(1) == "b");
}

/// "C", "F#m", "G7", "C/E": the tones of a chord and the one in the bass.
struct Chord {
    explicit Chord(std::string_view name) {
        const std::size_t slash = std::min(name.find('/'), name.size());
        const std::size_t letters = name.size() > 1 && (name[1] == '#' || name[1] == 'b') ? 2 : 1;
        const int root = KeyOf(name.substr(0, letters));
        const std::string_view kind = name.substr(letters, slash - letters);
        // "F#m7/C#" has the root 6 and the kind "m7": tones 6, 9, 13 and 16, bass 1. Tones may
        // pass 12, since ToneOf compares only remainders.
        tones = {root, root + (kind.starts_with('m') ? 3 : 4), root + 7};
        if (kind.ends_with('7')) tones.push_back(root + 10);
        bass = slash < name.size() ? KeyOf(name.substr(slash + 1)) : root;
    }
    std::vector<int> tones;
    int bass;
};

std::string NameOf(int key) { return Names[std::size_t(key % 12)] + std::to_string(key / 12); }

/// A step of a figure over a chord: "2" is its second tone from `lowest` up, "b" its bass, "f" a fifth above
/// that.
std::string ToneOf(const std::string& step, const Chord& chord, int lowest) {
    if (step == "." || step == "-" || step == "x") return step;
    std::string result;
    for (char sign : step) {
        int key = lowest, left = sign - '0';
        // For "C/E" from C4 up, "b" stops at E4 and "f" goes on to B4.
        if (sign == 'b' || sign == 'f') {
            while ((key - chord.bass) % 12 != 0) ++key;
            if (sign == 'f') key += 7;
        } else {
            auto isTone = [&] {
                return std::any_of(chord.tones.begin(), chord.tones.end(),
                                   [&](int tone) { return (key - tone) % 12 == 0; });
            };
            // `left` goes down only on a tone of the chord, because `||` skips it elsewhere. For C
            // from key 48, "2" passes 48 and stops at 52, which is E4.
            for (; !isTone() || --left > 0; ++key) {
            }
        }
        result += (result.empty() ? "" : "+") + NameOf(key);
    }
    return result;
}

/// A part may be "like" another one, and says itself what differs.
json::object PartOf(const json::object& score, std::string_view name) {
    json::object part = score.at("parts").at(name).as_object();
    // The part's own keys are there first and `emplace` keeps them. A chain of "like" is followed
    // to its end, and the nearest part wins.
    if (const json::value* like = part.if_contains("like"))
        for (const auto& [key, value] : PartOf(score, like->as_string())) part.emplace(key, value);
    part.erase("like");
    return part;
}

/// A figure of one bar, played over all chords of a part; two chords that share a bar are "F,G".
json::array Figure(std::string_view figure, const std::vector<std::string>& chords, std::string_view from) {
    // The octave is a single digit: "F#3" gives 6 + 36 = 42. All chords start from this one floor,
    // which keeps the voice in its range.
    const int lowest = KeyOf(from.substr(0, from.size() - 1)) + 12 * (from.back() - '0');
    const std::vector<std::string> steps = Words(figure);
    json::array bars;
    for (const std::string& bar : chords) {
        const std::vector<std::string> shared = Words(bar, ',');
        std::string notes;
        // With 8 steps, "F,G" puts steps 0 to 3 over F and 4 to 7 over G.
        for (std::size_t i = 0; i < steps.size(); ++i)
            notes += ToneOf(steps[i], Chord(shared[i * shared.size() / steps.size()]), lowest) + " ";
        bars.push_back(json::string(notes));
    }
    return bars;
}

} // namespace

json::array Arranged(const json::object& score, const json::object& instruments) {
    json::array layers;
    const double step = Number(score, "step", 0.3), bar = Number(score, "bar", 8);
    double start = 0;
    for (const std::string& name : Words(score.at("order").as_string())) {
        const json::object part = PartOf(score, name);
        const std::vector<std::string> chords = Words(part.at("chords").as_string());
        for (const auto& [voice, notes] : part) {
            // A null silences a voice that the part would otherwise take over through "like".
            if (voice == "chords" || voice == "strength" || notes.is_null()) continue;
            const json::object& instrument = instruments.at(voice).as_object();
            const json::value* from = instrument.if_contains("from");
            json::object layer{{"instrument", voice}, {"at", start}, {"step", step}, {"bar", bar}};
            layer["notes"] =
                notes.is_array() ? notes : Figure(notes.as_string(), chords, from ? from->as_string() : "C4");
            // PlayTake won't overwrite this with the instrument's level, so that has to be
            // multiplied in here.
            layer["level"] = Number(instrument, "level", 1) * Number(part, "strength", 1);
            layers.push_back(std::move(layer));
        }
        // The chords set the length, not the notes: 4 chords of 8 steps of 0.3 take 9.6 seconds. A
        // figure needs `bar` steps to fill its bar.
        start += step * bar * double(chords.size());
    }
    return layers;
}

} // namespace Tallow::Sounds
