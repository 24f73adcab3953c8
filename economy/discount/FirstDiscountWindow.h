/*
 * Declares the window that announces the discount, with the end time as its only data. The opener
 * passes that time to the model, the model hands it to the view unchanged, and the view works out
 * the time left from it.
 */
#pragma once
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct FirstDiscountWindowModelData {
    int EndTime = 0;
};
using FirstDiscountViewData = FirstDiscountWindowModelData;

/// Tells that the discount has begun, and how long it lasts.
class FirstDiscountWindowView : public BaseWindowViewWithData<FirstDiscountViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/Offers/FirstDiscountWindow";

    void OnUpdate() override;

private:
    // The button only closes the window; whoever awaits the closing decides what comes next.
    void OnAwake() override {
        _showButton->AddListener(Bind(this, &FirstDiscountWindowView::HideClick_Handler));
    }
    void OnShow() override;
    void HideTap_Handler() override {}

    Field<Handle<CustomButton>> _showButton{this, "ShowButton"};
    Field<Handle<Text>> _timerLabel{this, "TimerLabel"};
};

class FirstDiscountWindowModel
    : public BaseWindowModelWithData<FirstDiscountWindowModelData, FirstDiscountWindowView> {
    void Init() override {
        BaseWindowModelWithData::Init();
        viewData = modelData;
    }
};

} // namespace Tallow
