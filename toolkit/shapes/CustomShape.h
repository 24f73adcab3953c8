#pragma once
#include "platform/graphics/Mesh.h"
#include "platform/scene/Component.h"
#include "toolkit/shapes/Path.h"

namespace Tallow {

/// Carries a smooth path through its `Anchors`, in the object's own coordinates, for the components beside
/// it.
class CurveEditor : public Component {
public:
    bool Inited() { return Path().Count() > 0; }
    Tallow::Path& Path();
    /// Gives one that has no path a short one.
    void CreatePath();
    /// Points along the path, its end among them: that of a closed one is its start again.
    std::vector<glm::vec2> Line();

private:
    Field<std::vector<glm::vec2>> _anchors{this, "Anchors"};
    Field<bool> _closed{this, "Closed"};
    std::optional<Tallow::Path> _path;
};

/// Fills the path of the `CurveEditor` beside it, for the `MeshRenderer` beside it.
class CustomShape : public Component {
public:
    void UpdateShape();

    void OnChecked(std::vector<std::string>& mistakes) override;
    void OnCreated() override { UpdateShape(); }

protected:
    virtual Mesh BuildMesh(CurveEditor& editor) const;
};

} // namespace Tallow
