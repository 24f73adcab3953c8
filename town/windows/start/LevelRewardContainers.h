#pragma once

#include "match3/session/start/LevelReward.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Tallow {

/// A small picture of what a level brings the town. It is hidden until it is drawn, and fills the rectangle
/// that it is drawn into.
class ILevelRewardContainer : public Component {
public:
    SpecialContainerType Type() const { return _type; }

    /// `values`, of work in steps: this step and their number.
    void Build(std::string_view iconName, SpecialContainerType type, const std::vector<int>& values);
    void Draw(SceneObject& parent);

private:
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<SceneObject>> _plusContainer{this, "PlusContainer"}, _stage{this, "Stage"};
    Field<Handle<Text>> _stageLabel{this, "StageLabel"};
    SpecialContainerType _type = SpecialContainerType::None;
};

namespace LevelRewardContainerFactory {
/// An upgrade has a template of its own, with an arrow. `None` is an error.
ILevelRewardContainer& BuildRewardContainer(SpecialContainerType type, std::string_view icon,
                                            const std::vector<int>& values = {});
} // namespace LevelRewardContainerFactory

/// Makes the picture for a level of the town.
class LevelRewardContainerBuilder : public IDependent {
public:
    /// None where the settings don't know what is being worked on.
    ILevelRewardContainer* BuildLevelRewardContainer(int level) const;

private:
    Dependency<LevelRewardGetter> Rewards{this};
};

/// The kitchen's levels bring coins.
struct LevelEventRewardContainerBuilder {
    ILevelRewardContainer* BuildLevelRewardContainer() const {
        return &LevelRewardContainerFactory::BuildRewardContainer(SpecialContainerType::ExtraCoins, "money");
    }
};

} // namespace Tallow
