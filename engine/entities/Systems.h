#pragma once
#include "engine/entities/EntityStore.h"

#include <typeindex>

namespace Tallow::QuillEngine {

/// A system is a rule of the board. It takes part in the phases whose interfaces it has.
class IInitializeSystem {
public:
    virtual void Initialize() = 0;

protected:
    ~IInitializeSystem() = default;
};
class IExecuteSystem {
public:
    virtual void Execute() = 0;

protected:
    ~IExecuteSystem() = default;
};
class ICleanupSystem {
public:
    virtual void Cleanup() = 0;

protected:
    ~ICleanupSystem() = default;
};
class ITearDownSystem {
public:
    virtual void TearDown() = 0;

protected:
    ~ITearDownSystem() = default;
};

/// A rule that answers to changes. It runs once for all entities on which a trigger fired since its last run
/// and that still pass its filter; without any it costs one comparison.
template <class E>
class ReactiveSystem : public IExecuteSystem {
public:
    ReactiveSystem(const ReactiveSystem&) = delete;
    const int& Waiting() const { return _collector.Count(); }

    void Execute() final {
        _batch.clear();
        for (E* entity : _collector.Entities())
            if (Filter(*entity)) _batch.push_back(entity);
        _collector.Clear(); // what the rule itself changes is for its next run
        if (!_batch.empty()) Execute(_batch);
    }

protected:
    ReactiveSystem(Context<E>& context, std::initializer_list<Trigger<E>> triggers)
        : _collector(context, triggers) {}
    ~ReactiveSystem() = default;

    /// Whether a collected entity still concerns the rule. A destroyed one holds no component.
    virtual bool Filter(const E& entity) const = 0;
    virtual void Execute(const std::vector<E*>& entities) = 0;

private:
    Collector<E> _collector;
    std::vector<E*> _batch;
};

/// An ordered list of systems; each phase runs them in the order in which they were added.
class FeatureSystems {
public:
    /// Makes a system of its arguments and appends it.
    template <class System, class... Arguments>
    FeatureSystems& Add(Arguments&&... arguments) {
        auto system = std::make_shared<System>(std::forward<Arguments>(arguments)...);
        if constexpr (std::derived_from<System, IInitializeSystem>)
            _initialize.push_back({system.get(), typeid(System)});
        if constexpr (requires { system->Waiting(); })
            _execute.push_back({system.get(), &system->Waiting()});
        else if constexpr (std::derived_from<System, IExecuteSystem>)
            _execute.push_back({system.get(), &Always});
        if constexpr (std::derived_from<System, ICleanupSystem>) _cleanup.push_back(system.get());
        if constexpr (std::derived_from<System, ITearDownSystem>) _tearDown.push_back(system.get());
        _systems.push_back(std::move(system));
        return *this;
    }
    /// Appends all systems of another list.
    FeatureSystems& Add(FeatureSystems group);

    void Initialize();
    void Execute();
    void Cleanup();
    void TearDown();
    /// Initialises the first system of exactly this type again.
    template <class System>
    void Initialize() {
        for (auto& [system, type] : _initialize)
            if (type == typeid(System)) return system->Initialize();
    }

private:
    static constexpr int Always = 1;
    struct Initialized {
        IInitializeSystem* system;
        std::type_index type;
    };
    struct Executed {
        IExecuteSystem* system;
        const int* waiting; // 0: nothing to do
    };
    std::vector<Initialized> _initialize;
    std::vector<Executed> _execute;
    std::vector<ICleanupSystem*> _cleanup;
    std::vector<ITearDownSystem*> _tearDown;
    std::vector<std::shared_ptr<void>> _systems;
};

} // namespace Tallow::QuillEngine
