#pragma once
#include "data/IDataSynchronizationService.h"
#include "data/economy/GameContentService.h"
#include "data/state/UserDataContainer.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "town/gifts/GiftCoins.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct UpdateLetterData {
    std::shared_ptr<const Sprite> UpdateLetterImage;
    std::string Description; // {0} is the player's name
    std::string Header, UpdateLetterWishesText;
    PackageContent Reward;
};

/// What is new in this version, with a gift. The version is settled with the gift, in the same save.
class UpdateLetterWindowView : public BaseWindowViewWithData<UpdateLetterData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/UpdateLetterWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    Task<> GetButtonListener();

    Field<Handle<Image>> _updateLetterImage{this, "Image"};
    Field<Handle<Text>> _header{this, "Header"}, _updateLetterDescription{this, "Description"},
        _updateLetterWishesText{this, "Wishes"}, _rewardText{this, "Count"};
    Field<Handle<SceneObject>> _coinTransform{this, "Coin"};
    Field<Handle<CustomButton>> _getButton{this, "GetButton"};
    Dependency<UserDataContainer> UserData{this};
    Dependency<IGameContentService> ContentService{this};
    Dependency<IDataSynchronizationService> Synchronization{this};
    Dependency<GiftCoins> Coins{this};
    bool _isTaken = false;
};

/// Takes the texts and the picture of this version, such as "update_pic_2_4_0", or else the default ones.
class UpdateLetterWindowModel : public BaseWindowModelWithData<UpdateLetterData, UpdateLetterWindowView> {
    void Init() override;
};

} // namespace Tallow
