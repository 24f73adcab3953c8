/*
 * Generates a context's component numbers, entity class, matchers and context class by running one
 * table of rows through a series of small macros. The first few read a row directly; the rest
 * paste its kind onto their own name, so that the kind picks the code. On an entity, a write first
 * changes the field or the board place and then reports Gained, Replaced or Lost to the context,
 * which keeps groups and collectors up to date. The context's own accessors look up the holder of
 * a unique component and work through that entity. Presence is a bit beside the value, so reads
 * check the bit first.
 */
#pragma once
#include "engine/entities/EntityStore.h"

#include <string_view>

/// Turns the table of a context's components into its classes. `QUILL_CONTEXT(Slot, SLOT_COMPONENTS)` makes
///   SlotComponentsLookup  the number of each component, which is its place in the table, and their names
///   SlotEntity            the typed accessors of each component
///   SlotMatcher           the matcher of each component, and AllOf and AnyOf over several
///   SlotContext           the context, with the accessors of its unique components
/// A table has one row for each component: X(KIND, Position, position, Index2D). The kinds:
///   FLAG    present or absent: `isFalling()`, `SetFalling(true)`
///   DATA    a value: `position()`, `hasPosition()`, `AddPosition(v)`, `ReplacePosition(v)` and
///           `RemovePosition()`; several fields are a record: `AddByTrigger({id, order})`
///   SHARED  like DATA, but what is read may be changed in place, which notifies nobody
///   PLACE   the DATA component by which the index "Position" finds entities
/// At most one entity holds a component whose kind begins with UNIQUE. The context then has its accessors
/// too: `moves()`, `hasMoves()`, `movesEntity()`, `SetMoves(v)`, `ReplaceMoves(v)`, `RemoveMoves()`, which
/// destroys the entity with all it holds; for a flag `isFilling()`, `fillingEntity()`, `SetFilling(true)`.

