#pragma once
#include "framework/controllers/BaseController.h"
#include "toolkit/input/InputSystem.h"

namespace Tallow {

/// Turns the finger's last steps into the way of a fling. A finger that rests flings nothing.
class CameraMoveInertionController : public BaseControllerWithResult<glm::vec2> {
public:
    static constexpr size_t PathLength = 5;
    static constexpr float MoveInertionThreshold = 50; // pixels; shorter steps add nothing
    static constexpr float MoveInertionPower = 1.2f;

    glm::vec2 Result() const override { return _inertion; }

private:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override;
    void OnDispose() override {}
    void OnStep(glm::vec2 delta);
    void Reset();

    Dependency<Tallow::InputSystem> InputSystem{this};
    std::array<float, PathLength> _path{}; // lengths of the steps, in a ring
    size_t _lastIndex = 0;
    glm::vec2 _inertion{};
};

} // namespace Tallow
