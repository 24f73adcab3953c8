#pragma once
#include "data/BuildingType.h"
#include "data/config/settings/LevelRewardSettings.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"

#include <span>

namespace Tallow {

/// A card of the award screen that tells what the level has brought the town.
class BaseSpecialContainer : public Component {
public:
    using Values = std::span<const int>;

    virtual SpecialContainerType Type() const = 0;
    virtual void SetParams(Values values) = 0;

    Task<> PlayAppearAwaitable();
    Task<> PlayDisappearAwaitable();
    void FinishAnimation();
    void Disable() { Object().SetActive(false); }
    /// Where its coins fly from.
    glm::vec3 GetRootPoint() const { return _icon->Object().Position(); }

protected:
    void ShowTitle(std::string text) { _title->SetValue(std::move(text)); }
    void ShowIcon(const std::string& sprite);
    /// `work` is "upgrade" or "unlock"; the values are the building's type and stage.
    void ShowBuilding(const char* work, Values building);
    void ShowArea(BuildingType area);
    void ShowStep(int step, int steps);

private:
    Field<Handle<Animator>> _rewardLabelAnimator{this, "RewardLabelAnimator"};
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<Text>> _title{this, "Title"}, _stepInfo{this, "StepInfo", Optional};
};

/// Makes a card from the template of its type's name.
namespace SpecialContainerFactory {

/// The values are, for extra coins: their count; for a decoration: its building and index; for a building or
/// an area: its type and, if it is known, the stage that it reaches; before them, on a step's card, the step
/// and the number of steps.
BaseSpecialContainer& CreateContainer(SpecialContainerType type, SceneObject& root,
                                      const std::vector<int>& values);

} // namespace SpecialContainerFactory
} // namespace Tallow
