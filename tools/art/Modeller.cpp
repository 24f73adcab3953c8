/*
 * Runs the lines of scripts as a small language whose result is a Model full of solids. Reading a
 * text works out its `let` lines at once and merely files parts and models by name; Build then
 * runs the body of one model. Two things travel down through nested lines: a Frame, passed on by
 * copy, with place, finish, dice and current piece, and a Scope with the named values. Begin and
 * Add write into the shared `_model`, so one build must end before the next begins.
 */
#include "tools/art/Modeller.h"

#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>
#include <array>
#include <fstream>
#include <iterator>
#include <optional>
#include <stdexcept>

namespace Tallow::Art {

namespace {

using glm::vec3;

/// An error that already tells its line.
struct ScriptError : std::runtime_error {
    using runtime_error::runtime_error;
};

/// Whatever goes wrong in the work tells the line, or one further in.
template <class Work>
void WorkOn(const Line& line, Work work) try {
    work();
} catch (const ScriptError&) {
    throw;
} catch (const std::exception& error) {
    throw ScriptError(line.origin + ": " + line.command + ": " + error.what());
}

const std::map<std::string, Model::Kind> ModelKinds = {{"stage", Model::Kind::Stage},
                                                       {"prop", Model::Kind::Prop},
                                                       {"sprite", Model::Kind::Sprite},
                                                       {"postcard", Model::Kind::Postcard},
                                                       {"hidden", Model::Kind::Hidden}};

/// Nothing in the valley is quite straight. The ground stays level.
vec3 Crooked(const vec3& at) {
    // The offsets make the axes waver apart from each other. The bend grows with height: none at
    // 0, half the Noise at z 11, six times it from 132 up.
    const vec3 wave = at / 190.f;
    return at + vec3(Noise(wave), Noise(wave + 31.f), Noise(wave + 57.f)) * std::clamp(at.z / 22, 0.f, 6.f);
}

/// Lays the pattern of its paint along the solid, if it is a long one, and lets it fade towards its top.
void LayPaint(Solid& solid, float offset, float fade) {
    vec3 low(1e9f), high(-1e9f);
    for (const Solid::Corner& corner : solid.corners)
        low = glm::min(low, corner.at), high = glm::max(high, corner.at);
    const vec3 size = high - low;
    // A solid is long if one side is more than twice each other: 100 by 20 by 30 gets slow waves
    // of 1/70 along x and quick ones of 1/6 across.
    vec3 waves(1 / 26.f);
    for (int axis = 0; axis < 3; ++axis)
        if (size[axis] > 2 * std::max(size[(axis + 1) % 3], size[(axis + 2) % 3]))
            waves = vec3(1 / 6.f), waves[axis] = 1 / 70.f;
    for (Solid::Corner& corner : solid.corners) {
        corner.grain = corner.at * waves + offset;
        // Runs from -fade/2 at the foot to nearly fade/2 at the top; the 0.01 avoids dividing by
        // zero on a flat solid.
        corner.tone = fade * ((corner.at.z - low.z) / (size.z + 0.01f) - 0.5f);
    }
}

} // namespace

/// The values that a line was given. Each is taken once, so that one which nobody knows is found.
class Modeller::Arguments {
public:
    Arguments(const Line& line, const Scope& scope, Dice& dice, std::size_t first = 0) {
        // Formulas are worked out in the order of the line, and their rolls move the caller's dice
        // on.
        for (std::size_t i = first; i < line.arguments.size(); ++i)
            _left.emplace_back(line.arguments[i].name, line.arguments[i].formula(scope, dice));
    }

    /// Without a name, the next that has none.
    std::optional<Value> Take(std::string_view name = "") {
        auto found = std::ranges::find(_left, name, &Named::first);
        if (found == _left.end()) return std::nullopt;
        Value value = std::move(found->second);
        _left.erase(found);
        return value;
    }

    Value Next() {
        if (auto value = Take()) return *value;
        throw std::runtime_error("a value is missing");
    }

    float Number(std::string_view name, float otherwise) {
        return Take(name).value_or(Value{{otherwise}}).Number();
    }
    std::string Text(std::string_view name) { return Take(name).value_or(Value{}).text; }

    std::vector<vec3> Points() {
        std::vector<vec3> points;
        while (auto point = Take()) points.push_back(point->Triple());
        return points;
    }

