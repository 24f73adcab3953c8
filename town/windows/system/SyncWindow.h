#pragma once
#include "framework/helpers/AssetLoadManager.h"
#include "platform/interface/Text.h"
#include "town/windows/system/SystemWindowsData.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// One of the two farms to choose from: its level, its gold, and a button that changes with the choice.
class SyncWindowPanel : public Component {
public:
    /// What differs between waiting, being chosen, and seeing the other one chosen.
    struct Look {
        std::string TextKey;
        std::shared_ptr<Material> TextMaterial;
        std::shared_ptr<const Sprite> Panel, Button, Icon;
    };

    void Init(const std::string& level, const std::string& gold, Delegate<void()> onClick);
    void SetDefault() { Wear(_default, false, 1); }
    void SetConfirmation() { Wear(_confirmation, true, 1); }
    void SetCancel() { Wear(_cancel, false, 0.5f); }

private:
    void Wear(const Look& look, bool isChosen, float opacity);

    Field<Handle<Text>> _level{this, "Level"}, _gold{this, "Gold"}, _buttonText{this, "ButtonText"};
    Field<Handle<Image>> _panel{this, "Panel"}, _button{this, "Button"}, _icon{this, "Icon"};
    Field<Handle<SceneObject>> _confirmIcon{this, "ConfirmIcon"};
    Field<Handle<CanvasGroup>> _group{this, "Group"};
    Field<Handle<CustomButton>> _confirmButton{this, "ConfirmButton"};
    Field<Look> _default{this, "Default"}, _confirmation{this, "Confirmation"}, _cancel{this, "Cancel"};
};
BOOST_DESCRIBE_STRUCT(SyncWindowPanel::Look, (), (TextKey, TextMaterial, Panel, Button, Icon))

struct SyncWindowViewData {
    std::string Level, Gold, CurrentLevel, CurrentGold;
    Delegate<void()> onLoadClickHandler, onLeaveClickHandler;
    std::shared_ptr<const Sprite> BannerImage;
};

/// The server's progress or the device's. A choice takes two taps on one panel; a tap on the other one in
/// between takes the first back.
class SyncWindowView : public BaseWindowViewWithData<SyncWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/SyncWindow";

private:
    enum class Choice { None, Load, Leave };

    void OnShow() override;
    void OnTap(Choice choice);
    void Arm(Choice choice);

    Field<Handle<SyncWindowPanel>> _loadPanel{this, "LoadPanel"}, _leavePanel{this, "LeavePanel"};
    Field<Handle<Text>> _descriptionText{this, "Description"};
    Field<Handle<SceneObject>> _attentionIcon{this, "AttentionIcon"};
    Field<Handle<Image>> _banner{this, "Banner"};
    Choice _armed = Choice::None;
};

class SyncWindowModel : public BaseWindowModelWithData<SyncWindowData, SyncWindowView> {
    void Init() override;
    void Show() override;
    void OnLoadClick();
    void OnLeaveClick();

    Dependency<Tallow::AssetLoadManager> AssetLoadManager{this};
    Subscription _banner;
};

} // namespace Tallow
