/*
 * Turns a model into atlas sprites and a JSON template that refers to them by name. The model's
 * kind decides how far this goes: a hidden one yields nothing, a postcard or sprite one picture
 * and an empty template, and the others go through Assembly piece by piece. Assembly puts each
 * picture into the atlas and its object into `children` in one step, so that sprite names agree on
 * both sides. The whole picture comes last, because the shadow is dropped from the portrait for
 * it.
 */
#include "tools/art/CookModel.h"

#include "tools/art/Portrait.h"

#include <glm/gtc/constants.hpp>

#include <cmath>
#include <sstream>

namespace Tallow::Art {

namespace json = boost::json;

namespace {

constexpr float LargestPicture = 640; // pixels, for windows and banners
constexpr double DepthOfY = 0.01;

// The pivot is the place as a share of the cutout, from its corner: with the corner at (-10, 0), a
// size of (40, 20) and the place at the origin it is (0.25, 0).
json::object About(const Cutout& cutout, glm::vec2 place) {
    const glm::vec2 pivot = (place - cutout.corner) / cutout.Size();
    return {{"pivot", {pivot.x, pivot.y}}, {"pixelsPerUnit", cutout.pixelsPerUnit}};
}

/// What lies in a fixed frame around the origin.
Picture Framed(const Cutout& whole) {
    constexpr glm::vec2 Size{800, 430}, TopLeft{-400, 310};
    Picture card(int(Size.x * whole.pixelsPerUnit), int(Size.y * whole.pixelsPerUnit));
    // Heights grow upwards on the map but downwards in a picture, so y is measured from the
    // frame's top to the cutout's top. A corner at -100 and a height of 300 give 310 + 100 - 300 =
    // 110 units.
    card.Lay(whole.picture, int((whole.corner.x - TopLeft.x) * whole.pixelsPerUnit),
             int((TopLeft.y - whole.corner.y - whole.Size().y) * whole.pixelsPerUnit));
    return card;
}

/// The corners that reach farthest in sixteen directions.
json::array OutlineOf(const Model& model) {
    constexpr int Directions = 16;
    // Every seventh corner is enough for a rough outline. What frays is left out, so at least one
    // solid must not fray, or there is no farthest point to find below.
    std::vector<glm::vec2> points;
    for (const Piece& piece : model.pieces)
        for (const Solid& solid : piece.solids)
            for (std::size_t i = 0; i < solid.corners.size(); i += 7)
                if (!solid.Frays()) points.push_back(View::OnMap(solid.corners[i].at));
    json::array outline;
    for (int i = 0; i < Directions; ++i) {
        const float angle = glm::two_pi<float>() * float(i) / Directions;
        const glm::vec2 direction(std::cos(angle), std::sin(angle));
        const glm::vec2 farthest =
            std::ranges::max(points, {}, [&](glm::vec2 at) { return glm::dot(at, direction); });
        // Neighbouring directions may give the same corner, which then stands in the list more
        // than once.
        outline.push_back({int(farthest.x), int(farthest.y)});
    }
    return outline;
}

json::value JsonOf(const Value& value) {
    if (value.text == "true") return true;
    if (value.numbers.empty()) return json::string(value.text);
    return value.numbers.size() == 1 ? json::value(value.Number()) : json::value_from(value.numbers);
}

// A field "A.b" becomes b inside the object A. An A that is already there is kept and added to, so
// a piece's fields can join the SpriteRenderer that Shown made.
json::object WithFields(json::object object, const Piece& piece) {
    for (const auto& [name, value] : piece.fields) {
        const std::size_t dot = name.find('.');
        json::value& component = object.emplace(name.substr(0, dot), json::object()).first->value();
        component.as_object()[name.substr(dot + 1)] = JsonOf(value);
    }
    return object;
}

/// Gathers the objects of a model's template while their pictures go into the atlas.
struct Assembly {
    // Both are references, so the model and the atlas must outlive the assembly.
    const Model& model;
    Atlas& atlas;
    json::object children = {};

    json::object Shown(const std::string& name, const std::string& base, const Cutout& cutout,
                       glm::vec2 place) {
        json::object about = About(cutout, place);
        // Shadows and lights are stretched, and would show the steps of a coarse page.
        const bool isSoft = cutout.pixelsPerUnit < 0.5f;
        // A stage has pages of its own, while other models share "props". Soft pictures get
        // separate pages because one coarse sprite would make the whole page coarse.
        about["page"] = (model.kind == Model::Kind::Stage ? model.name : "props") + (isSoft ? " soft" : "");
        about["tight"] = true;
        if (!isSoft) about["coarse"] = true;
        const std::string sprite = model.name + "/" + name;
        atlas.Add(sprite, cutout.picture, about);
        return {{"extends", base}, {"SpriteRenderer", {{"Sprite", sprite}}}};
    }

