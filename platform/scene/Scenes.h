#pragma once
#include "platform/core/Delegate.h"
#include "platform/core/Waits.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

class Template;

/// A loaded scene: the objects that live and end together.
class Scene : public Trackable {
public:
    const std::string& Name() const { return _name; }
    std::span<SceneObject* const> Roots() const { return _roots; }

private:
    friend class SceneObject;
    friend class Scenes;
    friend class Stage;
    explicit Scene(std::string name) : _name(std::move(name)) {}

    std::string _name;
    std::vector<SceneObject*> _roots;
};

/// Whether a loaded scene takes the place of all others or joins them.
enum class LoadMode { Single, Additive };
BOOST_DESCRIBE_ENUM(LoadMode, Single, Additive)

/// A scene on its way in or out. Copies share it; it goes on when nobody holds it.
class SceneOperation {
public:
    /// 0 to 1; stands at 0.9 until the scene may be activated.
    float Progress() const { return _state->Progress; }
    bool IsDone() const { return _state->Done.IsSet(); }
    void HoldActivation() { _state->IsHeld = true; }
    void AllowActivation() { _state->IsHeld = false; }
    /// Waits for the end: the objects exist, or are gone, and everyone has been told.
    auto operator co_await() const { return _state->Done.operator co_await(); }

private:
    friend class Scenes;
    struct State {
        float Progress = 0;
        bool IsHeld = false;
        Completion<> Done;
    };
    std::shared_ptr<State> _state = std::make_shared<State>();
};

/// The scenes of the game, written as text in `assets/scenes/NAME.json`. There is always an active scene: new
/// objects land there.
///
/// A single load destroys all other scenes, then creates the new objects, then tells: ActiveChanged, Loaded,
/// Unloaded of each old scene. The unload of the active scene destroys its objects, makes another one active,
/// then tells: ActiveChanged, Unloaded. Either takes at least a frame.
class Scenes {
public:
    static Scene& Active();
    static void SetActive(Scene& scene);
    static std::vector<Scene*> All();
    /// Holds the objects that survive the change of scenes; it is none of `All`.
    static const Scene& Surviving();
    /// The loaded scene of that name, or none.
    static Scene* Find(std::string_view name);

    static SceneOperation Load(std::string_view name, LoadMode mode = LoadMode::Single);
    static SceneOperation Unload(Scene& scene);
    /// Makes the objects of a scene and drops them before they live; throws what is wrong with its text.
    static void Check(std::string_view name);
    /// Ends every object of every scene at once, those that survive scenes too. The game's last step, and a
    /// test's first.
    static void Clear();

    /// From the old one to the new one; the old one may have no objects left.
    static Event<Scene&, Scene&> ActiveChanged;
    static Event<Scene&, LoadMode> Loaded;
    static Event<Scene&> Unloaded;

    // Look-ups among the active objects of all loaded scenes, those that survive scenes included
    /// The first component of a class or interface.
    template <class T>
    static T* FindComponent() {
        T* found = nullptr;
        ForEachActive([&](SceneObject& object) { return (found = object.Get<T>()) != nullptr; });
        return found;
    }
    template <class T>
    static std::vector<T*> FindComponents() {
        std::vector<T*> all;
        ForEachActive([&](SceneObject& object) {
            for (Component* component : object.Components())
                if (auto* found = dynamic_cast<T*>(component)) all.push_back(found);
            return false;
        });
        return all;
    }
    static SceneObject* FindObject(const std::function<bool(const SceneObject&)>& condition);
    static SceneObject* FindNamed(std::string_view name);
    static SceneObject* FindTagged(std::string_view tag);

    /// The game gained or lost the player's focus: tells every component.
    static void SetFocus(bool hasFocus);

private:
    static Template Read(std::string_view name);
    static void Start(const SceneOperation& operation, std::function<bool()> step);
    static void Enter(const std::string& name, const Template& text, LoadMode mode);
    static void Leave(Scene& scene);
    /// Until the function returns true.
    static void ForEachActive(const std::function<bool(SceneObject&)>& function);
};

} // namespace Tallow
