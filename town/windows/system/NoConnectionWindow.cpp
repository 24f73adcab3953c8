/*
 * Loads the pictures and texts for one kind of lost connection, then puts them on the window. Load
 * fills viewData and OnShow copies it into the fields.
 */
#include "town/windows/system/NoConnectionWindow.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Text.h"

namespace Tallow {

REGISTER_COMPONENT(NoConnectionWindowView);

Task<> NoConnectionWindowModel::Load() {
    // The icon and both text keys are built from this name: a name X gives icon_X, no_X_title and
    // no_X_description, so a new type needs all three.
    const std::string type = EnumName(modelData);
    const std::string banner = "banner_connectionlost", icon = "icon_" + type;
    _banner = AssetLoadManager->ReleaseAtEnd(banner);
    _icon = AssetLoadManager->ReleaseAtEnd(icon);
    // Both setters write through this, so the model must live until the loads are over.
    auto setBanner = [this](std::shared_ptr<const Sprite> sprite) { viewData.BannerImage = sprite; };
    auto setIcon = [this](std::shared_ptr<const Sprite> sprite) { viewData.ConnectionTypeImage = sprite; };
    co_await AssetLoadManager->LoadSpriteAsync(banner, setBanner);
    co_await AssetLoadManager->LoadSpriteAsync(icon, setIcon);
    viewData.HeaderText = LocalizationExtensions::Localize(Format("no_{0}_title", type));
    viewData.DescriptionText = LocalizationExtensions::Localize(Format("no_{0}_description", type));
}

void NoConnectionWindowView::OnShow() {
    BaseWindowView::OnShow();
    _bannerImage->SetSprite(viewData.BannerImage);
    _connectionTypeImage->SetSprite(viewData.ConnectionTypeImage);
    _header->SetValue(viewData.HeaderText);
    _description->SetValue(viewData.DescriptionText);
}

} // namespace Tallow
