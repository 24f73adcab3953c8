#pragma once
#include "economy/windows/BankOfferContainer.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct OfferWindowData {
    int OfferId = 0;
};

/// A plain frame around an offer's block, for offers that have no window of their own.
class OfferWindowView : public BaseWindowViewWithData<OfferWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/Offers/OfferWindowView";

private:
    void OnShow() override;
    void HideTap_Handler() override {}
    Task<> Buy(int offerId);

    Field<Handle<BankOfferContainer>> _container{this, "Container"};
    Dependency<OfferService> Offers{this};
    ComponentTasks _purchase{this};
};

class OfferWindowModel : public BaseWindowModelWithData<OfferWindowModelData, OfferWindowView> {
    void Init() override {
        BaseWindowModelWithData::Init();
        viewData.OfferId = modelData.OfferId;
    }
};

} // namespace Tallow
