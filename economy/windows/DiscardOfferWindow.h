#pragma once
#include "ui/windows/BaseWindowModel.h"
#include "ui/windows/DiscardOfferData.h"

namespace Tallow {

using DiscardOfferWindowData = DiscardOfferWindowModelData;

/// Asks before an offer is given up. Only "no" gives it up; every other way leads back to it.
class DiscardOfferWindowView : public BaseWindowViewWithData<DiscardOfferWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/Offers/DiscardOfferWindow";

private:
    void OnAwake() override;
    void HideTap_Handler() override {}
    void Discard();

    Field<Handle<CustomButton>> _yesButton{this, "YesButton"}, _noButton{this, "NoButton"};
};

class DiscardOfferWindowModel
    : public BaseWindowModelWithData<DiscardOfferWindowModelData, DiscardOfferWindowView> {
    void Init() override {
        BaseWindowModelWithData::Init();
        viewData = modelData;
    }
};

} // namespace Tallow
