#pragma once
#include "platform/interface/Image.h"
#include "ui/windows/BaseWindowModel.h"
#include "ui/windows/BaseWindowView.h"
#include "ui/windows/HelperWindowsData.h"

namespace Tallow {

struct BonusSelectWindowViewData {
    Delegate<void()> BuyListener;
    std::shared_ptr<const Sprite> BonusIcon;
};

/// After a lost attempt, reminds the player of a bonus that he owns. Both its buttons lead on.
class BonusSelectWindowView : public BaseWindowViewWithData<BonusSelectWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/Offers/BonusSelectView";

private:
    void OnAwake() override;
    void OnShow() override;
    void ShowMatch3Character(bool value) override;
    void UseButtonListener();

    Field<Handle<Image>> _bonusIcon{this, "BonusIcon"};
    Field<Handle<CustomButton>> _useButton{this, "UseButton"};
};

class BonusSelectWindowModel : public BaseWindowModelWithData<BonusSelectModelData, BonusSelectWindowView> {
    void Init() override;
};

} // namespace Tallow