    // Without a cutout nothing is added. The pivot is the model's origin, so the object needs no
    // position.
    void AddOverlay(const std::string& name, const std::string& base, const std::optional<Cutout>& cutout) {
        if (cutout) children[name] = Shown(name, base, *cutout, {});
    }

    void AddPicture(const Piece& piece, const Cutout& cutout, std::size_t order) {
        json::object object =
            Shown(piece.name, model.pieceBase + (piece.isFlat ? "Flat" : "Upright"), cutout, piece.place);
        if (piece.base.empty()) {
            object = WithFields(object, piece);
        } else { // below its place, so that a clip can move it from there
            const json::object motion{{"extends", piece.base}, {"children", {{"picture", object}}}};
            object = {{"children", {{"motion", WithFields(motion, piece)}}}};
        }
        // Flat pieces lie at -0.001, -0.002 and on by their index in the model; upright ones go by
        // their foot, so 50 gives 0.5.
        const double depth = piece.isFlat ? -0.001 * double(order + 1) : piece.foot * DepthOfY;
        object["position"] = {piece.place.x, piece.place.y, depth};
        children[piece.name] = std::move(object);
    }

    /// Below the piece that it lies inside, to come and go with that.
    void AddMark(const Piece& mark) {
        json::object object = WithFields({}, mark);
        if (!mark.base.empty()) object["extends"] = mark.base;
        json::object* siblings = &children;
        glm::vec3 place(mark.place, mark.foot);
        // The owner is found only if it was added before, so it must precede its marks in the
        // model's pieces. Otherwise the mark stands directly below the model.
        if (json::value* owner = children.if_contains(mark.owner)) {
            const Piece& piece = *std::ranges::find(model.pieces, mark.owner, &Piece::name);
            // A child's position counts from its parent, so the owner's place and foot are taken
            // off.
            place -= glm::vec3(piece.place, piece.foot);
            // Keeps children that the owner already has, such as "motion".
            siblings = &owner->as_object().emplace("children", json::object()).first->value().as_object();
        }
        object["position"] = {place.x, place.y, place.z * DepthOfY};
        (*siblings)[mark.name] = std::move(object);
    }
};

} // namespace

json::object CookModel(const Model& model, Atlas& atlas) {
    if (model.kind == Model::Kind::Hidden) return {};
    Portrait portrait(model);
    if (model.kind == Model::Kind::Postcard) {
        atlas.Add(model.name, Framed(portrait.Whole(4096)), {{"alone", true}});
        return {};
    }
    if (model.kind == Model::Kind::Sprite) {
        const Cutout whole = portrait.Whole(2048);
        json::object about = About(whole, {});
        about["coarse"] = true;
        atlas.Add(model.name, whole.picture, about);
        return {};
    }

    Assembly assembly{model, atlas};
    assembly.AddOverlay("shadow", model.pieceBase + "Shadow", portrait.shadow);
    for (std::size_t i = 0; i < model.pieces.size(); ++i)
        if (model.pieces[i].isMark)
            assembly.AddMark(model.pieces[i]);
        else if (portrait.pieces[i])
            assembly.AddPicture(model.pieces[i], *portrait.pieces[i], i);
    assembly.AddOverlay("night", "Map/Pieces/NightLight", portrait.night);

    portrait.shadow.reset(); // in a window it would push the thing itself aside
    atlas.Add(model.name, portrait.Whole(LargestPicture).picture, {{"alone", true}});
    std::istringstream otherNames(model.otherNames);
    // Splits at commas and trims nothing, so a space after a comma becomes part of the name.
    for (std::string name; std::getline(otherNames, name, ',');) atlas.AddName(name, model.name);

    json::object result{{"children", std::move(assembly.children)}};
    if (!model.base.empty()) result["extends"] = model.base;
    if (model.kind == Model::Kind::Stage) {
        // Adds the common base only if the model has not set its own, since emplace leaves an
        // existing key alone.
        result.emplace("extends", "Map/Pieces/Stage");
        result["PolygonCollider"] = {{"Points", OutlineOf(model)}};
    }
    return result;
}

} // namespace Tallow::Art
