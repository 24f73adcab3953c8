#pragma once
#include "engine/Services.h"
#include "engine/entities/Systems.h"

namespace Tallow::QuillEngine {

/// Builds the board as the level describes it: cells, chips, their colours, and what is to be collected.
class InitializeBoardSystem final : public IInitializeSystem {
public:
    explicit InitializeBoardSystem(Services& services) : _services(services) {}
    void Initialize() override;

private:
    Services& _services;
};

} // namespace Tallow::QuillEngine
