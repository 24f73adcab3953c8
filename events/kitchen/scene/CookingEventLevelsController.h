#pragma once
#include "data/events/CookingEventProvider.h"
#include "data/progress/MapProgression.h"
#include "events/kitchen/scene/CookingEventLevelView.h"
#include "events/kitchen/scene/CookingEventVaseView.h"

namespace Tallow {

enum class DeviceType { Mobile, Tablet };
BOOST_DESCRIBE_ENUM(DeviceType, Mobile, Tablet)

/// One thing for each type of level.
template <class T>
struct ByLevelType {
    T simple, hard, superHard;

    /// None for what is no difficulty.
    T Of(LevelType type) const {
        using enum LevelType;
        return type == Default ? simple : type == Hard ? hard : type == SuperHard ? superHard : T();
    }
    BOOST_DESCRIBE_CLASS(ByLevelType, (), (simple, hard, superHard), (), ())
};
using CupImageStates = ByLevelType<std::shared_ptr<const Sprite>>;
using CupTextMaterial = ByLevelType<std::shared_ptr<Material>>;

/// The table in the kitchen: a cup for each step of the event, and the vase behind the last.
class CookingEventLevelsController : public Component, public IDependent {
public:
    /// The level of each step.
    void Init(const std::vector<int>& levels);
    /// Whether the teapot comes in this visit.
    bool HasCupToFill() const;
    void LockClick();
    void UnlockClick();

private:
    void LoadLevels(const std::vector<int>& levels);
    LevelViewState StateOf(int step) const;

    Field<std::vector<Handle<CookingEventLevelView>>> cookingEventLevelViews{this, "Cups"};
    Field<CupImageStates> cupImageStates{this, "CupImages"};
    Field<CupTextMaterial> cupTextMaterial{this, "CupTextMaterials"};
    Field<Handle<CookingEventVaseView>> vaseView{this, "Vase"};
    Field<DeviceType> deviceType{this, "DeviceType"};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<MapProgressionWrapper> MapProgression{this};
    Dependency<CookingEventProvider> CookingEvent{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
};

} // namespace Tallow
