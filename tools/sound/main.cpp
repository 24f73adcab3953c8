#include "tools/recipes/Recipe.h"
#include "tools/sound/Player.h"

#include <iostream>

namespace json = boost::json;

/// Plays every clip of one recipe into a WAV file; the list of what it made comes last.
int main(int count, char** arguments) {
    if (count != 4) {
        std::cerr << "sound RECIPE.json CLIPS_FOLDER LIST\n";
        return 2;
    }
    const std::filesystem::path recipe = arguments[1], folder = arguments[2], list = arguments[3];
    std::string clip;
    try {
        const json::object all = Tallow::ReadRecipe(recipe);
        std::string made;
        for (const auto& [name, value] : all.at("clips").as_object()) {
            clip = name;
            const json::object styled = Tallow::Styled(all, value.as_object());
            const auto sound = Tallow::Sounds::Play(styled, all.at("instruments").as_object());
            Tallow::WriteFile(folder / (clip + ".wav"), sound.Wav(styled.contains("stereo")));
            made += clip + "\n";
        }
        Tallow::WriteFile(list, made);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << recipe.string() << ": " << clip << ": " << error.what() << "\n";
        return 1;
    }
}
