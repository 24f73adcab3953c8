/*
 * Announces a new building or its next stage in one of two layouts, small or big, of which one is
 * active at a time. The model copies the opener's data for the view; OnShow chooses the texts and
 * the layout by it, and DrawContent fills that layout from the story's levels and the sprite
 * atlas. When the window hides, the model calls the opener back.
 */
#include "town/windows/buildings/NewBuildingWindow.h"

#include "framework/helpers/CommonExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "town/windows/buildings/BuildingPicture.h"

namespace Tallow {

REGISTER_COMPONENT(NewBuildingWindowContentManager);
REGISTER_COMPONENT(NewBuildingWindowView);

/// Not every building has every helper: the frame of one who never comes, or has no picture, goes.
static void ShowHelper(Image& icon, const std::string& name, bool comes) {
    const bool isShown = comes && SpriteAtlasesContainer::Instance()->HasSprite(name);
    // The parent is the frame. It is switched on as well as off, so a helper hidden for one
    // building can appear for the next.
    icon.Object().Parent()->SetActive(isShown);
    if (isShown) icon.SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(name));
}

void NewBuildingWindowContentManager::DrawContent(BuildingType building, const std::string& description,
                                                  const BuildingSavesDataGetter& story) {
    // The helpers' sprites go by the lower-case name: Livestock gives support_livestock_activated.
    const std::string name = ToLower(EnumName(building));
    // A level of 0 means that the helper never comes. The worker's level decides for the bonus
    // generator, too.
    const bool hasWorker = story.GetWorkerLevel(0, building) > 0;
    ShowHelper(**_supportWorkerIcon, "support_" + name + "_activated", hasWorker);
    ShowHelper(**_amuletIcon, "amulet_" + name + "_activated", story.GetAmuletLevel(0, building) > 0);
    ShowHelper(**_bonusGeneratorIcon, "generator_" + name + "_activated", hasWorker);
    _contextIcon->SetSprite(BuildingPicture(building));
    _contentText->SetValue(LocalizationExtensions::Localize(name + "_title_key"));
    _descriptionText->SetValue(description);
}

void NewBuildingWindowView::OnShow() {
    using LocalizationExtensions::Localize;
    const auto type = CommonExtensions::ToEnum<BuildingType>(viewData.BuildingName);
    _title->SetValue(Localize(viewData.IsUpgrade ? "upgrade_building_title" : "new_building_title"));
    _btnText->SetValue(Localize(viewData.IsUpgrade ? "upgrade_now" : "build_now"));

    const bool isBig = type == BuildingType::PoultryYard || type == BuildingType::Livestock;
    // Both are set at every show, so the layout of an earlier building doesn't stay beside the new
    // one.
    _withBigImage->Object().SetActive(isBig);
    _withSmallImage->Object().SetActive(!isBig);
    (isBig ? _withBigImage : _withSmallImage)
        ->DrawContent(type, Format(Localize(viewData.Description), Localize(EnumName(type) + "_title_key")),
                      *Story);
    AnnouncingWindowView::OnShow();
}

void NewBuildingWindowModel::Init() {
    BaseWindowModelWithData::Init();
    viewData = modelData;
}

void NewBuildingWindowModel::Hide() {
    BaseWindowModelWithData::Hide();
    // Comes after the base's Hide, so the opener's callback finds that part already done.
    modelData.OnHide();
}

} // namespace Tallow
