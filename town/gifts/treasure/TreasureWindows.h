/*
 * Declares the two windows of the chest, each as a view with the data it draws and a model that
 * prepares it. The window of the open chest doesn't check the ready time again, so whoever opens
 * it has to know that the clock has run out.
 */
#pragma once
#include "data/IDataSynchronizationService.h"
#include "data/economy/GameContentService.h"
#include "platform/interface/Text.h"
#include "town/gifts/GiftCoins.h"
#include "town/gifts/treasure/TreasureControllers.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

// Empty, as the model takes what it needs from the user data.
struct TreasureWindowModelData {};

struct TreasureWindowViewData {
    // Unix time in seconds, copied in the model's Init; a later change of the ready time doesn't
    // reach an open window.
    int EndTime = 0;
};

/// The locked chest with its countdown. At zero it makes way for the open one.
class TreasureWindowView : public BaseWindowViewWithData<TreasureWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/TreasureWindowView";

    void OnUpdate() override;

private:
    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    // Overridden to do nothing, so that this handler doesn't hide the window.
    void HideTap_Handler() override {}
    Task<> ShowGetRewardWindow();

    Field<Handle<CustomButton>> _okButton{this, "OkButton"};
    Field<Handle<Text>> _timerLabel{this, "TimerLabel"};
    Dependency<TreasureMapContainer> Chest{this};
    Dependency<TreasureTimeController> Watch{this};
    // True outside of a show, so OnUpdate leaves the label alone before OnShow and after OnHide.
    bool _stopTimer = true;
};

class TreasureWindowModel : public BaseWindowModelWithData<TreasureWindowModelData, TreasureWindowView> {
    void Init() override;

    Dependency<UserDataContainer> UserData{this};
};

struct TreasureReadyWindowViewData {
    PackageContent Reward;
};

/// The open chest. It counts as taken with the grant, in the same save.
class TreasureReadyWindowView : public BaseWindowViewWithData<TreasureReadyWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/TreasureReadyWindowView";

private:
    void OnAwake() override;
    void OnShow() override;
    void HideTap_Handler() override {}
    Task<> GetReward();

    Field<Handle<CustomButton>> _getRewardButton{this, "GetButton"};
    Field<Handle<Text>> _contentCount{this, "Count"};
    Field<Handle<SceneObject>> _coinTransform{this, "Coin"};
    Dependency<IGameContentService> ContentService{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<IDataSynchronizationService> Synchronization{this};
    Dependency<GiftCoins> Coins{this};
    // Set by the first tap on the button and cleared by OnShow.
    bool _clicked = false;
};

class TreasureReadyWindowModel : public BaseWindowModelWithoutData<TreasureReadyWindowView> {
    void Init() override;
};

} // namespace Tallow
