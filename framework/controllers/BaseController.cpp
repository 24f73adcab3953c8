/*
 * Moves a tree of controllers through their states and carries events down or up that tree. Hooks
 * do the real work, while the state decides which calls throw, which do nothing and which events
 * get through. Children are held by shared pointers and may be added from within hooks, so the
 * walks over them allow for a list that changes.
 */
#include "framework/controllers/BaseController.h"
#include "platform/core/Json.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

BaseController::~BaseController() = default;

void BaseController::Initialize() {
    if (_state != ControllerState::Created)
        throw InvalidOperationError("Initialized called from non-'Created' state");
    // Runs before the walk, so children added in here are initialized in the same pass. Those
    // initialized earlier are skipped.
    OnInitialize();
    ForEachChild([](BaseController& child) {
        if (child._state == ControllerState::Created) child.Initialize();
    });
    _state = ControllerState::Initialized;
}

void BaseController::Start() {
    // A stopped controller passes this check and may start again.
    if (_state == ControllerState::Created || _state == ControllerState::Disposed)
        throw InvalidOperationError("Controller should be initialized before adding");
    if (_state == ControllerState::Starting || _state == ControllerState::Running) return;

    // Set before OnStart so that a nested Start returns at once and bubbling events are already
    // accepted. A child added now isn't started by AddController; the walk below reaches it.
    _state = ControllerState::Starting;
    EventsBus::Subscribe<LevelEventsDoneEvent>(Bind(this, &BaseController::LevelEventsDoneHandler));
    try {
        OnStart();
        ForEachChild([this](BaseController& child) { StartChild(child); });
    } catch (...) {
        // So that what has begun can be stopped and disposed, unless it already was.
        if (_state == ControllerState::Starting) _state = ControllerState::Running;
        throw;
    }
    // OnStart or a child may have stopped this controller, and that state must not be overwritten.
    if (_state == ControllerState::Starting) _state = ControllerState::Running;
}

void BaseController::Stop() {
    if (_state == ControllerState::Created)
        throw InvalidOperationError("Controller can not be stopped from current state");
    if (_state != ControllerState::Starting && _state != ControllerState::Running) return;

    // Children stop while this controller still counts as active, so events they bubble up from
    // OnStop can be handled here.
    ForEachChild([](BaseController& child) {
        if (child._state == ControllerState::Running) child.Stop();
    });
    EventsBus::UnSubscribe<LevelEventsDoneEvent>(Bind(this, &BaseController::LevelEventsDoneHandler));
    OnStop();
    _state = ControllerState::Stopped;
}

void BaseController::Dispose() {
    if (_state == ControllerState::Running) Stop();
    if (_state != ControllerState::Stopped && _state != ControllerState::Initialized) return;

    ForEachChild([](BaseController& child) { child.Dispose(); });
    OnDispose();
    // Comes after OnDispose, which therefore still finds the tasks in place.
    _tasks.Clear();
    _state = ControllerState::Disposed;
}

BaseController& BaseController::AddController(std::shared_ptr<BaseController> controller) {
    const std::type_info& type = typeid(*controller);
    // Compares exact classes, so a base class and a class derived from it can be siblings.
    for (const auto& child : _childControllers)
        if (typeid(*child) == type) throw ArgumentError("There is a " + TypeName(type) + " already");
    controller->_parent = this;
    _childControllers.push_back(controller);
    // Start throws for a child in state Created, so one added to a running parent must be
    // initialized beforehand.
    if (_state == ControllerState::Running) controller->Start();
    return *this;
}

void BaseController::RemoveController(const std::type_info& type, bool dispose) {
    // An unknown class throws here, before anything has changed. The child is looked up again at
    // each step because its hooks may alter the list.
    ChildOf(type).Stop();
    if (dispose) ChildOf(type).Dispose();
    ChildOf(type)._parent = nullptr;
    std::erase_if(_childControllers, [&](const auto& child) { return typeid(*child) == type; });
}

BaseController& BaseController::ChildOf(const std::type_info& type) const {
    for (const auto& child : _childControllers)
        if (typeid(*child) == type) return *child;
    throw NotFoundError("not found controller " + TypeName(type));
}

void BaseController::LevelEventsDoneHandler() {
    // Unsubscribing first limits this to one call per start. A restart subscribes again, though
    // LevelEventsDone stays true.
    EventsBus::UnSubscribe<LevelEventsDoneEvent>(Bind(this, &BaseController::LevelEventsDoneHandler));
    LevelEventsDone = true;
    OnLevelEventsDone();
}

void BaseController::Ignore(const IEvent& event) const {
    Log().Debug(Format("Ignore event {0} by {1} in state {2}", TypeName(typeid(event)), ControllerName(),
                       EnumName(_state)));
}

void BaseController::DispatchDivingEvent(const IEvent& event) {
    if (_state != ControllerState::Running) return Ignore(event);
    HandleEvent(event);
    // The copy keeps the walk valid and the children alive if a handler adds or removes some.
    // Children added as A, B, C get the event as C, B, A, each with its whole subtree before the
    // next.
    auto children = _childControllers;
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        (*child)->DispatchDivingEvent(event);
}

void BaseController::DispatchBubblingEvent(const IEvent& event) {
    // Unlike diving events, these are accepted while starting. In other states the event ends here
    // and doesn't reach the parent.
    if (_state != ControllerState::Starting && _state != ControllerState::Running) return Ignore(event);
    if (HandleEvent(event)) return;
    if (_parent)
        _parent->DispatchBubblingEvent(event);
    else
        Log().Warn("Event " + TypeName(typeid(event)) + " is unprocessed");
}

} // namespace Tallow