    /// All that are named Component.Field.
    std::map<std::string, Value> Fields() {
        std::map<std::string, Value> fields;
        // A field given twice fails to go in the second time, stays in `_left` and is reported by
        // ExpectNoMore.
        std::erase_if(_left, [&](const Named& named) {
            return named.first.find('.') != std::string::npos && fields.emplace(named).second;
        });
        return fields;
    }

    // The size must be taken before Points, which uses up all unnamed values that are left. A
    // lathe has no size, so it is handled first.
    Solid Shape(const std::string& kind) {
        if (kind == "lathe") return Solid::Lathe(Points(), int(Number("sides", 0)));
        const vec3 size = Next().Triple();
        if (kind == "box") return Solid::Box(size, Number("round", 3), Number("taper", 1));
        if (kind == "ball") return Solid::Ball(size);
        if (kind == "rod") return Solid::Rod(Points(), size.x, size.y);
        if (kind == "slab") return Solid::Slab(Points(), size.x, Number("round", 3));
        return Solid::Patch(size, Number("fray", 50));
    }

    void ExpectNoMore() const {
        if (!_left.empty()) throw std::runtime_error("a value too many: " + std::string(_left[0].first));
    }

private:
    using Named = std::pair<std::string_view, Value>;
    std::vector<Named> _left;
};

/// What a line hands down to those inside it.
struct Modeller::Frame {
    glm::mat4 place{1};
    Finish finish = {};
    float vary = 0.05f;
    float fade = 0;
    float soft = 0;
    vec3 softMiddle{};
    int piece = -1;
    Dice dice = {};

