#pragma once
#include "framework/container/Dependency.h"
#include "platform/core/OrderedMap.h"
#include "platform/core/Waits.h"
#include "toolkit/cameras/CamerasContainer.h"

/// Objects that are switched on only to appear in a grab.
namespace Tallow {

enum class FXObjectType { None, Match3BonusUI, Match3BonusHammerUI, Match3BonusSledgehammerUI };
BOOST_DESCRIBE_ENUM(FXObjectType, None, Match3BonusUI, Match3BonusHammerUI, Match3BonusSledgehammerUI)

class IFXObject {
public:
    virtual ~IFXObject() = default;
    virtual void SetActive(bool isActive) = 0;
};

/// Those of a level, one of each type.
class FXObjectsContainer {
public:
    /// A type that is taken is an error.
    void Register(FXObjectType type, IFXObject& object);
    /// The object, or none.
    IFXObject* Get(FXObjectType type) const;

private:
    OrderedMap<FXObjectType, Handle<IFXObject>> _objects;
};

/// One that registers itself.
class BaseFXObject : public Component, public IFXObject, public IDependent {
public:
    void SetActive(bool isActive) override { Object().SetActive(isActive); }
    void OnCreated() override;

private:
    Field<FXObjectType> _type{this, "Type"};
    Dependency<FXObjectsContainer> FxObjectsContainer{this};
};

/// One that switches itself off once it has found its place.
class DisabledOnStartFxObject : public BaseFXObject {
public:
    void OnStarted() override { Tasks().Run(Disable()); }

private:
    Task<> Disable();
};

/// Moves an object of the interface to where the world's camera sees it in the same place and size.
class UIToWorldSpaceTransfer : public Component, public IDependent {
public:
    Task<> WaitToComplete() const { return AsTask(_completion); }
    void OnStarted() override;

private:
    Dependency<ICamerasContainer> CamerasContainer{this};
    Completion<> _completion;
};

} // namespace Tallow
