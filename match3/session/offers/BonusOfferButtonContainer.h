#pragma once

#include "data/BuildingType.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"

namespace Tallow {

/// Beside the button of an offer: the usual price, struck through, and the bonus of the building.
class BonusOfferButtonContainer : public Component {
public:
    void Init(bool discount, BuildingType type, int oldPrice);
    void SetDescriptionText(std::string text) { _description->SetValue(std::move(text)); }

private:
    Task<> Appear();

    Field<Handle<Text>> _oldPrice{this, "OldPrice"}, _description{this, "Description"};
    Field<Handle<SceneObject>> _discountMarker{this, "DiscountMarker"};
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<Animator>> _animator{this, "Animator"}, _oldPriceAnimator{this, "OldPriceAnimator"};
};

} // namespace Tallow
