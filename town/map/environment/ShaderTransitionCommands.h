#pragma once
#include "framework/commands/Commands.h"
#include "platform/graphics/renderers/Renderer.h"

namespace Tallow {

struct ObjectsWithMaterialData {
    std::vector<Handle<Renderer>> Objects;
    std::shared_ptr<Tallow::Material> Material;
    float Length = 1; // seconds
};

/// Shows pieces in one copy of a material while its "_Transition" runs from 0 to 1, then in their own again.
class ShaderTransitionCommand : public BaseAwaitableCommandWithData<ObjectsWithMaterialData> {
public:
    Task<> ExecuteAwaitable(std::stop_token) override;

protected:
    virtual void OnTransitionEnded() {}
    void SetActive(bool isActive);
};

class EnableWithMaterialCommand : public ShaderTransitionCommand {};

class DisableWithMaterialCommand : public ShaderTransitionCommand {
    void OnTransitionEnded() override { SetActive(false); }
};

} // namespace Tallow