#define QUILL_CONTEXT(Owner, TABLE)                                                                          \
    struct Owner##ComponentsLookup {                                                                         \
        enum : int { TABLE(QUILL_NUMBER) TotalComponents };                                                  \
        static constexpr const char* Name = #Owner;                                                          \
        static constexpr const char* componentNames[] = {TABLE(QUILL_NAME)};                                 \
        static constexpr Bits Unique = 0 TABLE(QUILL_UNIQUE);                                                \
        static constexpr Bits Flags = 0 TABLE(QUILL_FLAG);                                                   \
    };                                                                                                       \
    class Owner##Entity final : public Entity<Owner##Entity> {                                               \
    public:                                                                                                  \
        using Lookup = Owner##ComponentsLookup;                                                              \
        TABLE(QUILL_ACCESSORS)                                                                               \
    private:                                                                                                 \
        friend Context<Owner##Entity>;                                                                       \
        template <class T>                                                                                   \
        static void Drop(T& value) {                                                                         \
            if constexpr (!std::is_trivially_destructible_v<T>) value = T{};                                 \
        }                                                                                                    \
        void Clear(){TABLE(QUILL_CLEAR)} TABLE(QUILL_FIELD)                                                  \
    };                                                                                                       \
    struct Owner##Matcher {                                                                                  \
        using Lookup = Owner##ComponentsLookup;                                                              \
        using Type = Matcher<Owner##Entity>;                                                                 \
        TABLE(QUILL_MATCHER)                                                                                 \
        static constexpr Type AllOf(std::same_as<Type> auto... matchers) { return {(matchers.all | ...)}; }  \
        static constexpr Type AnyOf(std::same_as<Type> auto... matchers) {                                   \
            return {0, (matchers.all | ...)};                                                                \
        }                                                                                                    \
    };                                                                                                       \
    class Owner##Context final : public Context<Owner##Entity> {                                             \
    public:                                                                                                  \
        using Holding = Owner##Entity;                                                                       \
        TABLE(QUILL_UNIQUE_ACCESSORS)                                                                        \
    };                                                                                                       \
    extern template class Context<Owner##Entity>;                                                            \
    extern template class Collector<Owner##Entity>;                                                          \
    static_assert(Owner##ComponentsLookup::TotalComponents <= 64)

// The comma after each row lets TotalComponents close the list and come out as the number of rows.
// In the game table Automatic is 0, AutomaticData 1 and TunnelProtect, the last of 27 rows, 26.
// Inserting a row renumbers those below it and shifts their bits in the masks. The limit of 64
// rows keeps the highest number at 63, the last bit that Bits has.
#define QUILL_NUMBER(kind, Name, ...) Name,
// Walks the rows in the same order as the numbers, so componentNames[2] in the game table is
// "BottomFallIndex", the text an entity puts into its error about component 2.
#define QUILL_NAME(kind, Name, ...) #Name,
// Each row adds one term to a chain that starts with 0. The kind is compared as text at compile
// time, by its beginning, so the three unique kinds need no list here. The first three rows of the
// game table give 1 | 2 | 0, which is 3.
#define QUILL_UNIQUE(kind, Name, ...) | (std::string_view(#kind).starts_with("UNIQUE") ? Bit(Name) : 0)
// Compares the whole kind, so a UNIQUE_FLAG stays out and SetFlags refuses it. That matters
// because GainedFlags changes bits and groups but not the record of holders, by which the context
// finds a unique component. In the game table only TunnelProtect, bit 26, gets in.
#define QUILL_FLAG(kind, Name, ...) | (std::string_view(#kind) == "FLAG" ? Bit(Name) : 0)
// A single component sets only the `all` mask: Filling, number 6, gives 64. AllOf and AnyOf join
// just these `all` masks, so NoneOf belongs on their result; on an argument its exclusion would be
// lost.
#define QUILL_MATCHER(kind, Name, ...) static constexpr Type Name{Bit(Lookup::Name)};

// Everything after the kind travels as variable arguments, because the preprocessor splits a type
// such as std::map<int, TriggeredCommandPtr> at its comma; __VA_ARGS__ puts it together again. A
// new kind needs a macro in each of the four families: accessors, field, clear and unique
// accessors.
#define QUILL_ACCESSORS(kind, ...) QUILL_ACCESSORS_##kind(__VA_ARGS__)
// The bit is the whole state of a flag. Mark returns early when the bit already has the wanted
// value, so setting it twice notifies once. Setting a flag on a destroyed entity throws.
#define QUILL_ACCESSORS_FLAG(Name)                                                                           \
    bool is##Name() const { return Holds(Lookup::Name); }                                                    \
    void Set##Name(bool value) { Mark(Lookup::Name, value); }
// Reading a component that isn't held throws instead of yielding a leftover or default value. The
// reference points into the entity, so a later Replace or Remove changes what it shows; copy a
// value that must outlast them.
#define QUILL_ACCESSORS_READ(Name, name, ...)                                                                \
    bool has##Name() const { return Holds(Lookup::Name); }                                                   \
    __VA_ARGS__ const& name() const {                                                                        \
        MustHold(Lookup::Name);                                                                              \
        return _##name;                                                                                      \
    }
// The new value is taken by copy, so even a reference to the entity's own component may be passed.
// It is stored before the context hears of it. Replace notifies even when the value is equal, and
// turns into Add when there is none. Remove resets types with a destructor, which frees their
// memory and lets go of entities they link to; a plain int keeps its old number, hidden by the
// missing bit.
#define QUILL_ACCESSORS_DATA(Name, name, ...)                                                                \
    QUILL_ACCESSORS_READ(Name, name, __VA_ARGS__)                                                            \
    void Add##Name(__VA_ARGS__ newValue) {                                                                   \
        MustLack(Lookup::Name);                                                                              \
        _##name = std::move(newValue);                                                                       \
        Gained(Lookup::Name);                                                                                \
    }                                                                                                        \
    void Replace##Name(__VA_ARGS__ newValue) {                                                               \
        if (!has##Name()) return Add##Name(std::move(newValue));                                             \
        _##name = std::move(newValue);                                                                       \
        Replaced(Lookup::Name);                                                                              \
    }                                                                                                        \
    void Remove##Name() {                                                                                    \
        MustHold(Lookup::Name);                                                                              \
        Drop(_##name);                                                                                       \
        Lost(Lookup::Name);                                                                                  \
    }
