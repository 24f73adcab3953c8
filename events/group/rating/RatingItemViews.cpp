/*
 * Fills one row of a group's rating and restyles it when its place changes. SetData writes what
 * belongs to the member, then leaves all that depends on the place to UpdateData, which can be
 * called again alone when rows trade places.
 */
#include "events/group/rating/RatingItemViews.h"

#include "framework/localization/LocalizationContainer.h"

namespace Tallow {

REGISTER_COMPONENT(BoosterEventRatingItemView);
REGISTER_COMPONENT(WinnersEventRatingItemView);

void GroupEventRatingItemView::SetData(const RatingWindowItemData& item, int place) {
    nameText->SetValue(item.Name.empty() ? LocalizationExtensions::Localize("rating_default_name")
                                         : item.Name);
    if (!item.PictureUrl.empty()) ShowPortrait(**picture, item.Uid, item.PictureUrl);
    Log().Info(Format("Place: {0}, Score: {1}, Uid: {2}, picPath: {3}", place, item.Score, item.Uid,
                      item.PictureUrl));
    countText->SetValue(std::to_string(item.Score));
    SetBoosterData(item.BoosterType);
    UpdateData(place);
}

// Places count from 1. With three star sprites, place 3 gives index 2 and a star, while place 4
// gives index 3 and the last box. Boxes must therefore hold an entry for each star, and never be
// empty.
void GroupEventRatingItemView::UpdateData(int place) {
    const size_t index = size_t(place - 1);
    const bool isWinner = index < starSprites->size();
    star->Object().SetActive(isWinner);
    if (isWinner) star->SetSprite(starSprites->at(index));
    box->SetSprite(isWinner ? boxes->at(index) : boxes->back());

    const FontPreset& preset = isWinner ? *winnerPreset : *looserPreset;
    nameText->SetMaterial(preset.fontNameMat);
    placeText->SetValue(std::to_string(place));
    placeText->SetSize(float(preset.fontSize));
    placeText->SetMaterial(preset.fontPlaceMat);
}

} // namespace Tallow
