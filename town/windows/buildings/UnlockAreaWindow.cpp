/*
 * Announces an area that is about to open and lists its buildings. The model takes over the
 * opener's data and adds the description and the banner, both by the area's type; the view sets
 * them and has the container make one item for each building. Draw builds the items anew, so the
 * row doesn't grow when it is drawn again.
 */
#include "town/windows/buildings/UnlockAreaWindow.h"

#include "framework/localization/LocalizationContainer.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(UnlockAreaItem);
REGISTER_COMPONENT(UnlockAreaItemContentContainer);
REGISTER_COMPONENT(UnlockAreaWindowView);

// Header and description both take the name from here, so they can't differ.
static std::string NameOfArea(BuildingType area) {
    return LocalizationExtensions::Localize(Format("unlock_area_{0}", EnumName(area)));
}

void UnlockAreaItem::SetData(BuildingType type) {
    _buildingTitle->SetValue(LocalizationExtensions::Localize(EnumName(type) + "_title_key"));
    _image->SetSprite(
        SpriteAtlasesContainer::Instance()->GetUiSprite(EnumName(type) + "_building_area_icon"));
}

void UnlockAreaItemContentContainer::Draw(const std::vector<BuildingType>& types) {
    // Must come before the loop, as the new items go into the same _views.
    ClearContainerViews();
    for (BuildingType type : types) _views.emplace_back(&BuildItemContentView(type));
}

void UnlockAreaItemContentContainer::ClearContainerViews() {
    // The exchange empties _views before the first Destroy, so no handle to a destroyed item stays
    // in it. With no items it does nothing.
    for (const auto& view : std::exchange(_views, {})) view->Object().Destroy();
}

UnlockAreaItem& UnlockAreaItemContentContainer::BuildItemContentView(BuildingType type) {
    UnlockAreaItem& item = _itemTemplate->Instantiate(&Object());
    item.SetData(type);
    return item;
}

void UnlockAreaWindowView::OnShow() {
    AnnouncingWindowView::OnShow();
    _bannerImage->SetSprite(viewData.BannerSprite);
    _description->SetValue(viewData.Description);
    _header->SetValue(NameOfArea(viewData.BuildingType));
    _contentContainer->Draw(viewData.BuildingTypes);
}

void UnlockAreaWindowModel::Init() {
    BaseWindowModelWithData::Init();
    // Copies the whole struct, so it must come before the two assignments below, which it would
    // otherwise overwrite.
    viewData = modelData;
    viewData.Description = GetUnlockAreaDescription();
    viewData.BannerSprite = SpriteAtlasesContainer::Instance()->GetUiSprite("banner_unlock_area_" +
                                                                            EnumName(modelData.BuildingType));
}

std::string UnlockAreaWindowModel::GetUnlockAreaDescription() const {
    return Format(LocalizationExtensions::Localize("unlock_area_description"),
                  NameOfArea(modelData.BuildingType));
}

} // namespace Tallow
