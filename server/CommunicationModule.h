#pragma once
#include "framework/container/DIContainerShell.h"

namespace Tallow {

/// Registers the whole server client, from the transport up to the start-up's authorization. It comes after
/// the analytics, whose `IPlayerAccount` it replaces.
class CommunicationModule : public IDependenciesBuilder {
public:
    void Build(Container& container) override;
};

} // namespace Tallow
