#pragma once
#include "framework/container/DIContainerShell.h"

namespace Tallow {

/// Registers analytics and notifications, for the whole run. Whoever knows the player's account registers
/// his `IPlayerAccount` afterwards.
class AnalyticsModule : public IDependenciesBuilder {
public:
    void Build(Container& container) override;
};

} // namespace Tallow
