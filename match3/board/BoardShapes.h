#pragma once
#include "framework/commands/Commands.h"
#include "framework/container/Dependency.h"
#include "match3/board/ShapeBuilder.h"
#include "platform/core/OrderedMap.h"
#include "platform/graphics/renderers/MeshRenderer.h"

/// The grounds that lie under the cells: one object and one mesh for each kind.
namespace Tallow {

/// The kinds, by the names of their pictures.
namespace ShapeType {
inline constexpr const char* Field_0 = "field";
inline constexpr const char* Dirt = "dirt";
inline constexpr const char* Shadow = "shadow";
inline constexpr const char* Wheat = "wheat";
inline constexpr const char* Water = "water";
} // namespace ShapeType

struct ShapeData {
    std::string Type;
    Tallow::ShapeMask ShapeMask{};
    Handle<SceneObject> Parent;
};

/// Draws one ground.
class ShapeBuilderObject : public Component {
public:
    /// Gives it the depth and the material of its kind.
    void Init(const std::string& type);
    /// Replaces what its mesh holds.
    void Build(const ShapeMask& mask);
    MeshRenderer& Renderer() const { return *Object().Get<MeshRenderer>(); }

private:
    Field<std::shared_ptr<Material>> waterMaterial{this, "WaterMaterial"};
    std::optional<ShapeBuilder> _builder;
};

/// The grounds of a level.
class ShapesContainer {
public:
    /// The ground of that kind; the first call makes it, below that parent.
    ShapeBuilderObject& Get(const std::string& type, SceneObject& parent);

private:
    OrderedMap<std::string, Handle<ShapeBuilderObject>> _shapes;
};

/// Builds a ground, or builds it anew, and answers with it.
class BuildShapeCommand : public ICommandWithResult<ShapeBuilderObject*>, public IDependent {
public:
    void SetData(ShapeData data) { _data = std::move(data); }
    ShapeBuilderObject* Execute() override;

private:
    Dependency<Tallow::ShapesContainer> ShapesContainer{this};
    ShapeData _data;
};

} // namespace Tallow
