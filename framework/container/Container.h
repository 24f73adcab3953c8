#pragma once
#include "framework/container/DroppedServices.h"
#include "platform/core/FromAsset.h"
#include "platform/scene/SceneObject.h"
#include <functional>
#include <typeindex>

namespace Tallow {

struct ContainerException : Exception {
    using Exception::Exception;
};

/// What a registration is found by. No name and an empty name are two names.
struct ContainerKey {
    std::type_index Type;
    const char* Name; // a literal
    friend bool operator==(const ContainerKey& a, const ContainerKey& b) {
        return a.Type == b.Type && (a.Name && b.Name ? std::string_view(a.Name) == b.Name : a.Name == b.Name);
    }
};

} // namespace Tallow

template <>
struct std::hash<Tallow::ContainerKey> {
    size_t operator()(const Tallow::ContainerKey& key) const {
        return key.Type.hash_code() * 397 ^ (key.Name ? std::hash<std::string_view>()(key.Name) : 0);
    }
};

namespace Tallow {

/// Makes the services of the game, finds its scene objects, and gives both to whoever has a `Dependency` on
/// them.
///
/// `Register...<I, T>` stands for a T behind the key I, `Register...<T>` for both at once. A second
/// registration of a key replaces the first. What is registered while a scope is being opened goes when that
/// scope is cleared; who holds such an object may use it for as long as they hold it.
class Container : public Trackable {
public:
    /// How an object is made, and what it takes to hand it out.
    struct Registration {
        std::function<AnyReference(Container&)> Make;
        enum { Always, Once, Never } Inject = Never;
        bool IsKept = true;
        AnyReference Made{};
        int Scope = 0;
    };

    /// A new object for each one who asks.
    template <class I, class T = I>
    Registration& RegisterType(const char* name = nullptr) {
        return RegisterType<I>([] { return std::make_shared<T>(); }, name);
    }
    template <class I, std::invocable Factory>
    Registration& RegisterType(Factory factory, const char* name = nullptr) {
        return Register(Key<I>(name), {Maker<I>(std::move(factory)), Registration::Always, false});
    }
    /// One object, made when it is first asked for.
    template <class I, class T = I>
    Registration& RegisterSingleton(const char* name = nullptr) {
        return RegisterSingleton<I>([] { return std::make_shared<T>(); }, name);
    }
    template <class I, std::invocable Factory>
    Registration& RegisterSingleton(Factory factory, const char* name = nullptr) {
        return Register(Key<I>(name), {Maker<I>(std::move(factory)), Registration::Once});
    }
    /// An object that is there already, and needs nothing.
    template <class I>
    Registration& RegisterInstance(std::type_identity_t<Reference<I>> object, const char* name = nullptr) {
        return Register(Key<I>(name), {{}, Registration::Never, true, object.Any()});
    }
    /// An object that is there already; its dependencies are filled in when it is first asked for.
    template <class I>
    Registration& RegisterSingletonDependentInstance(std::type_identity_t<Reference<I>> object,
                                                     const char* name = nullptr) {
        return Register(Key<I>(name), {{}, Registration::Once, true, object.Any()});
    }
    /// An object of the scene, or its first component of that kind, found now.
    template <class I, class T = I>
    Registration& RegisterSceneObject(std::string_view scenePath, const char* name = nullptr) {
        SceneObject& object = FindSceneObject(scenePath);
        Reference<I> found(object.Get<T>());
        if (!found) FailWithoutComponent(typeid(T), scenePath);
        return Register(Key<I>(name), {{}, Registration::Never, true, found.Any()});
    }
    /// The same, made now from a template when the scene hasn't got it.
    template <class I, class T = I>
    Registration& RegisterTemplateObject(std::string scenePath, std::string templatePath, int siblingIndex,
                                         const char* name = nullptr) {
        Reference<I> found(FindOrMake(scenePath, templatePath, siblingIndex).template Get<T>());
        return Register(Key<I>(name), {{}, Registration::Never, true, found.Any()});
    }
    /// The same, looked for when it is first asked for, and again once it was destroyed.
    template <class I, class T = I>
    Registration& RegisterLazyTemplateObject(std::string scenePath, std::string templatePath,
                                             int siblingIndex, const char* name = nullptr) {
        return Register(Key<I>(name), {[=](Container&) {
                            return Reference<I>(
                                       FindOrMake(scenePath, templatePath, siblingIndex).template Get<T>())
                                .Any();
                        }});
    }
    /// A record read from `assets/PATH.json` when it is first asked for; none while there is no such file.
    template <class T>
    Registration& RegisterSettingsAsset(std::string path, const char* name = nullptr) {
        return Register(Key<T>(name), {[path = std::move(path)](Container&) -> AnyReference {
                            std::string file = path + ".json";
                            if (!Files::FindAsset(file)) return {};
                            return Reference<T>(std::make_shared<T>(FromAsset<T>(file))).Any();
                        }});
    }
    /// Whatever the provider's `GetObject(container)` gives, each time, as it is.
    template <class I, class Provider>
    Registration& RegisterProvider(Provider provider, const char* name = nullptr) {
        auto make = [provider](Container& container) {
            return Reference<I>(provider.GetObject(container)).Any();
        };
        return Register(Key<I>(name), {make, Registration::Never, false});
    }

    /// The object of a key; an unknown key is a `ContainerException`.
    template <class T>
    Reference<T> Resolve(const char* name = nullptr) {
        return Reference<T>(Resolve(Key<T>(name)));
    }
    /// The same, and nothing for an unknown key.
    template <class T>
    std::optional<Reference<T>> TryResolve(const char* name = nullptr) {
        if (!_registrations.contains(Key<T>(name))) return std::nullopt;
        return Resolve<T>(name);
    }
    /// Asks for everything that is registered, and lists what can't be had.
    std::vector<std::string> FindFaults();
    /// Fills in the dependencies of an object, then calls its `OnInjected`.
    void BuildUp(IDependent& object);

    /// Whether all bits of the scope are open.
    bool IsScopeOpen(int scope) const { return (_scopes & scope) == scope; }
    bool IsOpeningScope() const { return _currentScope != 0; }
    /// Runs the function that makes the registrations of the scope. When it fails, none of them stays.
    void OpenScope(int scope, const std::function<void()>& registerAll);
    /// Drops the registrations of the scope. Its objects end when nobody holds them any more.
    void ClearScope(int scope);
    /// Ends dropped objects that only hold each other.
    void ReleaseUnused() { _dropped.ReleaseUnused(); }

private:
    template <class I>
    static ContainerKey Key(const char* name) {
        return {typeid(I), name};
    }
    template <class I, class Factory>
    static std::function<AnyReference(Container&)> Maker(Factory factory) {
        return [factory = std::move(factory)](Container&) { return Reference<I>(factory()).Any(); };
    }

    Registration& Register(ContainerKey key, Registration registration);
    AnyReference Resolve(const ContainerKey& key);
    void DropScope(int scope);
    static SceneObject& FindSceneObject(std::string_view path);
    static SceneObject& FindOrMake(const std::string& scenePath, const std::string& templatePath,
                                   int siblingIndex);
    [[noreturn]] static void FailWithoutComponent(const std::type_info& type, std::string_view path);

    OrderedMap<ContainerKey, std::shared_ptr<Registration>> _registrations;
    DroppedServices _dropped;
    int _scopes = 0;
    int _currentScope = 0;
};

} // namespace Tallow
