/*
 * Makes the small reward picture for a level. The builder reads the level's reward, picks a type,
 * an icon and the step numbers, and hands them to the factory, which instantiates a template and
 * calls Build on it. The result stays inactive until its owner calls Draw with a parent.
 */
#include "town/windows/start/LevelRewardContainers.h"

#include "framework/helpers/EngineExtensions.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(ILevelRewardContainer);

void ILevelRewardContainer::Build(std::string_view iconName, SpecialContainerType type,
                                  const std::vector<int>& values) {
    _type = type;
    Object().SetActive(false);
    _icon->SetSprite(FindSprite(iconName));
    _plusContainer->SetActive(type == SpecialContainerType::ExtraCoins);
    // Only a pair counts as steps: {2, 5} gives the label 2/5, while the default empty list hides
    // the stage.
    const bool hasSteps = values.size() == 2;
    _stage->SetActive(hasSteps);
    if (hasSteps) _stageLabel->SetValue(Format("{0}/{1}", values[0], values[1]));
    if (type == SpecialContainerType::ExtraCoins) _icon->Object().SetLocalScale(glm::vec3(0.62f));
}

void ILevelRewardContainer::Draw(SceneObject& parent) {
    Object().SetParent(&parent, Keep::LocalPlace); // its window may have no size just now
    RectTransform::Of(Object()).Stretch();
    Object().SetActive(true);
}

ILevelRewardContainer& LevelRewardContainerFactory::BuildRewardContainer(SpecialContainerType type,
                                                                         std::string_view icon,
                                                                         const std::vector<int>& values) {
    using enum SpecialContainerType;
    // The check relies on the order of the enumerators: each type with a picture has to lie from
    // ExtraCoins to AreaUnlock.
    if (type < ExtraCoins || type > AreaUnlock)
        throw NotFoundError(Format("not found container from type : {0}", EnumName(type)));
    const bool isUpgrade = type == BuildingUpgradeStep || type == BuildingUpgrade;
    auto& container = EngineExtensions::InstantiateFromResources<ILevelRewardContainer>(
        Format("Match3/UI/SpecialContainers/LevelRewardContainers/{0}",
               isUpgrade ? "UpImageRewardContainer" : "ImageRewardContainer"));
    container.Build(icon, type, values);
    return container;
}

static std::string AreaIconOf(BuildingType area) {
    // These two areas have icons; another one throws, and the error passes through
    // BuildLevelRewardContainer to its caller.
    if (area == BuildingType::Bridge) return "area_bridge";
    if (area == BuildingType::Forest) return "area_wood";
    throw NotFoundError(Format("not found ucon from unlock region {0}", EnumName(area)));
}

ILevelRewardContainer* LevelRewardContainerBuilder::BuildLevelRewardContainer(int level) const {
    using enum SpecialContainerType;
    using LevelRewardContainerFactory::BuildRewardContainer;
    const LevelReward reward = Rewards->Get(level);
    // Lower case because it becomes part of sprite names: for Forest and index 2 the decoration is
    // forest_decoration_2.
    const std::string building = ToLower(EnumName(reward.Building));
    const auto ofStage = [&](const char* icon) {
        return SpriteAtlasesContainer::Instance()->NameInStage(icon + building, reward.Stage);
    };
    const auto work = [&](SpecialContainerType finished, const std::string& icon) {
        // The last step is shown as the finished work. For an upgrade, step 2 of 5 keeps
        // BuildingUpgradeStep, and step 5 of 5 becomes BuildingUpgrade; both use the template for
        // upgrades and keep their label.
        return &BuildRewardContainer(reward.Step == reward.Steps ? finished : reward.Type, icon,
                                     {reward.Step, reward.Steps});
    };
    switch (reward.Type) {
    case ExtraCoins: return &BuildRewardContainer(ExtraCoins, "money");
    case Decoration:
        return &BuildRewardContainer(Decoration,
                                     Format("{0}_decoration_{1}", building, reward.DecorationIndex));
    case BuildingUpgradeStep: return work(BuildingUpgrade, ofStage("nameplate_"));
    case BuildingUnlockStep: return work(BuildingUnlock, ofStage("nameplate_"));
    case AreaUnlockStep: return work(AreaUnlock, AreaIconOf(reward.Building));
    // Finished types such as BuildingUpgrade also end here when the reward itself carries them,
    // since they are otherwise derived from the steps above. Callers have to expect null.
    default: return nullptr;
    }
}

} // namespace Tallow
