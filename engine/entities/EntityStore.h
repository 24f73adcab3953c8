#pragma once
#include "engine/model/Index2D.h"
#include "platform/core/Exception.h"

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

/// The machinery beneath the engine's contexts. A context owns entities; an entity is a set of components,
/// and a bit for each tells whether it holds it. Groups, collectors and places follow every change, all in
/// the order in which entities came to them: replays rest on it.
namespace Tallow::QuillEngine {

/// One bit for each component of a context.
using Bits = std::uint64_t;
constexpr Bits Bit(int component) { return Bits(1) << component; }

template <class E>
class Context;
template <class E>
class Collector;

/// What entities must hold all of, at least one of, and none of.
template <class E>
struct Matcher {
    Bits all = 0, any = 0, none = 0;

    constexpr bool Matches(Bits held) const {
        return (held & all) == all && (any == 0 || (held & any)) && !(held & none);
    }
    /// The same, but without entities that hold one of these components.
    constexpr Matcher NoneOf(std::same_as<Matcher> auto... others) const {
        return {all, any, none | (others.all | ...)};
    }
    constexpr bool operator==(const Matcher&) const = default;
};

/// The base of each context's entity class, whose typed accessors come from the table of its components.
template <class E>
class Entity {
public:
    Entity() = default;
    Entity(const Entity&) = delete;
    Entity& operator=(const Entity&) = delete;

    /// Its number in the context; another entity at the same place in memory has another one.
    int creationIndex() const { return _creationIndex; }
    /// Whether the entity is still in its context.
    bool isEnabled() const { return _enabled; }
    Bits Components() const { return _held; }
    /// Sets all flags that the matcher names; those already set stay.
    void SetFlags(Matcher<E> flags) {
        if ((flags.all & ~E::Lookup::Flags) || !_enabled)
            throw ArgumentError("Only flags of a living entity can be set so");
        _context->GainedFlags(Self(), flags.all);
    }
    /// Takes all components and leaves the context. Its memory isn't used again before the update ends, nor
    /// while a collector or component names it: until then it is an entity that holds nothing.
    void Destroy() { _context->Destroy(Self()); }

protected:
    bool Holds(int component) const { return _held & Bit(component); }
    void MustHold(int component) const {
        if (!Holds(component)) [[unlikely]]
            Refuse(component, " holds no ");
    }
    void MustLack(int component) const {
        if (Holds(component) || !_enabled) [[unlikely]]
            Refuse(component, _enabled ? " already holds " : " is destroyed and can't take ");
    }
    void Gained(int component) { _context->Gained(Self(), component); }
    void Replaced(int component) { _context->Replaced(Self(), component); }
    void Lost(int component) { _context->Lost(Self(), component); }
    void Mark(int component, bool value) {
        if (Holds(component) == value) return;
        if (!value) return Lost(component);
        MustLack(component);
        Gained(component);
    }
    Context<E>& Owner() { return *_context; }

private:
    friend Context<E>;
    friend Collector<E>;
    template <class>
    friend class Group;
    template <class>
    friend class Places;
    template <class>
    friend class EntityLink;

    E& Self() { return static_cast<E&>(*this); }
    [[noreturn]] void Refuse(int component, const char* why) const {
        throw InvalidOperationError(std::string(E::Lookup::Name) + " entity " +
                                    std::to_string(_creationIndex) + why +
                                    E::Lookup::componentNames[component]);
    }

