/*
 * Paints recipes and models into atlases, or renders models as single pictures to look at. `main`
 * picks the job by the first word and the number of words. A recipe is merged with those it
 * extends and cooked into an atlas; the list of files read is written last, as the painter's share
 * is known only after cooking. The models of one file share an atlas, saved once all of them are
 * built. Errors reach `main` as exceptions and become its exit code.
 */
#include "tools/art/Cook.h"
#include "tools/art/CookModel.h"
#include "tools/art/Modeller.h"
#include "tools/art/Portrait.h"
#include "tools/recipes/Recipe.h"

#include <malloc.h>

#include <iostream>

namespace {

using namespace Tallow::Art;
using std::filesystem::path;

// Puts a backslash before each space, where make would otherwise split the name. In "a b" the
// space moves from 1 to 2 and the search goes on at 3; a smaller step would find the same space
// again without end.
std::string Escaped(std::string path) {
    for (std::size_t at = 0; (at = path.find(' ', at)) != path.npos; at += 2) path.insert(at, "\\");
    return path;
}

// Merges by section and entry, no deeper: with sprites a and b known and b given anew, a stays and
// b is replaced as a whole, without mixing old and new settings.
void Put(boost::json::object& recipe, const boost::json::object& more) {
    for (const auto& [section, entries] : more) {
        boost::json::value& known = recipe[section];
        if (!known.is_object())
            known = entries;
        else
            for (const auto& [name, entry] : entries.as_object()) known.as_object()[name] = entry;
    }
}

/// A recipe that extends others has their styles, and their sprites to paint with.
boost::json::object ReadWithBases(const path& file, std::string& read) {
    const boost::json::object recipe = Tallow::ReadRecipe(file);
    read += " " + Escaped(file);
    std::vector<std::string> names;
    if (const boost::json::value* bases = recipe.if_contains("extends"))
        names = bases->is_array() ? boost::json::value_to<std::vector<std::string>>(*bases)
                                  : std::vector{std::string(bases->as_string())};
    boost::json::object all;
    // A later base wins over an earlier one, and the recipe itself, put in last, wins over them
    // all. Each base, merged with its own, must have both styles and sprites, or `at` throws.
    for (const std::string& name : names) {
        const boost::json::object base = ReadWithBases(file.parent_path() / (name + ".json"), read);
        boost::json::object sprites;
        // The assignment yields the copy, which then takes the mark. A sprite that the recipe
        // defines again loses it, since `Put` replaces the whole entry.
        for (const auto& [key, sprite] : base.at("sprites").as_object())
            if (sprite.is_object()) (sprites[key] = sprite).as_object()["hidden"] = true;
        Put(all, {{"styles", base.at("styles")}, {"sprites", sprites}});
    }
    Put(all, recipe);
    return all;
}

/// Also writes beside the atlas which pictures it has read, as make understands it.
void PaintRecipe(const path& recipe, const path& theme, const path& pictures, const path& result) {
    Painter painter(Tallow::ReadRecipe(theme).at("colours").as_object(), pictures,
                    recipe.parent_path() / "town");
    Atlas atlas;
    std::string read;
    Cook(ReadWithBases(recipe, read), painter, atlas);
    std::filesystem::create_directories(result.parent_path());
    atlas.Save(result.parent_path(), result.stem().string());

    // Never an empty list: the build would take it as missing, and paint at every start.
    for (const path& file : painter.FilesRead()) read += " " + Escaped(file);
    Tallow::WriteFile(result.string() + ".d", Escaped(result) + ":" + read + "\n");
}

void PaintModels(const path& file, const path& assets) {
    Modeller modeller(file);
    Atlas atlas;
    std::filesystem::create_directories(assets / "atlases");
    // The body of the loop is the try block, so that an error can be given the name of its model.
    // It still ends the run, before the atlas is saved.
    for (const std::string& name : modeller.ModelNames()) try {
            if (const boost::json::object made = CookModel(modeller.Build(name), atlas); !made.empty())
                Tallow::WriteFile(assets / "templates/Painted" / (name + ".json"), serialize(made) + "\n");
        } catch (const std::exception& error) {
            throw std::runtime_error(name + ": " + error.what());
        }
    atlas.Save(assets / "atlases", "town_" + file.stem().string());
}

/// Every model whose name begins so, on grass.
void Preview(const path& file, const path& folder, const std::string& beginning) {
    Modeller modeller(file);
    std::filesystem::create_directories(folder);
    std::vector<std::string> names = modeller.ModelNames();
    // An empty beginning fits every name.
    std::erase_if(names, [&](const std::string& name) { return !name.starts_with(beginning); });
    if (names.empty()) throw std::runtime_error("there is no model " + beginning);
    for (const std::string& name : names) {
        Picture picture = Portrait(modeller.Build(name)).Whole(2048).picture;
        auto context = picture.Draw();
        // Paints beneath what is there already, so the green shows only where the model leaves the
        // picture transparent.
        context->set_operator(Cairo::OPERATOR_DEST_OVER);
        context->set_source_rgb(0.53, 0.75, 0.29);
        context->paint();
        picture.Save(folder / (name + ".png"));
    }
}

} // namespace

int main(int count, char** arguments) {
    // Pictures come and go all the time: asking the system anew for each took a third of the time.
    mallopt(M_MMAP_MAX, 0);
    // Keeps up to 1 GiB of freed memory at the top of the heap for the next picture.
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    const std::vector<std::string> words(arguments + 1, arguments + count);
    try {
        // Has to be tested first: with a MODEL these are four words too, and would be taken for a
        // recipe.
        if (words.size() >= 3 && words[0] == "--preview")
            Preview(words[1], words[2], words.size() > 3 ? words[3] : "");
        else if (words.size() == 2)
            PaintModels(words[0], words[1]);
        else if (words.size() == 4)
            PaintRecipe(words[0], words[1], words[2], words[3]);
        else {
            std::cerr << "art RECIPE.json THEME.json PICTURES_FOLDER ATLAS.json\n"
                         "art NAME.model ASSETS_FOLDER\n"
                         "art --preview NAME.model FOLDER [MODEL]\n";
            return 2;
        }
        return 0;
    } catch (const std::exception& error) {
        // There is a first word here, as the jobs that may throw start only with two words or
        // more.
        std::cerr << words[0] << ": " << error.what() << "\n";
        return 1;
    }
}
