#pragma once
#include "town/workers/windows/BaseWorkerWindowView.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// Hires a bonus generator: for one bonus, or for good. The first one is a gift.
class BonusGeneratorWindowView
    : public BaseWindowViewWithData<BonusGeneratorWindowViewData, BaseWorkerWindowView> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/BonusGeneratorWindow";

private:
    void OnShow() override;
    void OnOkClick() override { viewData.Free ? ActivateForTheFirstTime() : HideClick_Handler(); }
    void Leave() override;
    void HireForTime() override;
    void HireForEver() override;
    void ActivateForTheFirstTime();
    /// Takes the gold and closes; false if there wasn't enough.
    bool Sell(int price, bool forEver);

    Field<Handle<Image>> _bonusImage{this, "BonusImage"};
};

class BonusGeneratorWindowModel
    : public BaseWindowModelWithData<BonusGeneratorWindowModelData, BonusGeneratorWindowView> {
    void Init() override;
    void Hide() override;

    Dependency<WorkerTimersContainer> Timers{this};
    Dependency<UserDataContainer> UserData{this};
};

} // namespace Tallow
