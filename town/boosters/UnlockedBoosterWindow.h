/*
 * Splits the window in two: the model takes a package number and fills UnlockedWindowViewData, and
 * the view only displays what it finds there.
 */
#pragma once

#include "match3/session/start/StartWindowsData.h"
#include "platform/interface/Text.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct UnlockedWindowViewData {
    // Shared ownership keeps the sprite alive for as long as this data holds it.
    std::shared_ptr<const Sprite> Image;
    std::string ContentText;
};

/// Announces a booster that the player can take from now on.
class UnlockedBoosterWindowView : public BaseWindowViewWithData<UnlockedWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/UnlockedBoosterWindow";

private:
    void OnAwake() override;
    void OnShow() override;

    Field<Handle<Image>> _image{this, "Image"};
    Field<Handle<Text>> _contentText{this, "ContentText"};
    Field<Handle<CustomButton>> _continueButton{this, "ContinueButton"};
};

// The first template argument is what the opener passes in, the second the view that this model
// fills.
class UnlockedBoosterWindowModel
    : public BaseWindowModelWithData<UnlockedBoosterWindowModelData, UnlockedBoosterWindowView> {
    void Init() override;
};

} // namespace Tallow
