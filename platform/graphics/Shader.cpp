/*
 * Shader files are turned into GL programs. The constructor splits the text into settings, vertex
 * code and fragment code; GL is not asked to compile until Compile is called, which puts each
 * stage together from fixed parts, uniforms made from the properties, and the shader's own code.
 * Programs are kept by their #defines, so each combination is built once. Properties also turn
 * text into values and choose which value is in force for a material.
 */
#include "platform/graphics/Shader.h"
#include "platform/core/Files.h"
#include "platform/core/Json.h"
#include "platform/graphics/textures/Texture.h"
#include <GLES3/gl3.h>
#include <sstream>

namespace Tallow {
namespace {

constexpr std::string_view Common = R"(precision highp float;
precision highp int;
uniform float _Time;
uniform vec4 _MainTexSize;
uniform mat4 _ObjectToWorld, _WorldToObject;
)";

constexpr std::string_view VertexHead = R"(uniform mat4 _View;
layout(location = 0) in vec2 cornerPosition;
layout(location = 1) in vec2 cornerUv;
layout(location = 2) in vec4 cornerColor;
layout(location = 3) in vec4 cornerUv1;
out vec2 uv, world, screen;
out vec4 color, uv1;
)";

// The shader's `vertex` runs after the outputs are filled, so it can change `uv`, `color` and
// `uv1` as well as the position. `world` is taken after it and so includes the move. `screen` maps
// -1 to 1 onto 0 to 1: -1 gives 0, and 0 gives 0.5.
constexpr std::string_view VertexMain = R"(
void main() {
    vec2 position = cornerPosition;
    uv = cornerUv;
    color = cornerColor;
    uv1 = cornerUv1;
    vertex(position);
    world = position;
    gl_Position = _View * vec4(position, 0, 1);
    screen = gl_Position.xy * 0.5 + 0.5;
}
)";

constexpr std::string_view FragmentHead = R"(in vec2 uv, world, screen;
in vec4 color, uv1;
out vec4 result;
)";

constexpr std::string_view FragmentMain = R"(
void main() {
    result = fragment();
#ifdef BLEND_ADD
    result.a = 0.0;
#endif
#ifdef MASK
    if (result.a < 0.5) discard;
#endif
}
)";

// From the type names in shader files to GLSL. ReadSetting accepts only these, so the lookup in
// CompileStage finds each one; a new type needs a branch in Property::Read too, or it is read as a
// list of numbers.
const std::map<std::string_view, std::string_view> UniformTypes{
    {"float", "float"}, {"int", "int"}, {"color", "vec4"}, {"vector", "vec4"}, {"texture", "sampler2D"}};

std::string InfoLog(unsigned id, decltype(glGetShaderInfoLog) read) {
    // Longer logs are cut off at 1999 characters.
    char text[2000] = "";
    read(id, sizeof text, nullptr, text);
    return text;
}

std::vector<std::string> Words(std::string_view line) {
    std::istringstream stream{std::string(line)};
    return {std::istream_iterator<std::string>(stream), {}};
}

} // namespace

PropertyValue Shader::Property::Read(std::string_view text) const {
    if (type == "int") return ParseInt(text);
    if (type == "float") return float(ParseNumber(text));
    if (type == "texture") {
        if (text == "white") return Texture::White();
        if (text == "black") return Texture::Black();
        if (text == "clear") return Texture::Clear();
        return Texture::Load(text);
    }
    if (type == "color") {
        const Color c = Color::Parse(text);
        return glm::vec4(c.r, c.g, c.b, c.a);
    }
    // What is left is "vector", a JSON list: [1,2] gives (1, 2, 0, 0), and numbers after the
    // fourth are ignored.
    const auto list = FromJson<std::vector<float>>(text);
    glm::vec4 value(0);
    for (size_t i = 0; i < std::min<size_t>(list.size(), 4); ++i) value[i] = list[i];
    return value;
}

const PropertyValue& Shader::Property::ValueIn(const Material& material,
                                               const PropertyBlock* overrides) const {
    // Only the first value found is looked at: an override of the wrong kind leads to the initial
    // value, not to the material's. The result is a reference into one of the three, so it lasts
    // no longer than its holder.
    const PropertyValue* value = overrides ? overrides->Find(name) : nullptr;
    if (!value) value = material.Find(name);
    // One of another kind can't be handed over.
    return value && value->index() == initial.index() ? *value : initial;
}

Shader::Shader(std::string name, std::string_view text)
    : _name(std::move(name)), _properties{{"_MainTex", "texture", Texture::White()}} {
    std::istringstream lines{std::string(text)};
    Code* code = nullptr;
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        // Such a line must match exactly. After the first one every other line is code, so
        // settings have to come before it.
        if (line == "vertex" || line == "fragment") {
            code = line == "vertex" ? &_vertex : &_fragment;
            *code = {"", number + 1};
        } else if (code) {
            code->text += line + '\n';
        } else if (!line.empty() && !line.starts_with("//")) {
            try {
                ReadSetting(line);
            } catch (...) {
                std::throw_with_nested(
                    FormatError(Format("Shader {0}, line {1}: can't read '{2}'", _name, number, line)));
            }
        }
    }
    // Only the fragment code is required; without vertex code the default, which moves nothing,
    // stays.
    if (_fragment.text.empty()) throw FormatError("Shader " + _name + " has no fragment function");
}

