#pragma once
#include "framework/container/Dependency.h"
#include "match3/board/cells/BaseCellView.h"
#include "platform/graphics/renderers/SpriteRenderer.h"

namespace Tallow {

class FieldSizeController;
class GoalsView;
class ICamerasContainer;

/// A cell of a honeycomb under wax. The upper left one shows the whole comb, and counts for the goal.
class HoneyCellView : public BaseCellView, public IDependent {
public:
    /// Shows a comb of so many cells; there is none for other sizes than `HoneycombSizes`.
    void SetHoney(int width, int height);
    bool HasComb() const { return bool(_renderer->Sprite()); }
    Task<> Destroy(RemoveSource source) override;

private:
    Task<> FlyToGoal();

    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<ICamerasContainer> CamerasContainer{this};
    Dependency<Tallow::FieldSizeController> FieldSizeController{this};
    Field<Handle<SpriteRenderer>> _renderer{this, "Renderer"};
};

} // namespace Tallow