// Adds an overload for entities that aren't const, and that one is chosen there even for mere
// reading. After a change in place, collectors hear of it only through a Replace.
#define QUILL_ACCESSORS_SHARED(Name, name, ...)                                                              \
    QUILL_ACCESSORS_DATA(Name, name, __VA_ARGS__)                                                            \
    __VA_ARGS__& name() {                                                                                    \
        MustHold(Lookup::Name);                                                                              \
        return _##name;                                                                                      \
    }
// The index and the field must name the same place, for the field is what later tells Leave where
// to look. So Move gets the old place before the field is overwritten. Move also checks the target
// before it leaves: x = 33 fails, as 33 + 1 isn't below 34, and the entity stays where it was. The
// context must have its position index before the first Add, or GetPlaces throws.
#define QUILL_ACCESSORS_PLACE(Name, name, ...)                                                               \
    QUILL_ACCESSORS_READ(Name, name, __VA_ARGS__)                                                            \
    void Add##Name(__VA_ARGS__ newValue) {                                                                   \
        MustLack(Lookup::Name);                                                                              \
        Owner().GetPlaces().Enter(*this, newValue);                                                          \
        _##name = newValue;                                                                                  \
        Gained(Lookup::Name);                                                                                \
    }                                                                                                        \
    void Replace##Name(__VA_ARGS__ newValue) {                                                               \
        if (!has##Name()) return Add##Name(newValue);                                                        \
        Owner().GetPlaces().Move(*this, _##name, newValue);                                                  \
        _##name = newValue;                                                                                  \
        Replaced(Lookup::Name);                                                                              \
    }                                                                                                        \
    void Remove##Name() {                                                                                    \
        MustHold(Lookup::Name);                                                                              \
        Owner().GetPlaces().Leave(*this, _##name);                                                           \
        Lost(Lookup::Name);                                                                                  \
    }
// Drops the lower-case name, which only the context's accessors need, for example in
// fillingEntity().
#define QUILL_ACCESSORS_UNIQUE_FLAG(Name, name) QUILL_ACCESSORS_FLAG(Name)
// An alias without parameters: once the pasted name has become DATA's macro, the row's arguments
// that follow are applied to it. The unique shared kind works the same way.
#define QUILL_ACCESSORS_UNIQUE_DATA QUILL_ACCESSORS_DATA
#define QUILL_ACCESSORS_UNIQUE_SHARED QUILL_ACCESSORS_SHARED

// An entity has room for each component with a value, whether it holds it or not, so a large type
// in a row makes all entities of that context larger.
#define QUILL_FIELD(kind, ...) QUILL_FIELD_##kind(__VA_ARGS__)
#define QUILL_FIELD_FLAG(...)
// The braces start plain numbers at 0 rather than at random, though the accessors show nothing
// before an Add.
#define QUILL_FIELD_DATA(Name, name, ...) __VA_ARGS__ _##name{};
#define QUILL_FIELD_SHARED QUILL_FIELD_DATA
#define QUILL_FIELD_PLACE QUILL_FIELD_DATA
#define QUILL_FIELD_UNIQUE_FLAG(...)
#define QUILL_FIELD_UNIQUE_DATA QUILL_FIELD_DATA
#define QUILL_FIELD_UNIQUE_SHARED QUILL_FIELD_DATA

// Makes the body of Clear, which tests the held bits and neither changes them nor notifies anyone.
// It has to run while the bits are still set; with them gone, no value would be dropped and no
// place left.
#define QUILL_CLEAR(kind, ...) QUILL_CLEAR_##kind(__VA_ARGS__)
#define QUILL_CLEAR_FLAG(...)
// Values that aren't held are skipped: they were never filled, or Remove has reset them already.
#define QUILL_CLEAR_DATA(Name, name, ...)                                                                    \
    if (has##Name()) Drop(_##name);
#define QUILL_CLEAR_SHARED QUILL_CLEAR_DATA
// Without this the list at the board place would go on naming an entity whose memory may be used
// again.
#define QUILL_CLEAR_PLACE(Name, name, ...)                                                                   \
    if (has##Name()) Owner().GetPlaces().Leave(*this, _##name);
#define QUILL_CLEAR_UNIQUE_FLAG(...)
#define QUILL_CLEAR_UNIQUE_DATA QUILL_CLEAR_DATA
#define QUILL_CLEAR_UNIQUE_SHARED QUILL_CLEAR_DATA

// Kinds that many entities may hold add nothing to the context, since it would have no single
// entity to ask.
#define QUILL_UNIQUE_ACCESSORS(kind, ...) QUILL_UNIQUE_ACCESSORS_##kind(__VA_ARGS__)
#define QUILL_UNIQUE_ACCESSORS_FLAG(...)
#define QUILL_UNIQUE_ACCESSORS_DATA(...)
#define QUILL_UNIQUE_ACCESSORS_SHARED(...)
#define QUILL_UNIQUE_ACCESSORS_PLACE(...)
// The early return carries both cases: without it a second SetFilling(true) would create another
// entity, and SetFilling(false) with no holder would call Destroy through a null pointer. Turning
// the flag off destroys the holder, so other components on it go too.
#define QUILL_UNIQUE_ACCESSORS_UNIQUE_FLAG(Name, name)                                                       \
    Holding* name##Entity() const { return Holder(Lookup::Name); }                                           \
    bool is##Name() const { return Holder(Lookup::Name); }                                                   \
    void Set##Name(bool value) {                                                                             \
        if (value == is##Name()) return;                                                                     \
        value ? CreateEntity().Set##Name(true) : name##Entity()->Destroy();                                  \
    }
// Set returns the new entity so that the caller can add further components to it. Replace keeps an
// existing holder, with its creation index and other components, and makes one only when there is
// none. Remove takes the whole entity: if Moves stood on the game board's entity, RemoveMoves()
// would take the board along.
#define QUILL_UNIQUE_ACCESSORS_UNIQUE_DATA(Name, name, ...)                                                  \
    auto& name() const { return MustHolder(Lookup::Name).name(); }                                           \
    Holding* name##Entity() const { return Holder(Lookup::Name); }                                           \
    bool has##Name() const { return Holder(Lookup::Name); }                                                  \
    Holding& Set##Name(__VA_ARGS__ newValue) {                                                               \
        auto& entity = CreateHolder(Lookup::Name, #name);                                                    \
        entity.Add##Name(std::move(newValue));                                                               \
        return entity;                                                                                       \
    }                                                                                                        \
    void Replace##Name(__VA_ARGS__ newValue) {                                                               \
        if (auto* entity = name##Entity())                                                                   \
            entity->Replace##Name(std::move(newValue));                                                      \
        else                                                                                                 \
            Set##Name(std::move(newValue));                                                                  \
    }                                                                                                        \
    void Remove##Name() { MustHolder(Lookup::Name).Destroy(); }
// No version of its own is needed, as `auto&` takes over what the entity's accessor returns: a
// const reference for unique data, a changeable one here, even from a const context.
#define QUILL_UNIQUE_ACCESSORS_UNIQUE_SHARED QUILL_UNIQUE_ACCESSORS_UNIQUE_DATA
