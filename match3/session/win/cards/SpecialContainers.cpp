/*
 * Turns a reward type and a list of numbers into a card with a title, an icon and, for a step's
 * card, a count of steps. The factory instantiates the template named after the type and passes
 * the numbers to SetParams, where the card's class picks them out by position and fills the
 * template through the shared Show methods. The order of the numbers is therefore an agreement
 * between caller and card, and has to change on both sides at once.
 */
#include "match3/session/win/cards/SpecialContainers.h"

#include "data/story/SavedLevelData.h"
#include "framework/helpers/EngineExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

using LocalizationExtensions::Localize;

Task<> BaseSpecialContainer::PlayAppearAwaitable() {
    return EngineExtensions::PlayAwaitable(&**_rewardLabelAnimator, "AwardTypeAppear");
}

Task<> BaseSpecialContainer::PlayDisappearAwaitable() {
    return EngineExtensions::PlayAwaitable(&**_rewardLabelAnimator, "AwardTypeDisappear");
}

// GetExtraReward calls this before it asks for GetRootPoint, so the coins start from where the
// icon comes to rest.
void BaseSpecialContainer::FinishAnimation() { EngineExtensions::FinishCurrentClip(**_rewardLabelAnimator); }

void BaseSpecialContainer::ShowIcon(const std::string& sprite) {
    _icon->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(sprite));
}

// For "unlock" and Forest the title key is unlock_forest_key, and the sprite name is made from
// nameplate_forest and the stage.
void BaseSpecialContainer::ShowBuilding(const char* work, Values building) {
    const std::string name = ToLower(EnumName(BuildingType(building[0])));
    // A list with the building alone is allowed and counts as stage 0.
    const int stage = building.size() > 1 ? building[1] : 0;
    ShowTitle(Localize(Format("{0}_{1}_key", work, name)));
    ShowIcon(SpriteAtlasesContainer::Instance()->NameInStage("nameplate_" + name, stage));
}

// Forest and Livestock share the wood's card, Bridge has its own, and any other area throws before
// the title or the icon is touched.
void BaseSpecialContainer::ShowArea(BuildingType area) {
    const bool isWood =
        area == BuildingType::Forest || area == BuildingType::Livestock; // which lies behind it
    if (!isWood && area != BuildingType::Bridge)
        throw NotFoundError(Format("not found key from unlock region {0}", EnumName(area)));
    ShowTitle(Localize(isWood ? "unlock_wood_title_key" : "unlock_bridge_title_key"));
    ShowIcon(isWood ? "area_wood" : "area_bridge");
}

// StepInfo is optional in the template because only the step cards call this; a template for one
// of those needs it.
void BaseSpecialContainer::ShowStep(int step, int steps) {
    _stepInfo->SetValue(Format(Localize("special_step_template"), step, steps));
}

namespace {

// Fixes the type of a card in its class, so that GetExtraReward can tell the coins' card from the
// rest.
template <SpecialContainerType Kind>
struct CardOf : BaseSpecialContainer {
    SpecialContainerType Type() const override { return Kind; }
};

struct ExtraCoinsContainer : CardOf<SpecialContainerType::ExtraCoins> {
    void SetParams(Values values) override { ShowTitle(std::to_string(values[0])); }
};

struct DecorationContainer : CardOf<SpecialContainerType::Decoration> {
    void SetParams(Values values) override {
        const std::string key = DecorationData{BuildingType(values[0]), values[1]}.GetKey();
        ShowTitle(Format(Localize("level_complete_reward"), Localize(key)));
        ShowIcon(key);
    }
};

struct BuildingUpgradeContainer : CardOf<SpecialContainerType::BuildingUpgrade> {
    void SetParams(Values values) override { ShowBuilding("upgrade", values); }
};

struct BuildingUpgradeStepContainer : CardOf<SpecialContainerType::BuildingUpgradeStep> {
    void SetParams(Values values) override {
        ShowStep(values[0], values[1]);
        // Drops the two step numbers: of {2, 5, building, 3}, ShowBuilding sees {building, 3}.
        ShowBuilding("upgrade", values.subspan(2));
    }
};

struct BuildingUnlockContainer : CardOf<SpecialContainerType::BuildingUnlock> {
    void SetParams(Values values) override { ShowBuilding("unlock", values); }
};

struct BuildingUnlockStepContainer : CardOf<SpecialContainerType::BuildingUnlockStep> {
    void SetParams(Values values) override {
        ShowStep(values[0], values[1]);
        ShowBuilding("unlock", values.subspan(2));
    }
};

struct AreaUnlockContainer : CardOf<SpecialContainerType::AreaUnlock> {
    void SetParams(Values values) override { ShowArea(BuildingType(values[0])); }
};

struct AreaUnlockStepContainer : CardOf<SpecialContainerType::AreaUnlockStep> {
    void SetParams(Values values) override {
        ShowStep(values[0], values[1]);
        ShowArea(BuildingType(values[2]));
    }
};

} // namespace

REGISTER_COMPONENT(ExtraCoinsContainer);
REGISTER_COMPONENT(DecorationContainer);
REGISTER_COMPONENT(BuildingUpgradeContainer);
REGISTER_COMPONENT(BuildingUpgradeStepContainer);
REGISTER_COMPONENT(BuildingUnlockContainer);
REGISTER_COMPONENT(BuildingUnlockStepContainer);
REGISTER_COMPONENT(AreaUnlockContainer);
REGISTER_COMPONENT(AreaUnlockStepContainer);

BaseSpecialContainer& SpecialContainerFactory::CreateContainer(SpecialContainerType type, SceneObject& root,
                                                               const std::vector<int>& values) {
    // The check goes by the order of the enum: a type declared outside ExtraCoins to AreaUnlock is
    // refused before anything is instantiated.
    if (type < SpecialContainerType::ExtraCoins || type > SpecialContainerType::AreaUnlock)
        throw NotFoundError("not found container from type : " + EnumName(type));
    auto& card = EngineExtensions::InstantiateFromResources<BaseSpecialContainer>(
        &root, "Match3/UI/SpecialContainers/" + EnumName(type));
    card.SetParams(values);
    return card;
}

} // namespace Tallow
