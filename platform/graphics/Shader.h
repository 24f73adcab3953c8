#pragma once
#include "platform/graphics/GlName.h"
#include "platform/graphics/Material.h"
#include <map>

namespace Tallow {

enum class Blend { Alpha, Add, Multiply, None };

/// How triangles get their colours: settings and code in one text file, `shaders/NAME.shader`.
/// docs/drawing.md tells how to write one.
class Shader {
public:
    struct Property {
        PropertyName name;
        std::string type;
        PropertyValue initial;
        bool repeats = false;

        /// A value of its type, as written in shaders and materials.
        PropertyValue Read(std::string_view text) const;
        /// The one in force: the renderer's, the material's, or else its own.
        const PropertyValue& ValueIn(const Material& material, const PropertyBlock* overrides) const;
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
