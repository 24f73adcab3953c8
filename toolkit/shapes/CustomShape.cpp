/*
 * Turns a list of anchors into a path and the path into a filled mesh. `CurveEditor` owns the
 * path, and `CustomShape` samples it, has it triangulated and hands the mesh to the renderer.
 */
#include "toolkit/shapes/CustomShape.h"

#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/scene/SceneObject.h"
#include "toolkit/shapes/TriangulateUnility.h"

namespace Tallow {

REGISTER_COMPONENT(CurveEditor);
REGISTER_COMPONENT(CustomShape);

Path& CurveEditor::Path() {
    // Built at first use and then kept; the anchors are not read again.
    if (!_path) _path = Tallow::Path::Through(*_anchors, _closed);
    return *_path;
}

void CurveEditor::CreatePath() {
    // Fewer than two anchors give an empty path, which is the case that gets the short one.
    if (!Inited()) Path().Create({0, 0});
}

std::vector<glm::vec2> CurveEditor::Line() {
    std::vector<glm::vec2> points = Path().GetBezierPoints();
    if (!points.empty()) points.push_back(Path()[Path().Closed() ? 0 : -1]);
    return points;
}

void CustomShape::OnChecked(std::vector<std::string>& mistakes) {
    if (!Object().Get<CurveEditor>() || !Object().Get<MeshRenderer>())
        mistakes.push_back("a shape needs a CurveEditor and a MeshRenderer beside it");
}

void CustomShape::UpdateShape() {
    CurveEditor& editor = *Object().Get<CurveEditor>();
    // An empty path clears the renderer's mesh.
    Object().Get<MeshRenderer>()->SetMesh(editor.Inited() ? std::make_shared<Mesh>(BuildMesh(editor))
                                                          : nullptr);
}

Mesh CustomShape::BuildMesh(CurveEditor& editor) const {
    const std::vector<glm::vec2> points = editor.Path().GetBezierPoints();
    Mesh mesh;
    bool clockwise;
    mesh.triangles = TriangulateUnility::Triangulate(points, clockwise);
    // Keeps the order of the points, because the triangles refer to them by index.
    for (glm::vec2 point : points) mesh.vertices.push_back({{point, 0}});
    return mesh;
}

} // namespace Tallow