    Bits _held = 0;
    Bits _collectors = 0; // those that have collected it and not yet handed it on
    int _creationIndex = 0;
    int _holders = 0; // collectors and components that name it
    bool _enabled = false;
    E* _nextHere = nullptr; // at the same board place
    Context<E>* _context = nullptr;
};

/// How one entity's component names another: the other's place isn't reused while it is named.
template <class E>
class EntityLink {
public:
    EntityLink(E* entity = nullptr) : _entity(entity) {
        if (_entity) ++_entity->_holders;
    }
    EntityLink(const EntityLink& other) : EntityLink(other._entity) {}
    EntityLink(EntityLink&& other) noexcept : _entity(std::exchange(other._entity, nullptr)) {}
    EntityLink& operator=(EntityLink other) noexcept {
        std::swap(_entity, other._entity);
        return *this;
    }
    ~EntityLink() {
        if (_entity) --_entity->_holders;
    }
    operator E*() const { return _entity; }
    E* operator->() const { return _entity; }

private:
    E* _entity;
};

/// A copy of a list of entities, to be walked while they change.
template <class E>
class Snapshot {
public:
    explicit Snapshot(const std::vector<E*>& entities) {
        if (!_spare.empty()) {
            _entities = std::move(_spare.back());
            _spare.pop_back();
        }
        _entities.assign(entities.begin(), entities.end());
    }
    Snapshot(Snapshot&&) = default;
    ~Snapshot() {
        if (_entities.capacity()) _spare.push_back(std::move(_entities));
    }
    size_t size() const { return _entities.size(); }
    E* operator[](size_t i) const { return _entities[i]; }
    auto begin() { return _entities.begin(); }
    auto end() { return _entities.end(); }

private:
    std::vector<E*> _entities;
    static inline thread_local std::vector<std::vector<E*>> _spare;
};

/// The entities of a context that match, kept up to date, in the order in which they came to match.
template <class E>
class Group {
public:
    explicit Group(Matcher<E> matcher) : _matcher(matcher) {}

    int Count() const { return _count; }
    bool IsEmpty() const { return _count == 0; }
    /// The live list. A walk over it must not change who is in the group: for that, walk `GetEntities`.
    const std::vector<E*>& Entities() const {
        if (_stale) Tidy(nullptr);
        return _entities;
    }
    auto begin() const { return Entities().begin(); }
    auto end() const { return Entities().end(); }
    Snapshot<E> GetEntities() const { return Snapshot<E>(Entities()); }

private:
    friend Context<E>;
    friend Collector<E>;

    // Members that left are dropped from the list at the next look at it.
    void Tidy(const E* but) const {
        std::erase_if(_entities,
                      [&](E* entity) { return entity == but || !_matcher.Matches(entity->_held); });
        _stale = false;
    }
    void Changed(E& entity, Bits before) {
        bool was = _matcher.Matches(before), is = _matcher.Matches(entity._held);
        if (was == is) return;
        if (is) {
            if (_stale) Tidy(&entity);
            _entities.push_back(&entity);
            ++_count;
            for (auto* collector : _ofAdded) collector->Collect(entity);
        } else {
            _stale = true;
            --_count;
            for (auto* collector : _ofRemoved) collector->Collect(entity);
        }
    }

    Matcher<E> _matcher;
    int _count = 0;
    mutable bool _stale = false;
    mutable std::vector<E*> _entities;
    std::vector<Collector<E>*> _ofAdded, _ofRemoved;
};

/// What a collector waits for: entities that come to match, or cease to.
template <class E>
struct Trigger {
    Matcher<E> matcher;
    bool removed = false;

    Trigger(Matcher<E> matcher, bool removed = false) : matcher(matcher), removed(removed) {}
};
template <class E>
Trigger<E> Added(Matcher<E> matcher) {
    return {matcher};
}
template <class E>
Trigger<E> Removed(Matcher<E> matcher) {
    return {matcher, true};
}

/// Gathers the entities on which one of its triggers fired, each once, in that order, until it is cleared.
/// Replacing a component counts as adding it.
template <class E>
class Collector {
public:
    Collector(Context<E>& context, std::initializer_list<Trigger<E>> triggers);
    Collector(const Collector&) = delete;
    Collector& operator=(const Collector&) = delete;
    ~Collector();

    const std::vector<E*>& Entities() const { return _entities; }
    /// How many were gathered: a reference for whoever asks often.
    const int& Count() const { return _count; }
    void Clear();

private:
    friend Group<E>;
    friend Context<E>;
    void Collect(E& entity) {
        if (entity._collectors & _bit) return;
        entity._collectors |= _bit;
        ++entity._holders;
        _entities.push_back(&entity);
        ++_count;
    }

    Context<E>& _context;
    std::vector<Group<E>*> _groups;
    std::vector<E*> _entities;
    int _count = 0;
    Bits _bit = 0;
};

/// The entities that stand at one board place. Stepping on is safe when the entity just seen has left.
template <class E>
class EntitiesHere {
public:
    explicit EntitiesHere(E* first) : _first(first) {}

    class Iterator {
    public:
        explicit Iterator(E* entity);
        E* operator*() const { return _entity; }
        Iterator& operator++() { return *this = Iterator(_next); }
        bool operator==(const Iterator& other) const { return _entity == other._entity; }

