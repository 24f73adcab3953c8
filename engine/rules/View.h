#pragma once
#include "engine/rules/Rule.h"

namespace Tallow::QuillEngine {

/// Tells the presentation what the new board looks like, and the game its moves and goals.
class InitializeViewSystem final : public IInitializeSystem {
public:
    explicit InitializeViewSystem(Services& services) : _services(services) {}
    void Initialize() override;

private:
    Services& _services;
};

} // namespace Tallow::QuillEngine