    /// Takes the settings that every line may have; nothing else may be left.
    void Apply(Arguments& arguments) {
        // The order is fixed here, whatever the line's own: a point is scaled first, then leaned,
        // tilted, turned and at last moved. With `at` 10,0,0 and `turn` 90, an inner point at
        // 5,0,0 lands at 10,5,0.
        if (auto on = arguments.Take("on")) place = glm::translate(place, View::OnGround(on->Triple()));
        if (auto at = arguments.Take("at")) place = glm::translate(place, at->Triple());
        for (auto [name, axis] : {std::pair{"turn", vec3(0, 0, 1)}, {"tilt", {1, 0, 0}}, {"lean", {0, 1, 0}}})
            if (auto angle = arguments.Take(name))
                place = glm::rotate(place, glm::radians(angle->Number()), axis);
        if (auto scale = arguments.Take("scale")) place = glm::scale(place, scale->Triple());
        // Read after the moves, so the middle is this line's new origin; lines inside inherit it.
        if (auto share = arguments.Take("soft")) soft = share->Number(), softMiddle = place[3];
        vary = arguments.Number("vary", vary);
        fade = arguments.Number("fade", fade);
        finish.grain = arguments.Number("grain", finish.grain);
        finish.gloss = arguments.Number("gloss", finish.gloss);
        finish.glow = arguments.Number("glow", finish.glow);
        finish.sheer = arguments.Number("sheer", finish.sheer) != 0;
        arguments.ExpectNoMore();
    }
};

/// The line that called a part, for the part's `body`.
struct Modeller::Caller {
    const Line& line;
    const Scope& scope;
    // The call around that one: a `body` among the handed-over lines then stands for the lines of
    // that outer call.
    const Caller* caller;
};

Modeller::Modeller(const std::filesystem::path& file) {
    const std::filesystem::directory_iterator folder(file.parent_path() / "kit");
    // The set sorts the paths, since a folder is listed in no fixed order and a later text may use
    // values of an earlier one.
    for (const std::set<std::filesystem::path> kit(begin(folder), end(folder)); const auto& text : kit)
        if (text.extension() == ".kit") ReadFile(text);
    ReadFile(file);
}

void Modeller::ReadFile(const std::filesystem::path& file) {
    std::ifstream input(file);
    if (!input) throw std::runtime_error("can't read " + file.string());
    Read({std::istreambuf_iterator<char>(input), {}}, file.string());
    _filesRead.insert(file);
}

void Modeller::Read(const std::string& text, const std::string& fileName) {
    // `_parts` and `_models` point at these lines, so `_texts` must keep them as long as the
    // Modeller is used.
    for (const Line& line : _texts.emplace_back(ReadScript(text, fileName))) Define(line);
}

void Modeller::Define(const Line& line) {
    // Values are worked out while reading, so they can use just what was read before them; parts
    // are looked up when run and may come later.
    if (line.command == "let") return WorkOn(line, [&] { Run(line, {}, _values, nullptr); });
    const bool isModel = ModelKinds.contains(line.command);
    if (line.arguments.empty() || !(isModel || line.command == "part" || line.command == "thing"))
        throw ScriptError(line.origin +
                          ": a text holds let, and named parts, things, stages, props and sprites");
    const std::string& name = line.arguments[0].word;
    if (!(isModel ? _models : _parts).emplace(name, &line).second)
        throw ScriptError(line.origin + ": there already is a " + name);
    if (isModel) _modelNames.push_back(name);
}

Model Modeller::Build(const std::string& name) {
    const auto model = _models.find(name);
    if (model == _models.end()) throw std::runtime_error("there is no model " + name);
    const Line& line = *model->second;
    // Fresh dice for each build, so a model comes out the same whichever were built before it.
    Frame frame;
    WorkOn(line, [&] {
        Arguments arguments(line, _values, frame.dice, 1);
        _model = {ModelKinds.at(line.command), name, arguments.Text("as"), arguments.Text("pieces")};
        _model.otherNames = arguments.Text("also");
        frame.Apply(arguments);
    });
    if (_model.pieceBase.empty())
        _model.pieceBase = _model.kind == Model::Kind::Stage ? "Map/Pieces/" : "Map/Pieces/Prop";
    RunAll(line.body, frame, _values, nullptr);
    // Not before the end: while lines run, frames hold indices into this vector, which erasing
    // would shift.
    std::erase_if(_model.pieces, [](const Piece& piece) { return !piece.isMark && piece.solids.empty(); });
    return std::move(_model);
}

void Modeller::RunAll(const std::vector<Line>& lines, const Frame& frame, const Scope& outer,
                      const Caller* caller) {
    // Each body has its own scope: a `let` in it reaches the lines after it and those inside them,
    // and is gone at the end.
    Scope scope{&outer};
    for (const Line& line : lines) WorkOn(line, [&] { Run(line, frame, scope, caller); });
}

void Modeller::Run(const Line& line, Frame frame, Scope& scope, const Caller* caller) {
    const std::string& command = line.command;
    // The frame is a copy and its dice depend on the line's seed, so what one line rolls does not
    // shift the next.
    frame.dice = frame.dice.With(line.seed);
    if (command == "let") {
        // One after another, so a later value can use an earlier one of the same line.
        for (const Line::Argument& value : line.arguments)
            scope.values[value.name] = value.formula(scope, frame.dice);
        return;
    }
    if (command == "for") return Repeat(line, frame, scope, caller);
    // Parts come before the built-in words below, so a part called `box` would replace that shape.
    if (auto part = _parts.find(command); part != _parts.end())
        return Call(*part->second, line, frame, scope, caller);

    Arguments arguments(line, scope, frame.dice);
    if (command == "if") {
        if (arguments.Next().Number() == 0) return;
        frame.Apply(arguments);
    } else if (command == "piece" || command == "flat" || command == "mark") {
        Piece piece{.name = arguments.Next().text,
                    .base = arguments.Text("as"),
                    .isFlat = command == "flat",
                    .isLoose = arguments.Number("loose", 0) != 0,
                    .isMark = command == "mark",
                    .fields = arguments.Fields()};
        frame.Apply(arguments);
        Begin(std::move(piece), frame);
    } else if (command == "group" || command == "body") {
        frame.Apply(arguments);
        // The caller's lines run at the part's present place and piece, but with the caller's
        // names, not the part's parameters.
        if (command == "body" && caller) RunAll(caller->line.body, frame, caller->scope, caller->caller);
    } else if (std::ranges::count(std::array{"box", "ball", "lathe", "rod", "slab", "patch"}, command)) {
        const vec3 colour = arguments.Next().Triple();
        Solid solid = arguments.Shape(command);
        frame.Apply(arguments);
        Add(std::move(solid), colour, frame);
    } else {
        throw std::runtime_error("there is no such part");
    }
    RunAll(line.body, frame, scope, caller);
}

void Modeller::Repeat(const Line& line, Frame frame, const Scope& scope, const Caller* caller) {
    const int count = int(std::round(Arguments(line, scope, frame.dice, 1).Next().Number()));
    const Dice dice = frame.dice;
    Scope counted{&scope};
    for (int i = 0; i < count; ++i) {
        counted.values[line.arguments[0].word] = {{float(i)}};
        // Dice go by round number: changing a count of 3 to 4 leaves the first three rounds as
        // they were.
        frame.dice = dice.With(i);
        RunAll(line.body, frame, counted, caller);
    }
}

void Modeller::Call(const Line& part, const Line& line, Frame frame, const Scope& scope,
                    const Caller* caller) {
    Arguments arguments(line, scope, frame.dice);
    // A part sees global values and its own parameters, not the names of its caller.
    Scope own{&_values};
    for (std::size_t i = 1; i < part.arguments.size(); ++i) {
        const Line::Argument& parameter = part.arguments[i];
        const bool hasDefault = !parameter.name.empty();
        const std::string& name = hasDefault ? parameter.name : parameter.word;
        // By name, else the next unnamed value, else the default, which may use earlier
        // parameters: with `w`, and `h` defaulting to `w*2`, a call with 5 gives 5 and 10. This
        // comes before Apply, so a parameter called `scale` hides that setting.
        std::optional<Value> value = arguments.Take(name);
        if (!value) value = arguments.Take();
        if (!value && !hasDefault) throw std::runtime_error("its " + name + " is missing");
        own.values[name] = value ? *value : parameter.formula(own, frame.dice);
    }
    frame.Apply(arguments);
    // Inside a piece already begun, a thing adds its solids to that one instead.
    if (part.command == "thing" && frame.piece < 0) Begin({.name = line.command, .base = ""}, frame);
    const Caller here{line, scope, caller};
    RunAll(part.body, frame, own, &here);
}

/// A piece inside another is sorted with it, just in front.
void Modeller::Begin(Piece piece, Frame& frame) {
    const vec3 origin = frame.place[3];
    piece.place = View::OnMap(Crooked(origin));
    piece.foot = View::OnMap({origin.x, origin.y, 0}).y;
    const int index = int(_model.pieces.size());
    if (frame.piece >= 0) {
        piece.owner = _model.pieces[frame.piece].name;
        // An owner at index 4 with foot 50 gives a piece at index 6 a foot of 49.8.
        piece.foot = _model.pieces[frame.piece].foot - 0.1f * float(index - frame.piece);
    }
    const std::string name = piece.name;
    // A second `lamp` becomes `lamp_2`, a third `lamp_3`; names already in use are passed over.
    for (int number = 2; std::ranges::count(_model.pieces, piece.name, &Piece::name); ++number)
        piece.name = name + "_" + std::to_string(number);
    _model.pieces.push_back(std::move(piece));
    frame.piece = index;
}

void Modeller::Add(Solid solid, const vec3& colour, const Frame& frame) {
    if (frame.piece < 0) throw std::runtime_error("a solid belongs into a piece, a flat or a thing");
    Dice dice = frame.dice;
    const float lighter = (2 * dice.Roll() - 1) * frame.vary, warmer = (2 * dice.Roll() - 1) * frame.vary;
    solid.finish = frame.finish;
    // With both at 0.05 the colour is multiplied by 1.07, 1.05 and 1.025: lighter, and shifted
    // from blue to red.
    solid.finish.colour = colour * (1 + lighter + vec3(0.4f, 0, -0.5f) * warmer);
    // Done before the corners are placed, so the pattern follows the solid's own axes however it
    // is turned.
    LayPaint(solid, dice.Roll() * 100, frame.fade);

    for (Solid::Corner& corner : solid.corners) corner.at = Crooked(frame.place * glm::vec4(corner.at, 1));
    // A mirroring scale such as -1,1,1 turns the triangles inside out; swapping two corners turns
    // them back.
    if (glm::determinant(frame.place) < 0)
        for (glm::ivec3& triangle : solid.triangles) std::swap(triangle.y, triangle.z);
    solid.Smooth();
    // At 1 the normals point straight away from `softMiddle`. The 0.01 avoids normalising a zero
    // vector for a corner right at the middle.
    if (frame.soft > 0)
        for (Solid::Corner& corner : solid.corners)
            corner.normal =
                glm::mix(corner.normal, glm::normalize(corner.at - frame.softMiddle + 0.01f), frame.soft);
    _model.pieces[frame.piece].solids.push_back(std::move(solid));
}

} // namespace Tallow::Art
