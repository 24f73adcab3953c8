/*
 * Loads, unloads, switches and searches scenes on top of Stage, which holds the loaded scenes, the
 * active one and the surviving one. Load and Unload merely queue a step; the returned operation
 * shares its state with that step, which reports progress, end or failure there. Listeners are
 * told after the stage has its new state, while scenes that are leaving still exist. Leave and
 * Clear put in an empty scene when none is left, because Active relies on there being one.
 */
#include "platform/scene/Scenes.h"

#include "platform/scene/Stage.h"
#include "platform/scene/Template.h"

namespace Tallow {
namespace {

bool isFocusLost = false;

Stage& TheStage() { return Stage::Get(); }

/// Tells everyone of a change; whose handler fails doesn't stop it.
template <class... Args>
void Tell(const Event<Args...>& event, std::type_identity_t<Args>... args) {
    Guarded("A change of scenes", [&] { event.Raise(args...); });
}

/// Ends all objects, also what they leave behind in another of the scenes when they end.
void Empty(const std::vector<Scene*>& scenes) {
    // Searched afresh each round: ending an object can add or remove roots, even in a scene that
    // was empty before.
    auto next = [&] {
        return std::ranges::find_if(scenes, [](Scene* scene) { return !scene->Roots().empty(); });
    };
    for (auto scene = next(); scene != scenes.end(); scene = next()) (*scene)->Roots().front()->DestroyNow();
}

/// Takes a scene out of the loaded ones.
std::unique_ptr<Scene> TakeOut(Scene& scene) {
    auto& loaded = TheStage().Loaded;
    auto place =
        std::find_if(loaded.begin(), loaded.end(), [&](const auto& known) { return known.get() == &scene; });
    // The scene must be among the loaded ones. The caller gets ownership and so decides when it
    // dies.
    auto taken = std::move(*place);
    loaded.erase(place);
    return taken;
}

} // namespace

Event<Scene&, Scene&> Scenes::ActiveChanged;
Event<Scene&, LoadMode> Scenes::Loaded;
Event<Scene&> Scenes::Unloaded;

Scene& Scenes::Active() { return *TheStage().Active; }

void Scenes::SetActive(Scene& scene) {
    Scene& old = Active();
    if (&old == &scene) return;
    TheStage().Active = &scene;
    Tell(ActiveChanged, old, scene);
}

std::vector<Scene*> Scenes::All() {
    std::vector<Scene*> all;
    for (const auto& scene : TheStage().Loaded) all.push_back(scene.get());
    return all;
}

Scene* Scenes::Find(std::string_view name) {
    for (const auto& scene : TheStage().Loaded)
        if (scene->Name() == name) return scene.get();
    return nullptr;
}

/// Goes on with an operation each frame until it says that it is done, or fails.
void Scenes::Start(const SceneOperation& operation, std::function<bool()> step) {
    TheStage().Operations.push_back([done = operation._state->Done, step = std::move(step)] {
        try {
            // An unfinished step gives false and leaves the completion alone; a finished one sets
            // it and gives true.
            return step() && (done.Set(), true);
        } catch (...) {
            // The error goes to the completion, and true ends the operation, so a failed step
            // isn't repeated.
            done.Fail(std::current_exception());
            return true;
        }
    });
}

Template Scenes::Read(std::string_view name) {
    return Template::Read("scenes/" + std::string(name) + ".json", "");
}

void Scenes::Check(std::string_view name) { Read(name).Build(0); }

SceneOperation Scenes::Load(std::string_view name, LoadMode mode) {
    SceneOperation operation;
    // The name is copied because the caller's view may be gone by the time the step runs.
    Start(operation, [state = operation._state, name = std::string(name), mode,
                      text = std::optional<Template>()]() mutable {
        // The first run reads the text and stops at 0.9. Later runs wait while the operation is
        // held, then enter the scene, so a load takes at least two runs.
        if (!text) {
            text = Read(name);
            state->Progress = 0.9f;
            return false;
        }
        if (state->IsHeld) return false;
        Enter(name, *text, mode);
        state->Progress = 1;
        return true;
    });
    return operation;
}

void Scenes::Enter(const std::string& name, const Template& text, LoadMode mode) {
    Stage& stage = TheStage();
    auto content = text.Build(0); // a scene with a fault ends here and leaves all as it was
    std::vector<std::unique_ptr<Scene>> old;
    Scene* before = stage.Active;
    Scene& scene = *new Scene(name);
    if (mode == LoadMode::Single) {
        // Emptied while the old scenes are still loaded and active, so components that end can
        // still reach them.
        Empty(All());
        old = std::exchange(stage.Loaded, {});
        stage.Active = &scene;
        stage.Sweep();
    }
    stage.Loaded.emplace_back(&scene);

    // A copy, because Detach changes the list of children during the loop.
    std::vector<SceneObject*> roots(content->Children().begin(), content->Children().end());
    for (SceneObject* root : roots) {
        stage.Detach(*root);
        stage.Attach(*root, nullptr, &scene);
    }
    // Refreshed together, once all roots are in the scene.
    stage.Refresh(roots);

    if (mode == LoadMode::Single) Tell(ActiveChanged, *before, scene);
    Tell(Loaded, scene, mode);
    // The old scenes are freed on return, so handlers still get a living object.
    for (const auto& ended : old) Tell(Unloaded, *ended);
}

SceneOperation Scenes::Unload(Scene& scene) {
    SceneOperation operation;
    // Held by handle: if the scene is gone before the step runs, the operation simply completes.
    Start(operation, [state = operation._state, leaving = Handle<Scene>(&scene)] {
        if (leaving) Leave(*leaving);
        state->Progress = 1;
        return true;
    });
    return operation;
}

void Scenes::Leave(Scene& scene) {
    Stage& stage = TheStage();
    Empty({&scene});
    auto old = TakeOut(scene);
    if (stage.Loaded.empty()) stage.Loaded.emplace_back(new Scene(""));
    if (stage.Active == &scene) {
        // The longest loaded scene takes over, or the empty one just added. The leaving scene
        // lives on in `old` until both events are told.
        stage.Active = stage.Loaded.front().get();
        Tell(ActiveChanged, scene, *stage.Active);
    }
    stage.Sweep();
    Tell(Unloaded, scene);
}

const Scene& Scenes::Surviving() { return *TheStage().Surviving; }

void Scenes::Clear() {
    isFocusLost = false;
    Stage& stage = TheStage();
    // Dropped first, so that no queued load enters a scene after the clearing.
    stage.Operations.clear();
    std::vector<Scene*> all = All();
    all.push_back(stage.Surviving.get());
    Empty(all);
    stage.Sweep();
    stage.Loaded.clear();
    stage.Active = stage.Loaded.emplace_back(new Scene("")).get();
}

// Visits parents before children, loaded scenes first and the surviving one last, until the
// function returns true. An inactive object hides all below it, so its own flag is enough to test.
// The lists are walked in place: the function must not change the hierarchy.
void Scenes::ForEachActive(const std::function<bool(SceneObject&)>& function) {
    auto search = [&](auto& self, std::span<SceneObject* const> objects) -> bool {
        for (SceneObject* object : objects)
            if (object->IsActive() && (function(*object) || self(self, object->Children()))) return true;
        return false;
    };
    for (const auto& scene : TheStage().Loaded)
        if (search(search, scene->Roots())) return;
    search(search, TheStage().Surviving->Roots());
}

SceneObject* Scenes::FindNamed(std::string_view name) {
    return FindObject([&](const SceneObject& object) { return object.Name() == name; });
}

SceneObject* Scenes::FindTagged(std::string_view tag) {
    return FindObject([&](const SceneObject& object) { return object.Tag() == tag; });
}

SceneObject* Scenes::FindObject(const std::function<bool(const SceneObject&)>& condition) {
    SceneObject* found = nullptr;
    ForEachActive([&](SceneObject& object) {
        if (condition(object)) found = &object;
        return found != nullptr;
    });
    return found;
}

void Scenes::SetFocus(bool hasFocus) {
    // Stores the new state and tests the old one. A second loss in a row is dropped, while a gain
    // is passed on even if no loss came before.
    if (std::exchange(isFocusLost, !hasFocus) && !hasFocus) return; // it is lost only once
    // Handles, since one handler may destroy a component that is still to be told.
    std::vector<Handle<Component>> told;
    for (Component* component : FindComponents<Component>())
        if (component->IsRunning()) told.emplace_back(component);
    if (hasFocus) std::ranges::reverse(told); // the session begins before a scene tells of it
    for (const auto& component : told)
        if (component) Guarded("OnFocus", [&] { component->OnFocus(hasFocus); });
}

} // namespace Tallow
