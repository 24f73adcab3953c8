#pragma once
#include "data/IDataSynchronizationService.h"
#include "data/resources/NewDayTracker.h"
#include "data/resources/PlayerProfile.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/scene/Template.h"
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/controls/CustomButton.h"
#include "town/map/decorations/DecorationController.h"
#include "ui/IMonetizationService.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

class ChooseDecorItem;
class ChooseDecorPanelTutorial;

/// The panel has slid out, and its items are gone.
struct HideChooseDecorPanelEvent {};

struct DecorSkinItemData {
    int skinIndex = 0, price = 0;
    std::string spriteName;
    Delegate<void(ChooseDecorItem&)> callback;
};

/// One skin on the panel. It shows its price while it is the chosen one.
class ChooseDecorItem : public Component {
public:
    void Init(const DecorSkinItemData& data);
    int SkinIndex() const { return _data.skinIndex; }
    int Price() const { return _data.price; }
    void Activate() { SetChosen(true); }
    void Deactivate() { SetChosen(false); }

private:
    void SetChosen(bool isChosen);

    Field<Handle<Image>> _image{this, "Image"};
    Field<Handle<Text>> _price{this, "Price"};
    Field<Handle<CustomButton>> _button{this, "Button"};
    Field<Handle<SceneObject>> _priceRoot{this, "PriceRoot"}, _activeBackground{this, "ActiveBackground"};
    DecorSkinItemData _data;
};

/// Slides up with a decoration's skins. A tap tries one on; only accepting it costs and stores anything.
class ChooseDecorPanel : public Component, public IDependent, public IChooseDecorPanel {
public:
    /// A skin has been tried on; one has been accepted.
    Event<> OnItemClickEvent, OnAcceptButtonClickEvent;

    bool IsShowing() const override { return _isShowing; }
    bool IsAvailable() const override { return _isAvailable; }
    void Show(const DecorationData& data, bool isFree, DecorPanelSource source, HideCallback onHide) override;
    Task<> ShowAndWaitClosed(DecorationData data, HideCallback onHide) override;

    void OnCreated() override;

private:
    void BuildItems(bool isFree);
    void OnItemClick(ChooseDecorItem& item);
    void OnAcceptButtonClick();
    void OnCloseBtnClick();
    bool IsTryingOn() const;
    void Hide();
    void OnHidden();
    void MakeWayForWindow(bool isAway);
    /// Takes the place of the slide under way.
    void Slide(bool isIn);

    Field<Handle<CustomButton>> _closeBtn{this, "CloseButton"}, _acceptBtn{this, "AcceptButton"};
    Field<Handle<SceneObject>> _decorsBlock{this, "DecorsBlock"};
    Field<TemplateOf<ChooseDecorItem>> _itemTemplate{this, "ItemTemplate"};
    Field<Handle<ChooseDecorPanelTutorial>> _tutorial{this, "Tutorial"};

    Dependency<DecorationController> Decorations{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<PlayerProfile> Profile{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<IMonetizationService> Monetization{this};
    Dependency<NewDayTracker> Days{this};
    Dependency<IAudioCommandsExecuter> Audio{this};
    Dependency<IDataSynchronizationService> Synchronization{this};

    DecorationData _decoration;
    DecorPanelSource _openSource = DecorPanelSource::Default;
    HideCallback _hideCallback;
    std::vector<Handle<ChooseDecorItem>> _items;
    Handle<ChooseDecorItem> _activeItem; // none from the beginning of the slide out
    int _savedSkin = 0;
    bool _isShowing = false, _isAvailable = false, _needRestorePanel = false;
    Tween _slide;
    std::vector<Subscription> _listening;
};

} // namespace Tallow
