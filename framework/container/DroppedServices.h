#pragma once
#include "framework/container/Dependency.h"

namespace Tallow {

/// The services whose registrations are gone. Each stays complete while a controller, a component or a
/// running task uses it, and ends after that, also when it is part of a circle of dependencies.
class DroppedServices {
public:
    void Add(const AnyReference& service);
    /// Ends those that only hold each other.
    void ReleaseUnused();

private:
    class Graph;
    std::vector<AnyReference> _services;
};

} // namespace Tallow
