#pragma once
#include "framework/commands/Commands.h"
#include "framework/container/Dependency.h"
#include "platform/graphics/Material.h"
#include "platform/motion/Curve.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// Runs all belts of a level in step with their chips: they share one material, whose "_Position" counts
/// cells.
class ConveyorMover : public Component {
public:
    /// One step in that time, on top of those under way.
    void MoveAsync(float time);

    void OnCreated() override { SetPosition(0); }
    void OnDestroyed() override { SetPosition(0); }

private:
    void SetPosition(float position);

    Field<Curve> curve{this, "Curve"};
    Field<std::shared_ptr<Material>> conveyorMaterial{this, "Material"};
    Field<float> speed{this, "Speed", 1.f}; // cells a step
    float _position = 0;
};

/// Lets the belts make a step in so many seconds.
class MoveConveyorCommand : public BaseCommandWithData<float>, public IDependent {
public:
    void Execute() override;

private:
    Dependency<Tallow::ConveyorMover> ConveyorMover{this};
};

} // namespace Tallow
