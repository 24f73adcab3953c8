#include "tools/recipes/Recipe.h"
#include "tools/sound/Player.h"

#include <iostream>
#include <malloc.h>

namespace json = boost::json;

/// Plays every clip of one recipe into a WAV file; the list of what it made comes last.
int main(int count, char** arguments) {
    if (count != 4) {
        std::cerr << "sound RECIPE.json CLIPS_FOLDER LIST\n";
        return 2;
    }
    // Tunes are long: memory that is kept costs less than half of what fresh pages do.
    mallopt(M_MMAP_MAX, 0), mallopt(M_TRIM_THRESHOLD, -1), mallopt(M_TOP_PAD, 64 << 20);
    const std::filesystem::path recipe = arguments[1], folder = arguments[2], list = arguments[3];
    std::string clip;
    try {
        const json::object all = Tallow::ReadRecipe(recipe);
        std::string made;
        for (const auto& [name, value] : all.at("clips").as_object()) {
            clip = name;
            const json::object styled = Tallow::Styled(all, value.as_object());
            const auto sound = Tallow::Sounds::Play(clip, styled, all.at("instruments").as_object());
            Tallow::WriteFile(folder / (clip + ".wav"), sound.Wav());
            made += clip + "\n";
        }
        Tallow::WriteFile(list, made);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << recipe.string() << ": " << clip << ": " << error.what() << "\n";
        return 1;
    }
}
