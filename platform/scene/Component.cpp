/*
 * Holds what components share: their chains of fields and task scopes, their routines, and the
 * register of component classes. Fields and scopes hook themselves into their owner as they are
 * constructed, and lookups walk those chains. Classes enter the register from static initialisers,
 * and are then found by name or by type.
 */
#include "platform/scene/Component.h"

#include "platform/scene/Stage.h"

#include <deque>
#include <typeindex>

namespace Tallow {
namespace {

struct Classes {
    // A deque, because both maps point to its elements, which must stay in place as more are
    // added.
    std::deque<ComponentClass> all;
    std::map<std::string, const ComponentClass*, std::less<>> byName;
    std::unordered_map<std::type_index, const ComponentClass*> byType;
};
Classes& Known() {
    // Built at first use: registrations run from the static initialisers of many source files,
    // whose order among each other isn't fixed.
    static Classes classes;
    return classes;
}

} // namespace

FieldBase::FieldBase(Component* owner, const char* name, const Kind& kind)
    : _name(name), _kind(kind), _next(std::exchange(owner->_fields, this)) {}

// `_scopes` must be declared before the component's own `_tasks`, which hooks itself in here while
// the component is being built; the other way round, its initialiser would wipe the link. Nothing
// unhooks a scope, so it has to live as long as its owner.
ComponentTasks::ComponentTasks(Component* owner) : _next(std::exchange(owner->_scopes, this)) {}

void Component::SetEnabled(bool isEnabled) {
    if (_isEnabled == isEnabled) return;
    _isEnabled = isEnabled;
    if (_object) Stage::Get().Refresh(*this);
}

void Component::Destroy() { Stage::Get().Destroy(*this); }

void Component::MarkDestroyed() {
    _isDestroyed = true;
    EndLife();
}

void Component::CloseTasks() {
    for (ComponentTasks* tasks = _scopes; tasks; tasks = tasks->_next) tasks->Close();
}

FieldBase* Component::FindField(std::string_view name) const {
    FieldBase* field = _fields;
    while (field && name != field->_name) field = field->_next;
    return field;
}

std::vector<const FieldBase*> Component::MissingFields() const {
    std::vector<const FieldBase*> missing;
    for (const FieldBase* field = _fields; field; field = field->_next)
        if (field->IsMissing()) missing.push_back(field);
    return missing;
}

Task<> Routine::Run(Task<> steps, std::shared_ptr<State> state) {
    // However the routine ends, those who wait for it are told: the first outcome counts.
    struct Teller {
        Completion<> ended;
        // Matters when the frame is destroyed while it waits in `co_await`: then neither `Set` nor
        // the handler runs. After either of them it changes nothing.
        ~Teller() { ended.Cancel(); }
    } teller{state->Ended};
    try {
        co_await steps;
        state->Ended.Set();
    } catch (...) {
        state->Ended.Fail(std::current_exception());
    }
}

Routine Component::StartRoutine(Task<> steps) {
    Routine routine;
    routine._state = std::make_shared<Routine::State>();
    routine._state->Owner = this;
    Task<> run = Routine::Run(std::move(steps), routine._state);
    // Read before `run` is moved away, and before the first step runs inside `_tasks.Run`.
    routine._state->Frame = run.Frame();
    _tasks.Run(std::move(run));
    return routine;
}

void Routine::Stop() {
    if (!IsRunning()) return;
    if (Component* owner = _state->Owner) owner->Tasks().End(_state->Frame);
    _state->Ended.Cancel();
}

bool ComponentClass::Register(ComponentClass type) {
    // "Tallow::Skeleton" becomes "Skeleton". Without a colon `rfind` gives `npos`, and adding 1
    // wraps to 0, which keeps the whole name.
    type.Name = type.Name.substr(type.Name.rfind(':') + 1);
    Classes& known = Known();
    if (Find(type.Name))
        throw ArgumentError("There are two component classes named " + std::string(type.Name));
    const ComponentClass& added = known.all.emplace_back(std::move(type));
    known.byName.emplace(added.Name, &added);
    known.byType.emplace(added.Type, &added);
    return true;
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
    auto found = Known().byName.find(name);
    return found == Known().byName.end() ? nullptr : found->second;
}

const ComponentClass& ComponentClass::Of(const std::type_info& type) {
    auto found = Known().byType.find(type);
    if (found == Known().byType.end()) throw NotFoundError(TypeName(type) + " lacks its REGISTER_COMPONENT");
    return *found->second;
}

} // namespace Tallow
