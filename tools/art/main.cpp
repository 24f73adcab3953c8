#include "tools/art/Cook.h"
#include "tools/recipes/Recipe.h"

#include <fstream>
#include <iostream>

/// Bakes one recipe into an atlas, and writes beside it which pictures it has read, as make understands it.
int main(int count, char** arguments) {
    if (count != 5) {
        std::cerr << "art RECIPE.json THEME.json PICTURES_FOLDER ATLAS.json\n";
        return 2;
    }
    const std::filesystem::path recipe = arguments[1], theme = arguments[2], pictures = arguments[3],
                                result = arguments[4];
    try {
        Tallow::Art::Painter painter(Tallow::ReadRecipe(theme).at("colours").as_object(), pictures);
        Tallow::Art::Atlas atlas;
        Tallow::Art::Cook(Tallow::ReadRecipe(recipe), painter, atlas);
        std::filesystem::create_directories(result.parent_path());
        atlas.Save(result.parent_path(), result.stem().string());

        std::ofstream read(result.string() + ".d");
        // Never an empty list: the build would take it as missing, and paint at every start.
        read << result.string() << ": " << recipe.string();
        for (const auto& file : painter.FilesRead()) read << " " << file.string();
        read << "\n";
        return 0;
    } catch (const std::exception& error) {
        std::cerr << recipe.string() << ": " << error.what() << "\n";
        return 1;
    }
}
