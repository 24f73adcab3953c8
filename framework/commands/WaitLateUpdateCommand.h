#pragma once
#include "framework/commands/Commands.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Ends after the next late updates in which its object took part, or when the object is gone.
class WaitLateUpdateCommand : public BaseAwaitableCommandWithData<Handle<SceneObject>> {
public:
    Task<> ExecuteAwaitable(std::stop_token token) override;
};

} // namespace Tallow
