#pragma once
#include "framework/container/DIContainerShell.h"

/// The wiring of the game: which class stands behind which interface, and which objects are found where. Each
/// scene has a builder, whose registrations live as long as the scene; those of the welcome scene as long as
/// the game.
namespace Tallow {

class InitDependenciesBuilder : public IDependenciesBuilder {
public:
    void Update(Container& container) override;
    void Build(Container& container) override;
};
/// A run that began in the developer's scene has the game's services already.
class WelcomeDependenciesBuilder : public InitDependenciesBuilder {
public:
    void Build(Container& container) override;
};
class MapDependenciesBuilder : public IDependenciesBuilder {
public:
    void Build(Container& container) override;
};
class Match3DependenciesBuilder : public IDependenciesBuilder {
public:
    void Build(Container& container) override;
};
class CookingEventDependenciesBuilder : public IDependenciesBuilder {
public:
    void Build(Container& container) override;
};
/// What town, kitchen and board share.
class CommonDependenciesBuilder : public IDependenciesBuilder {
public:
    void Build(Container& container) override;
};

/// Gives each scene its builder. Once, at the start of the game.
void SetDependenciesBuilders();

/// Where the player stands: in the levels, on the maps and in the timed events.
void BuildProgress(Container& container);
/// Consent, the deletion of the account, and the shaders' warm-up.
void BuildStartUp(Container& container);
/// The game server and the sign-ins; after the analytics.
void BuildServer(Container& container);

} // namespace Tallow
