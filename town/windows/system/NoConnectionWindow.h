/*
 * Joins a model whose data is just a ConnectionType to a window with a banner, an icon and two
 * texts. Show hands the Load task to ShowAfter instead of calling the base, and OnShow then relies
 * on the viewData that Load has filled.
 */
#pragma once
#include "framework/helpers/AssetLoadManager.h"
#include "platform/interface/Text.h"
#include "town/windows/system/SystemWindowsData.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct NoConnectionWindowViewData {
    std::shared_ptr<const Sprite> BannerImage, ConnectionTypeImage;
    std::string HeaderText, DescriptionText;
};

/// Tells that the network or a sign-in can't be had.
class NoConnectionWindowView : public BaseWindowViewWithData<NoConnectionWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/NoConnectionWindow";

private:
    void OnAwake() override {
        _okButton->AddListener(Bind(this, &NoConnectionWindowView::HideClick_Handler));
    }
    void OnShow() override;

    Field<Handle<CustomButton>> _okButton{this, "OkButton"};
    Field<Handle<Image>> _bannerImage{this, "Banner"};
    Field<Handle<Image>> _connectionTypeImage{this, "Icon"};
    Field<Handle<Text>> _header{this, "Header"};
    Field<Handle<Text>> _description{this, "Description"};
};

class NoConnectionWindowModel : public BaseWindowModelWithData<ConnectionType, NoConnectionWindowView> {
    void Show() override { ShowAfter(Load()); }
    Task<> Load();

    // The qualified name is needed, since the member bears the name of its own type.
    Dependency<Tallow::AssetLoadManager> AssetLoadManager{this};
    // Members rather than locals of Load, so that they last as long as the model.
    Subscription _banner, _icon;
};

} // namespace Tallow
