#pragma once

#include "data/config/DataLoaderDictionaryContainer.h"
#include "data/config/packs/AmuletTextsConfig.h"
#include "data/story/CameraData.h"
#include "data/town/FreeContentContainers.h"
#include "data/town/SupportState.h"
#include "platform/core/Task.h"

namespace Tallow {

class BaseAmuletView;

/// An amulet on its building in the town.
class IAmuletModel {
public:
    virtual ~IAmuletModel() = default;

    virtual void Init(BaseAmuletView& view) = 0;
    virtual void ShowInactiveState() = 0;
    /// Out of sight while its building changes, and back.
    virtual void FadeIn() = 0;
    virtual void FadeOut() = 0;
    virtual void ShowActiveState() = 0;
    /// It wakes before the player's eyes.
    virtual Task<> SetActiveAwaitable() = 0;
    virtual void Hide() = 0;
};

/// The amulets that this scene has opened, by their buildings. Any other is closed, bought or not.
class AmuletsContainer : public IDependent {
public:
    /// Drops the models; what was opened stays so.
    void Init();
    /// `cameras`: one for each stage of the building. A second amulet for a building is an error.
    void AddAmulet(BuildingType building, std::shared_ptr<IAmuletModel> model,
                   std::vector<CameraData> cameras);

    std::shared_ptr<IAmuletModel> GetModel(BuildingType building) const;
    bool IsBought(BuildingType building) const { return UserData->bonusesData.IsHaveAmulet(int(building)); }
    SupportState GetState(BuildingType building) const;
    /// It is the player's from now on.
    void OnAmuletActivated(BuildingType building) { UserData->bonusesData.AddAmulet(int(building)); }
    /// The default one for a stage that has none.
    CameraData GetCameraData(BuildingType building, int buildingLevel) const;

private:
    Dependency<UserDataContainer> UserData{this};
    Dependency<FreeAmuletsContentContainer> FreeAmulets{this};

    std::set<BuildingType> _openedAmulets;
    OrderedMap<BuildingType, std::shared_ptr<IAmuletModel>> _amuletModels;
    OrderedMap<BuildingType, std::vector<CameraData>> _amuletsCameraData;
};

/// What is said about each amulet, by its building's name. A building without texts is an error.
class AmuletTextsContainer : public DataLoaderDictionaryContainer<std::string, AmuletTextData>,
                             public IDependent {
public:
    void OnInjected() override { Init(); }
};

} // namespace Tallow
