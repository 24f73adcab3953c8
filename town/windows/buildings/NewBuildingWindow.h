#pragma once
#include "data/story/BuildingSavesDataGetter.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "town/windows/buildings/AnnouncingWindowView.h"
#include "town/windows/buildings/BuildingWindowsData.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// A building's picture with a few words, and the helpers that the story brings it, sooner or later.
class NewBuildingWindowContentManager : public Component {
public:
    void DrawContent(BuildingType building, const std::string& description,
                     const BuildingSavesDataGetter& story);

private:
    Field<Handle<Image>> _supportWorkerIcon{this, "SupportWorkerIcon"}, _amuletIcon{this, "AmuletIcon"},
        _bonusGeneratorIcon{this, "BonusGeneratorIcon"}, _contextIcon{this, "ContextIcon"};
    Field<Handle<Text>> _contentText{this, "ContentText"}, _descriptionText{this, "DescriptionText"};
};

/// Announces a building, or its next stage, which the town counts as built by then. A tap beside it does
/// nothing.
class NewBuildingWindowView : public AnnouncingWindowView<BaseWindowViewWithData<NewBuildingData>> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/NewBuildingWindow";

private:
    void OnShow() override;
    void HideTap_Handler() override {}

    Field<Handle<Text>> _btnText{this, "ButtonText"}, _title{this, "Title"};
    Field<Handle<NewBuildingWindowContentManager>> _withSmallImage{this, "WithSmallImage"},
        _withBigImage{this, "WithBigImage"};
    Dependency<BuildingSavesDataGetter> Story{this};
};

class NewBuildingWindowModel : public BaseWindowModelWithData<NewBuildingData, NewBuildingWindowView> {
    void Init() override;
    void Hide() override;
};

} // namespace Tallow
