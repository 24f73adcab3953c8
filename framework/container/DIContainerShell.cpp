/*
 * Makes the container at the first call of Container() and returns the same one until Clear. When
 * a loader exists and no builder is running, a call also checks the current and the preload scene,
 * so their scopes open on demand through the stored builders. The builders live apart from the
 * container, so a new one can be filled again after Clear.
 */
#include "framework/container/DIContainerShell.h"
#include "framework/scenes/SceneLoader.h"

namespace Tallow {
namespace {

std::unique_ptr<Container> _container;

std::map<SceneType, std::unique_ptr<IDependenciesBuilder>>& Builders() {
    static std::map<SceneType, std::unique_ptr<IDependenciesBuilder>> builders;
    return builders;
}

IDependenciesBuilder* BuilderOf(SceneType scene) {
    auto known = Builders().find(scene);
    return known == Builders().end() ? nullptr : known->second.get();
}

/// Opens the scope once the scene's objects are there.
void OpenScopeOf(SceneType scene, const SceneLoader& loader) {
    // A scene value of 0 would count as open here, because (scopes & 0) == 0.
    if (_container->IsScopeOpen(int(scene)) || !loader.IsBuilt(scene)) return;
    _container->OpenScope(int(scene), [scene] {
        if (auto* builder = BuilderOf(scene)) builder->Build(*_container);
    });
}

} // namespace

Container& DIContainerShell::Container() {
    if (!_container) {
        _container = std::make_unique<Tallow::Container>();
        // A raw pointer makes a non-owning reference, so the container doesn't keep itself alive.
        _container->RegisterInstance<Tallow::Container>(_container.get());
    }
    if (_container->IsOpeningScope()) return *_container; // asked for by an object that a builder makes
    if (auto* loader = SceneLoader::Instance()) {
        OpenScopeOf(loader->CurrentSceneType, *loader);
        OpenScopeOf(loader->PreloadSceneType, *loader);
    }
    return *_container;
}

void DIContainerShell::SetBuilder(SceneType scene, std::unique_ptr<IDependenciesBuilder> builder) {
    Builders()[scene] = std::move(builder);
}

void DIContainerShell::UpdateContainer(SceneType scene) {
    // Container() runs first and may open this scene's scope, so Build can come before Update.
    if (auto* builder = BuilderOf(scene)) builder->Update(Container());
}

void DIContainerShell::Clear() {
    if (!_container) return;
    for (SceneType scene : EnumValues<SceneType>()) _container->ClearScope(int(scene));
    // Looks only at dropped services, so the scopes must be cleared first.
    _container->ReleaseUnused();
    _container.reset();
}

BaseController* DIContainerShell::RootController() {
    auto* loader = SceneLoader::Instance();
    return loader && loader->SceneInitializer() ? loader->SceneInitializer()->Controller() : nullptr;
}

} // namespace Tallow
