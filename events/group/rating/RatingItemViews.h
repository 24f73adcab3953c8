#pragma once
#include "match3/session/EventPictures.h"
#include "platform/graphics/Material.h"
#include "platform/interface/Text.h"
#include "town/friends/BaseIconItemView.h"

namespace Tallow {

/// One member of a group.
struct RatingWindowItemData {
    bool IsMy = false;
    std::string Name;
    std::string Uid, PictureUrl; // in the social network; empty when unknown
    int Score = 0;
    std::optional<SlotType> BoosterType;
};

/// How a row's name and place are written.
struct FontPreset {
    std::shared_ptr<Material> fontNameMat, fontPlaceMat;
    int fontSize = 0;
};
BOOST_DESCRIBE_STRUCT(FontPreset, (), (fontNameMat, fontPlaceMat, fontSize))

/// A row of a rating: place, portrait, name, score, and the box that the place would win.
class GroupEventRatingItemView : public BaseIconItemView {
public:
    void SetData(const RatingWindowItemData& item, int place);
    void UpdateData(int place);
    glm::vec3 GetBoxPosition() const { return box->Object().Position(); }
    void HideBox() { box->Object().SetActive(false); }

private:
    virtual void SetBoosterData(std::optional<SlotType>) {}

    Field<std::vector<std::shared_ptr<const Sprite>>> starSprites{this, "Stars"}; // of the first places
    Field<std::vector<std::shared_ptr<const Sprite>>> boxes{this, "Boxes"};       // theirs, then all others'
    Field<Handle<Text>> placeText{this, "Place"}, nameText{this, "Name"}, countText{this, "Count"};
    Field<Handle<Image>> picture{this, "Picture"}, star{this, "Star"}, box{this, "Box"};
    Field<FontPreset> winnerPreset{this, "WinnerPreset"}, looserPreset{this, "LooserPreset"};
};

class BoosterEventRatingItemView : public GroupEventRatingItemView {
    void SetBoosterData(std::optional<SlotType> chip) override {
        if (chip) booster->SetSprite(EventPictures::Chip(*chip));
    }

    Field<Handle<Image>> booster{this, "Booster"};
};

class WinnersEventRatingItemView : public GroupEventRatingItemView {};

} // namespace Tallow
