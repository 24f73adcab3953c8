#pragma once
#include "platform/graphics/GlName.h"
#include "platform/graphics/Material.h"
#include <map>

namespace Tallow {

enum class Blend { Alpha, Add, Multiply, None };

/// How triangles get their colours. A shader is one text file, `shaders/NAME.shader`:
///
///     // Fades a picture to grey.
///     blend alpha                           alpha, add, multiply or none; alpha if left out
///     queue 3000                            of materials that don't set their own
///     keyword HUD_ON                        materials switch it on; the code asks with #ifdef
///     property float _Amount 0.5            float, int, color, vector or texture, with its default
///     property texture _NoiseTex white repeat
///     per piece                             only if the code reads mat4 _ObjectToWorld or _WorldToObject
///
///     vertex
///     void vertex(inout vec2 position) { position.y += sin(_Time); }
///
///     fragment
///     vec4 fragment() { return texture(_MainTex, uv) * color; }
///
/// `vertex` may be left out. Both functions see vec2 uv, vec4 color and vec4 uv1 (`vertex` may change them
/// for `fragment`), every property, float _Time and vec4 _MainTexSize (width, height, 1 / width, 1 / height);
/// `fragment` also vec2 world and vec2 screen (0 to 1). Positions are in the world; y points up, in textures
/// too. All colours are premultiplied, also the one returned: to fade it, multiply all four components.
/// "_MainTex" always exists.
class Shader {
public:
    struct Property {
        PropertyName name;
        std::string type;
        PropertyValue initial;
        bool repeats = false;

        /// A value of its type, as written in shaders and materials.
        PropertyValue Read(std::string_view text) const;
    };

    Shader(std::string name, std::string_view text);

    /// The shared shader of that name.
    static std::shared_ptr<Shader> Load(std::string_view name);

    const std::string& Name() const { return _name; }
    Blend GetBlend() const { return _blend; }
    int RenderQueue() const { return _renderQueue; }
    bool IsPerPiece() const { return _isPerPiece; }
    const std::vector<std::string>& Keywords() const { return _keywords; }
    const std::vector<Property>& Properties() const { return _properties; }
    const Property* FindProperty(PropertyName name) const;

    /// Compiled code and the places of its values.
    struct Program {
        GlName id;
        int view, time, mainTexSize, objectToWorld, worldToObject;
        std::vector<int> properties; // in the order of Properties()
    };
    /// The code for some keywords, compiled at the first use: asking early spares a frame the wait. The one
    /// for masks leaves out what is less than half opaque. An error in the code is thrown with its line.
    const Program& Compile(const std::set<std::string, std::less<>>& keywords = {},
                           bool isMask = false) const;

private:
    void ReadSetting(std::string_view line);
    GlName CompileStage(unsigned stage, const std::string& defines) const;

    struct Code {
        std::string text;
        int line = 1;
    };

    std::string _name;
    Blend _blend = Blend::Alpha;
    int _renderQueue = 3000;
    bool _isPerPiece = false;
    std::vector<std::string> _keywords;
    std::vector<Property> _properties;
    Code _vertex{"void vertex(inout vec2 position) {}\n"}, _fragment;
    mutable std::map<std::string, Program> _programs; // by their #defines
};

} // namespace Tallow
