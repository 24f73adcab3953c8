#include "tools/art/CookModel.h"

#include "tools/art/Portrait.h"

#include <glm/gtc/constants.hpp>

#include <cmath>

namespace Tallow::Art {

namespace json = boost::json;

namespace {

constexpr float LargestPicture = 640; // pixels, for windows and banners
constexpr double DepthOfY = 0.01;

json::object About(const Cutout& cutout, glm::vec2 place) {
    const glm::vec2 pivot = (place - cutout.corner) / cutout.Size();
    return {{"pivot", {pivot.x, pivot.y}}, {"pixelsPerUnit", cutout.pixelsPerUnit}};
}

/// The corners that reach farthest in sixteen directions.
json::array OutlineOf(const Model& model) {
    constexpr int Directions = 16;
    std::vector<glm::vec2> points;
    for (const Piece& piece : model.pieces)
        for (const Solid& solid : piece.solids)
            for (std::size_t i = 0; i < solid.corners.size(); i += 7)
                if (solid.corners[i].fray == 0) points.push_back(View::OnMap(solid.corners[i].at));
    json::array outline;
    for (int i = 0; i < Directions; ++i) {
        const float angle = glm::two_pi<float>() * float(i) / Directions;
        const glm::vec2 direction(std::cos(angle), std::sin(angle));
        const glm::vec2 farthest =
            std::ranges::max(points, {}, [&](glm::vec2 at) { return glm::dot(at, direction); });
        outline.push_back({int(farthest.x), int(farthest.y)});
    }
    return outline;
}

json::value JsonOf(const Value& value) {
    if (value.text == "true") return true;
    if (value.numbers.empty()) return json::string(value.text);
    return value.numbers.size() == 1 ? json::value(value.Number()) : json::value_from(value.numbers);
}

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
    const Model& model;
    Atlas& atlas;
    json::object children = {};

    json::object Shown(const std::string& name, const std::string& base, const Cutout& cutout,
                       glm::vec2 place) {
        json::object about = About(cutout, place);
        if (model.kind == Model::Kind::Stage) about["page"] = model.name;
        const std::string sprite = model.name + "/" + name;
        atlas.Add(sprite, cutout.picture, about);
        return {{"extends", base}, {"SpriteRenderer", {{"Sprite", sprite}}}};
    }

    /// A stage's pieces extend Map/Pieces/KIND, a prop's Map/Pieces/PropKIND.
    std::string Base(const std::string& kind) const {
        return (model.kind == Model::Kind::Stage ? "Map/Pieces/" : "Map/Pieces/Prop") + kind;
    }

    void AddOverlay(const std::string& name, const std::string& base, const std::optional<Cutout>& cutout) {
        if (cutout) children[name] = Shown(name, base, *cutout, {});
    }

    void Add(const Piece& piece, const std::optional<Cutout>& cutout, std::size_t order) {
        json::object object;
        if (piece.isMark) {
            if (!piece.base.empty()) object["extends"] = piece.base;
            object = WithFields(object, piece);
        } else if (!cutout) {
            return;
        } else if (piece.base.empty()) {
            const std::string base = Base(piece.isFlat ? "Flat" : "Upright");
            object = WithFields(Shown(piece.name, base, *cutout, piece.place), piece);
        } else { // below its place, so that a clip can move it from there
            object["children"] = {
                {"picture", WithFields(Shown(piece.name, piece.base, *cutout, piece.place), piece)}};
        }
        const double depth = piece.isFlat ? -0.001 * double(order + 1) : piece.foot * DepthOfY;
        object["position"] = {piece.place.x, piece.place.y, depth};
        children[piece.name] = std::move(object);
    }
};

} // namespace

json::object CookModel(const Model& model, Atlas& atlas) {
    const Portrait portrait(model);
    if (model.kind == Model::Kind::Sprite) {
        const Cutout whole = portrait.Whole(2048);
        atlas.Add(model.name, whole.picture, About(whole, {}));
        return {};
    }
    atlas.Add(model.name, portrait.Whole(LargestPicture).picture, {{"alone", true}});

    Assembly assembly{model, atlas};
    assembly.AddOverlay("shadow", assembly.Base("Shadow"), portrait.shadow);
    for (std::size_t i = 0; i < model.pieces.size(); ++i)
        assembly.Add(model.pieces[i], portrait.pieces[i], i);
    assembly.AddOverlay("night", "Map/Pieces/NightLight", portrait.night);

    json::object result{{"children", std::move(assembly.children)}};
    if (!model.base.empty()) result["extends"] = model.base;
    if (model.kind == Model::Kind::Stage) {
        result.emplace("extends", "Map/Pieces/Stage");
        result["PolygonCollider"] = {{"Points", OutlineOf(model)}};
    }
    return result;
}

} // namespace Tallow::Art
