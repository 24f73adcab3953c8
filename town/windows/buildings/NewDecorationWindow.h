/*
 * Declares the window for a decoration that the player has earned: it is opened with a key, the
 * model turns that into a sprite and a title, and the view draws them.
 */
#pragma once
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "town/windows/buildings/AnnouncingWindowView.h"
#include "town/windows/buildings/BuildingWindowsData.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

// The order of the fields matters, since the model's Init fills them by position.
struct NewDecorationWindowViewData {
    std::shared_ptr<const Sprite> sprite;
    std::string title;
};

/// Shows the decoration that the player has earned, before it is put up.
class NewDecorationWindowView
    : public AnnouncingWindowView<BaseWindowViewWithData<NewDecorationWindowViewData>> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/NewDecorationWindow";

private:
    void OnShow() override;

    // Drawn at its sprite's own size, unless that is under 150 high.
    Field<Handle<Image>> _decorationImage{this, "DecorationImage"};
    Field<Handle<Text>> _decorationTitle{this, "DecorationTitle"};
};

class NewDecorationWindowModel
    : public BaseWindowModelWithData<NewDecorationWindowModelData, NewDecorationWindowView> {
    void Init() override;
};

} // namespace Tallow