    private:
        E *_entity, *_next;
    };
    Iterator begin() const { return Iterator(_first); }
    Iterator end() const { return Iterator(nullptr); }
    bool IsEmpty() const { return !_first; }
    E* First() const { return _first; }

private:
    E* _first;
};

/// Which entities stand where: the index "Position" of a context whose entities have a `position`.
template <class E>
class Places {
public:
    EntitiesHere<E> At(Index2D index) const {
        return EntitiesHere<E>(Inside(index) ? _first[Place(index)] : nullptr);
    }
    void Enter(E& entity, Index2D index);
    void Leave(E& entity, Index2D index);
    void Move(E& entity, Index2D from, Index2D to) {
        MustBeInside(to);
        Leave(entity, from);
        Enter(entity, to);
    }
    static E* Next(const E& entity) { return entity._nextHere; }

private:
    // A board of up to 32 x 32 with a row above it, where new chips appear, and a margin on the other sides.
    static constexpr int Side = 34;
    static bool Inside(Index2D index) { return unsigned(index.x + 1) < Side && unsigned(index.y + 1) < Side; }
    static void MustBeInside(Index2D index) {
        if (!Inside(index)) [[unlikely]]
            throw ArgumentError("No board has the place " + index.ToString());
    }
    static int Place(Index2D index) { return (index.x + 1) * Side + index.y + 1; }
    std::array<E*, Side * Side> _first{};
};

template <class E>
EntitiesHere<E>::Iterator::Iterator(E* entity)
    : _entity(entity), _next(entity ? Places<E>::Next(*entity) : nullptr) {}

/// Owns the entities of one kind.
template <class E>
class Context {
public:
    using Lookup = typename E::Lookup;

    Context() = default;
    Context(const Context&) = delete;
    Context& operator=(const Context&) = delete;
    ~Context();

    E& CreateEntity();
    int Count() const { return _count; }
    /// The group of a matcher: always the same one, made when it is first asked for.
    Group<E>& GetGroup(Matcher<E> matcher);

    /// Finds entities by their board place from now on. An error when the context does so already.
    void AddPositionIndex();
    /// The entities at a place, in the order in which they came there.
    EntitiesHere<E> GetEntitiesWithPosition(Index2D index) const { return GetPlaces().At(index); }

    /// Frees the places of the destroyed entities that nobody names any more. Called between two updates, so
    /// that within one a destroyed entity stays recognisable.
    void Recycle();
    /// Destroys everything and counts creation indexes from 0 again. An error when a collector still names
    /// one.
    void Reset();

protected:
    /// The entity that holds a unique component, or none.
    E* Holder(int component) const { return _holders[component]; }
    E& MustHolder(int component) const;
    /// For the Set accessors: makes the entity that is to hold a unique component.
    E& CreateHolder(int component, const char* entityAccessor);

private:
    friend Entity<E>;
    friend Collector<E>;
    static constexpr int BlockSize = 64;

    void Gained(E& entity, int component);
    void GainedFlags(E& entity, Bits flags) {
        Bits before = std::exchange(entity._held, entity._held | flags);
        for (auto& group : _groups) group->Changed(entity, before);
    }
    void Replaced(E& entity, int component) {
        for (auto* group : _watchers[component])
            if (!group->_ofAdded.empty() && group->_matcher.Matches(entity._held))
                for (auto* collector : group->_ofAdded) collector->Collect(entity);
    }
    void Lost(E& entity, int component);
    void Destroy(E& entity);
    Places<E>& GetPlaces() const {
        if (!_places) [[unlikely]]
            RefusePlaces();
        return *_places;
    }
    [[noreturn]] void RefusePlaces() const;
    friend E;

    std::vector<std::unique_ptr<E[]>> _blocks;
    std::vector<E*> _free, _destroyed;
    std::vector<std::unique_ptr<Group<E>>> _groups;
    /// By component: the groups to which it matters, and the entity that holds it if it is unique.
    std::array<std::vector<Group<E>*>, Lookup::TotalComponents> _watchers;
    std::array<E*, Lookup::TotalComponents> _holders{};
    std::unique_ptr<Places<E>> _places;
    Bits _usedCollectors = 0;
    int _count = 0;
    int _created = 0;
};

} // namespace Tallow::QuillEngine

#include "engine/entities/EntityStore.inl"
