#pragma once
#include "platform/interface/Text.h"
#include "platform/motion/Curve.h"

namespace Tallow {

/// Which letters of a bent text stay on its line: the first, the highest or the lowest.
enum class TextVAlignment { Base, Top, Bottom };
BOOST_DESCRIBE_ENUM(TextVAlignment, Base, Top, Bottom)

/// Bends the one line of the `Text` beside it along a curve over 0 to 1; the letters keep their distances.
class ArchedText : public Component {
public:
    void UpdateCurveMesh();
    void OnLateUpdate() override;

private:
    Field<TextVAlignment> _vAlignment{this, "VAlignment"};
    Field<HorizontalAlignment> _hAlignment{this, "HAlignment"};
    Field<Curve> _vertexCurve{this, "VertexCurve", Curve({{0, 0}, {0.5f, 0.25f}, {1, 0}})};
    glm::vec3 _lastCorner{}; // as it was bent: elsewhere, the text has been laid out anew
};

} // namespace Tallow
