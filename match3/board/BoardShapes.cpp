/*
 * Makes the grounds and redraws them. BuildShapeCommand has its container injected, asks it for
 * the ground of a kind and lets that build the mask. Init must run before Build, since it creates
 * both the mesh that Build fills and the builder that it asks; ShapesContainer sees to this when
 * it makes a ground.
 */
#include "match3/board/BoardShapes.h"

#include "framework/container/DIContainerShell.h"
#include "platform/scene/Template.h"

namespace Tallow {

REGISTER_COMPONENT(ShapeBuilderObject);

static float DepthOf(const std::string& type) {
    // Smaller is nearer, so dirt and wheat lie in front of the other kinds and the shadow behind
    // them.
    if (type == ShapeType::Dirt || type == ShapeType::Wheat) return -1;
    return type == ShapeType::Shadow ? 1 : 0;
}

void ShapeBuilderObject::Init(const std::string& type) {
    constexpr int AboveChips = 3;
    Object().SetLocalPosition({0, 0, DepthOf(type)});
    Renderer().SetMesh(std::make_shared<Mesh>());
    _builder.emplace(type);
    if (type != ShapeType::Water) return;
    Renderer().SetMaterial(waterMaterial);
    Renderer().SetSortingOrder(AboveChips);
}

void ShapeBuilderObject::Build(const ShapeMask& mask) {
    *Renderer().Mesh() = _builder->Build(mask);
    Renderer().Properties().SetTexture("_MainTex", _builder->Texture());
}

ShapeBuilderObject& ShapesContainer::Get(const std::string& type, SceneObject& parent) {
    // A kind not yet known gets an empty handle, filled below through this reference. Once the
    // ground exists, the parent passed in is ignored.
    Handle<ShapeBuilderObject>& shape = _shapes[type];
    if (shape) return *shape;
    shape = &PartOfCopy<ShapeBuilderObject>(Instantiate("Match3/Cells/ShapeBuilder", &parent));
    shape->Init(type);
    return *shape;
}

ShapeBuilderObject* BuildShapeCommand::Execute() {
    DIContainerShell::BuildUp(*this);
    ShapeBuilderObject& shape = ShapesContainer->Get(_data.Type, *_data.Parent);
    shape.Build(_data.ShapeMask);
    return &shape;
}

} // namespace Tallow
