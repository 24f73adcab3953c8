/*
 * Holds the window for a new area in three layers: the window with its banner and texts, the
 * container of the row, and the item for one building. Data passes down from the model to the
 * view, on to the container and to the items, and nothing comes back up.
 */
#pragma once
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/scene/Template.h"
#include "town/windows/buildings/AnnouncingWindowView.h"
#include "town/windows/buildings/BuildingWindowsData.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// One building of an area.
class UnlockAreaItem : public Component {
public:
    void SetData(BuildingType type);

private:
    Field<Handle<Image>> _image{this, "Image"};
    Field<Handle<Text>> _buildingTitle{this, "BuildingTitle"};
};

/// The row of them.
class UnlockAreaItemContentContainer : public Component {
public:
    /// In place of those before.
    void Draw(const std::vector<BuildingType>& types);
    // Destroys the items' scene objects and forgets their handles; Draw starts with it.
    void ClearContainerViews();

private:
    UnlockAreaItem& BuildItemContentView(BuildingType type);

    // Each item is a copy of this, placed under the container's own object.
    Field<TemplateOf<UnlockAreaItem>> _itemTemplate{this, "ItemTemplate"};
    // The items of the last Draw, kept so that they can be destroyed.
    std::vector<Handle<UnlockAreaItem>> _views;
};

/// Announces an area that is about to open, with its buildings.
class UnlockAreaWindowView : public AnnouncingWindowView<BaseWindowViewWithData<UnlockAreaWindowData>> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/UnlockAreaWindowView";

private:
    void OnShow() override;

    Field<Handle<Image>> _bannerImage{this, "BannerImage"};
    Field<Handle<Text>> _description{this, "Description"}, _header{this, "Header"};
    Field<Handle<UnlockAreaItemContentContainer>> _contentContainer{this, "ContentContainer"};
};

class UnlockAreaWindowModel : public BaseWindowModelWithData<UnlockAreaWindowData, UnlockAreaWindowView> {
    void Init() override;
    // Reads modelData, so it needs nothing that Init has yet to put into viewData.
    std::string GetUnlockAreaDescription() const;
};

} // namespace Tallow
