#include "tools/art/Recipe.h"

#include <fstream>
#include <iostream>
#include <iterator>

namespace json = boost::json;

namespace {

json::object Read(const std::filesystem::path& file) {
    std::ifstream input(file);
    if (!input)
        throw std::runtime_error("can't read " + file.string());
    json::parse_options readable;
    readable.allow_comments = true;
    readable.allow_trailing_commas = true;
    return json::parse(std::string(std::istreambuf_iterator<char>(input), {}), {}, readable).as_object();
}

}  // namespace

/// Bakes one recipe into an atlas, and writes beside it which pictures it has read, as make understands it.
int main(int count, char** arguments) {
    if (count != 5) {
        std::cerr << "art RECIPE.json THEME.json PICTURES_FOLDER ATLAS.json\n";
        return 2;
    }
    const std::filesystem::path recipe = arguments[1], theme = arguments[2], pictures = arguments[3], result = arguments[4];
    try {
        Tallow::Art::Painter painter(Read(theme).at("colours").as_object(), pictures);
        Tallow::Art::Atlas atlas;
        Tallow::Art::Cook(Read(recipe), painter, atlas);
        std::filesystem::create_directories(result.parent_path());
        atlas.Save(result.parent_path(), result.stem().string());

        std::ofstream read(result.string() + ".d");
        read << result.string() << ":";
        for (const auto& file : painter.FilesRead())
            read << " " << file.string();
        read << "\n";
        return 0;
    } catch (const std::exception& error) {
        std::cerr << recipe.string() << ": " << error.what() << "\n";
        return 1;
    }
}
