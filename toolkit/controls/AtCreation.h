#pragma once
#include "platform/scene/Template.h"

/// Components that do one thing, when their object comes to life.
namespace Tallow {

/// Puts it to a place in the world, wherever its parent is.
class PositionResetter : public Component {
public:
    void OnCreated() override;

private:
    Field<glm::vec3> _position{this, "Position"};
};

/// Makes copies of templates below it, each in the place in the world that its template names.
class TemplatesSpawner : public Component {
public:
    void OnCreated() override;

private:
    Field<std::vector<TemplateOf<>>> _templates{this, "Templates"};
};

/// Hides what is there for authors only.
class EditorObjectDeactivator : public Component {
public:
    void OnCreated() override;
};

} // namespace Tallow
