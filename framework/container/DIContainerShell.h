#pragma once
#include "framework/container/Container.h"
#include "framework/controllers/BaseController.h"
#include "framework/scenes/SceneType.h"

namespace Tallow {

/// Makes the registrations of one scene's scope.
class IDependenciesBuilder {
public:
    virtual ~IDependenciesBuilder() = default;
    /// Renews what the scopes of other scenes took away.
    virtual void Update(Container&) {}
    virtual void Build(Container& container) = 0;
};

/// The game's one container. The scope of a scene opens at the first use after the scene's objects are there,
/// before any of them wakes. Whoever the container doesn't make gets its dependencies with
/// `DIContainerShell::BuildUp(*this)`.
class DIContainerShell {
public:
    static Tallow::Container& Container();
    static void BuildUp(IDependent& object) { Container().BuildUp(object); }

    /// Who fills the scope of a scene; the app says so at its start.
    static void SetBuilder(SceneType scene, std::unique_ptr<IDependenciesBuilder> builder);
    static void UpdateContainer(SceneType scene);
    /// Forgets all services and scopes, at the end of the game or of a test. The builders stay.
    static void Clear();

    // Controllers of the current scene: its root, and the root's direct children.
    template <class T>
    static T* GetMainController() {
        return dynamic_cast<T*>(RootController());
    }
    /// The child of exactly that class; none without a root, an error without the child.
    template <class T>
    static T* GetController() {
        BaseController* root = RootController();
        return root ? &root->GetController<T>() : nullptr;
    }
    /// The first child that is a T, or none.
    template <class T>
    static T* GetControllerByBaseType() {
        BaseController* root = RootController();
        return root ? root->GetControllerByBaseType<T>() : nullptr;
    }
    template <class T>
    static std::vector<T*> GetControllersByBaseType() {
        BaseController* root = RootController();
        return root ? root->GetControllersByBaseType<T>() : std::vector<T*>();
    }

private:
    static BaseController* RootController();
};

} // namespace Tallow