void Shader::ReadSetting(std::string_view line) {
    // A missing word makes `at` throw, which the constructor wraps in an error with the line's
    // number and text.
    const std::vector<std::string> words = Words(line);
    const std::string& kind = words.at(0);
    if (kind == "blend") {
        static const std::map<std::string_view, Blend> blends{{"alpha", Blend::Alpha},
                                                              {"add", Blend::Add},
                                                              {"multiply", Blend::Multiply},
                                                              {"none", Blend::None}};
        _blend = blends.at(words.at(1));
    } else if (kind == "queue") {
        _renderQueue = ParseInt(words.at(1));
    } else if (kind == "keyword") {
        _keywords.push_back(words.at(1));
    } else if (kind == "per" && words.at(1) == "piece") {
        _isPerPiece = true;
    } else if (kind == "property" && UniformTypes.contains(words.at(1))) {
        Property property{words.at(2), words[1], {}, words.back() == "repeat"};
        // Only the fourth word is read, so a vector has to be written without spaces, as
        // [1,0,0,1].
        property.initial = property.Read(words.at(3));
        _properties.push_back(std::move(property));
    } else {
        throw FormatError("Unknown setting");
    }
}

std::shared_ptr<Shader> Shader::Load(std::string_view name) {
    // Kept: an effect that comes and goes would stall a frame with each compilation.
    static auto& shaders = *new std::map<std::string, std::shared_ptr<Shader>>;
    std::shared_ptr<Shader>& shader = shaders[std::string(name)];
    // If reading or parsing throws, the empty entry stays in the map and the next call tries
    // again.
    if (!shader)
        shader = std::make_shared<Shader>(std::string(name),
                                          Files::ReadAsset("shaders/" + std::string(name) + ".shader"));
    return shader;
}

const Shader::Property* Shader::FindProperty(PropertyName name) const {
    for (const Property& property : _properties)
        if (property.name == name) return &property;
    return nullptr;
}

const Shader::Program& Shader::Compile(const std::set<std::string, std::less<>>& keywords,
                                       bool isMask) const {
    std::string defines;
    // Goes through the shader's own list, so the order is fixed and keywords it doesn't declare
    // are dropped: asking for {A, X} where only A is declared shares the program of {A}.
    for (const std::string& keyword : _keywords)
        if (keywords.contains(keyword)) defines += "#define " + keyword + "\n";
    if (isMask) defines += "#define MASK\n";
    if (_blend == Blend::Add) defines += "#define BLEND_ADD\n";

    // Entries of a map stay where they are, so references handed out earlier remain valid when
    // others are added.
    Program& program = _programs[defines];
    // The id is stored last, so after a failure the entry has none and the next call compiles
    // again.
    if (program.id) return program;
    const GlName vertex = CompileStage(GL_VERTEX_SHADER, defines);
    const GlName fragment = CompileStage(GL_FRAGMENT_SHADER, defines);
    // The two stages are released at the end of the function; GL keeps them as long as they are
    // attached to the program.
    GlName id(glCreateProgram(), [](unsigned name) { glDeleteProgram(name); });
    glAttachShader(id, vertex);
    glAttachShader(id, fragment);
    glLinkProgram(id);
    int isLinked = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &isLinked);
    if (!isLinked) throw FormatError("Shader " + _name + ": " + InfoLog(id, glGetProgramInfoLog));

    // Gives -1 for a uniform that the code doesn't use; GL ignores values set there.
    auto place = [&](const std::string& name) { return glGetUniformLocation(id, name.c_str()); };
    program = {{},
               place("_View"),
               place("_Time"),
               place("_MainTexSize"),
               place("_ObjectToWorld"),
               place("_WorldToObject"),
               {}};
    for (const Property& property : _properties) program.properties.push_back(place(property.name.Text()));
    program.id = std::move(id);
    return program;
}

GlName Shader::CompileStage(unsigned stage, const std::string& defines) const {
    const bool isVertex = stage == GL_VERTEX_SHADER;
    const Code& code = isVertex ? _vertex : _fragment;
    // GLSL wants #version before all else. The defines follow at once, so that all later parts can
    // test them.
    std::string source = "#version 300 es\n" + defines;
    source += Common;
    for (const Property& property : _properties)
        source += Format("uniform {0} {1};\n", UniformTypes.at(property.type), property.name.Text());
    source += isVertex ? VertexHead : FragmentHead;
    source += Format("#line {0}\n", code.line) + code.text;
    source += isVertex ? VertexMain : FragmentMain;

    GlName id(glCreateShader(stage), [](unsigned name) { glDeleteShader(name); });
    const char* text = source.c_str();
    glShaderSource(id, 1, &text, nullptr);
    glCompileShader(id);
    int isCompiled = 0;
    glGetShaderiv(id, GL_COMPILE_STATUS, &isCompiled);
    if (!isCompiled) throw FormatError("Shader " + _name + ": " + InfoLog(id, glGetShaderInfoLog));
    return id;
}

} // namespace Tallow
