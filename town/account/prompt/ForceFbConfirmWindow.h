#pragma once
#include "data/state/UserDataContainer.h"
#include "platform/interface/Text.h"
#include "ui/hud/CollectCoinsCommand.h"
#include "ui/hud/PlayerResourcesUI.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct ForceFbConfirmWindowViewData {
    int Reward = 0;
};

/// Thanks the player for signing in. He has the gold already: what flies and is counted is only show.
class ForceFbConfirmWindow : public BaseWindowViewWithData<ForceFbConfirmWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/ForceFbConfirm";

private:
    void OnAwake() override {
        _nextButton->AddListener([this] { Tasks().Run(CoinsCollected()); });
    }
    void OnShow() override;
    void OnHide() override;
    void HideTap_Handler() override { Tasks().Run(CoinsCollected()); }
    Task<> CoinsCollected();
    /// That share of the gold has reached the counter.
    void Land(float share);

    Field<Handle<CustomButton>> _nextButton{this, "Next"};
    Field<Handle<Text>> _priceLabel{this, "Price"};
    Dependency<ICollectCoinsCommand> CollectCoinsCommand{this};
    Dependency<PlayerResourcesUI> Wallet{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    bool _coinsCollected = false;
    int _landed = 0; // of the reward
};

class ForceFbConfirmWindowModel : public BaseWindowModelWithoutData<ForceFbConfirmWindow> {
    void Init() override;
};

} // namespace Tallow
