#pragma once
#include <algorithm>
#include <bit>

namespace Tallow::QuillEngine {

template <class E>
Context<E>::~Context() {
    // Components may name entities of other blocks: they go before any block does.
    for (auto& block : _blocks)
        for (int i = 0; i < BlockSize; ++i)
            if (block[i]._enabled) block[i].Clear();
}

template <class E>
E& Context<E>::CreateEntity() {
    if (_free.empty()) {
        auto& block = _blocks.emplace_back(std::make_unique<E[]>(BlockSize));
        for (int i = BlockSize; i-- > 0;) _free.push_back(&block[i]);
    }
    E& entity = *_free.back();
    _free.pop_back();
    entity._context = this;
    entity._creationIndex = _created++;
    entity._enabled = true;
    ++_count;
    return entity;
}

template <class E>
Group<E>& Context<E>::GetGroup(Matcher<E> matcher) {
    for (auto& group : _groups)
        if (group->_matcher == matcher) return *group;
    if (!matcher.all && !matcher.any)
        throw ArgumentError("A matcher must name a component that entities hold");

    auto& group = *_groups.emplace_back(std::make_unique<Group<E>>(matcher));
    for (Bits bits = matcher.all | matcher.any | matcher.none; bits; bits &= bits - 1)
        _watchers[std::countr_zero(bits)].push_back(&group);
    for (auto& block : _blocks)
        for (int i = 0; i < BlockSize; ++i)
            if (matcher.Matches(block[i]._held)) group._entities.push_back(&block[i]);
    std::ranges::sort(group._entities, {}, &E::creationIndex);
    group._count = int(group._entities.size());
    return group;
}

template <class E>
void Context<E>::AddPositionIndex() {
    if (_places)
        throw InvalidOperationError(std::string(Lookup::Name) + " already has an entity index Position");
    if (_count) throw InvalidOperationError("The entity index Position must come before the first entity");
    _places = std::make_unique<Places<E>>();
}

template <class E>
void Context<E>::RefusePlaces() const {
    throw InvalidOperationError(std::string(Lookup::Name) + " has no entity index Position");
}

template <class E>
E& Context<E>::MustHolder(int component) const {
    if (!_holders[component]) [[unlikely]]
        throw InvalidOperationError("No " + std::string(Lookup::Name) + " entity holds " +
                                    Lookup::componentNames[component]);
    return *_holders[component];
}

template <class E>
E& Context<E>::CreateHolder(int component, const char* entityAccessor) {
    if (_holders[component]) {
        std::string name = Lookup::componentNames[component];
        throw InvalidOperationError(
            "Could not set " + name + "!\n" + Lookup::Name + " already has an entity with " + name +
            "Component!\nYou should check if the context already has a " + entityAccessor +
            "Entity before setting it or use context.Replace" + name + "().");
    }
    return CreateEntity();
}

template <class E>
void Context<E>::Gained(E& entity, int component) {
    Bits before = entity._held;
    if (Lookup::Unique & Bit(component)) {
        if (_holders[component])
            throw InvalidOperationError("More than one " + std::string(Lookup::Name) + " entity would hold " +
                                        Lookup::componentNames[component]);
        _holders[component] = &entity;
    }
    entity._held |= Bit(component);
    for (auto* group : _watchers[component]) group->Changed(entity, before);
}

template <class E>
void Context<E>::Lost(E& entity, int component) {
    Bits before = entity._held;
    if (Lookup::Unique & Bit(component)) _holders[component] = nullptr;
    entity._held &= ~Bit(component);
    for (auto* group : _watchers[component]) group->Changed(entity, before);
}

template <class E>
void Context<E>::Destroy(E& entity) {
    if (!entity._enabled)
        throw InvalidOperationError(std::string(Lookup::Name) + " entity " +
                                    std::to_string(entity._creationIndex) + " is destroyed already");
    entity.Clear();
    Bits before = std::exchange(entity._held, 0);
    for (Bits unique = before & Lookup::Unique; unique; unique &= unique - 1)
        _holders[std::countr_zero(unique)] = nullptr;
    for (auto& group : _groups) group->Changed(entity, before);
    entity._enabled = false;
    _destroyed.push_back(&entity);
    --_count;
}

template <class E>
void Context<E>::Recycle() {
    std::erase_if(_destroyed, [&](E* entity) {
        if (entity->_holders) return false;
        _free.push_back(entity);
        return true;
    });
}

template <class E>
void Context<E>::Reset() {
    for (auto& block : _blocks)
        for (int i = 0; i < BlockSize; ++i)
            if (block[i]._enabled) Destroy(block[i]);
    if (std::ranges::any_of(_destroyed, [](E* entity) { return entity->_holders > 0; }))
        throw InvalidOperationError("Entities of " + std::string(Lookup::Name) +
                                    " are still held after the reset");
    Recycle();
    _created = 0;
}

template <class E>
void Places<E>::Enter(E& entity, Index2D index) {
    MustBeInside(index);
    E** link = &_first[Place(index)];
    while (*link) link = &(*link)->_nextHere;
    *link = &entity;
    entity._nextHere = nullptr;
}

template <class E>
void Places<E>::Leave(E& entity, Index2D index) {
    E** link = &_first[Place(index)];
    while (*link != &entity) link = &(*link)->_nextHere;
    *link = entity._nextHere;
}

template <class E>
Collector<E>::Collector(Context<E>& context, std::initializer_list<Trigger<E>> triggers) : _context(context) {
    _bit = ~context._usedCollectors & (context._usedCollectors + 1);
    if (!_bit) throw InvalidOperationError("Too many collectors of " + std::string(E::Lookup::Name));
    context._usedCollectors |= _bit;
    for (auto& trigger : triggers) {
        auto& group = context.GetGroup(trigger.matcher);
        (trigger.removed ? group._ofRemoved : group._ofAdded).push_back(this);
        _groups.push_back(&group);
    }
}

template <class E>
Collector<E>::~Collector() {
    for (auto* group : _groups) {
        std::erase(group->_ofAdded, this);
        std::erase(group->_ofRemoved, this);
    }
    Clear();
    _context._usedCollectors &= ~_bit;
}

template <class E>
void Collector<E>::Clear() {
    for (E* entity : _entities) {
        entity->_collectors &= ~_bit;
        --entity->_holders;
    }
    _entities.clear();
    _count = 0;
}

} // namespace Tallow::QuillEngine
