/*
 * Lets the player try skins on a decoration and then keep or drop the choice. Show builds the
 * items and slides the panel in, a tap changes the skin on the decoration at once, and accepting
 * pays and stores while closing puts the saved skin back. Both exits go through Hide, and the
 * items are destroyed once the slide out has ended. _activeItem ties this together: while it is
 * empty, taps and opening windows are ignored.
 */
#include "town/skins/ChooseDecorPanel.h"

#include "data/resources/DecorSkinsContainer.h"
#include "platform/interface/RectTransform.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "toolkit/audio/AudioClipNames.h"
#include "town/skins/ChooseDecorPanelTutorial.h"
#include "ui/hud/HudEvents.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

REGISTER_COMPONENT(ChooseDecorItem);
REGISTER_COMPONENT(ChooseDecorPanel);

static constexpr float PanelAway = -500, PanelSlideTime = 0.5f;

void ChooseDecorItem::Init(const DecorSkinItemData& data) {
    _data = data;
    _price->SetValue(std::to_string(data.price));
    _image->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(data.spriteName));
    _button->AddListener([this] { _data.callback(*this); });
    Deactivate();
}

void ChooseDecorItem::SetChosen(bool isChosen) {
    _activeBackground->SetActive(isChosen);
    _priceRoot->SetActive(isChosen && Price() > 0);
}

void ChooseDecorPanel::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _closeBtn->AddListener(Bind(this, &ChooseDecorPanel::OnCloseBtnClick));
    _acceptBtn->AddListener(Bind(this, &ChooseDecorPanel::OnAcceptButtonClick));
    RectTransform::Of(Object()).SetPosition({0, PanelAway});
    _listening.push_back(EventsBus::Listen<LevelEventsDoneEvent>([this] { _isAvailable = true; }));
    _listening.push_back(EventsBus::Listen<OpenWindowEvent>([this] {
        if (_activeItem) MakeWayForWindow(true);
    }));
    // Also a window that is dropped with others tells of its end.
    _listening.push_back(
        EventsBus::Listen<CustomCloseWindowEvent>([this](const CustomCloseWindowEvent& event) {
            if (!event.IsAnyWindowOpened) MakeWayForWindow(false);
        }));
    _listening.push_back(EventsBus::Listen<WindowClosedEvent>([this](const WindowClosedEvent& event) {
        if (event.IsAnyWindowOpened || !_activeItem) return;
        MakeWayForWindow(false);
        Touch::SetMultiTouch(false);
    }));
}

void ChooseDecorPanel::Show(const DecorationData& data, bool isFree, DecorPanelSource source,
                            HideCallback onHide) {
    _openSource = source;
    _hideCallback = std::move(onHide);
    _decoration = data;
    _closeBtn->Object().SetActive(!isFree);
    // Reads _decoration, so that is set first. It throws when there are no skins, and at this
    // point the panel isn't yet marked as showing and the town's input isn't yet blocked.
    BuildItems(isFree);
    _isShowing = true;
    Audio->Execute<PlayEffectCommand>(AudioClipNames::WindowAppear);
    Touch::SetMultiTouch(false);
    EventsBus::Publish(BlockInputMovementEvent{true});
    Slide(true);
}

Task<> ChooseDecorPanel::ShowAndWaitClosed(DecorationData data, HideCallback onHide) {
    Show(data, true, DecorPanelSource::Auto, std::move(onHide));
    _tutorial->TryShowTutorial(*this);
    co_await Until([panel = Handle(this)] { return panel && !panel->IsShowing(); });
}

void ChooseDecorPanel::BuildItems(bool isFree) {
    const std::string key = _decoration.GetKey();
    const auto* skins = DecorSkinsContainer::Instance()->GetDecorSkinsByKey(key);
    // Skin 0 must exist: it is the fallback for _savedSkin, which therefore names one of the items
    // built below and leaves _activeItem set for the last line.
    if (!skins || !skins->contains(0)) throw NotFoundError("There are no skins of " + key);
    const DecorationSkinsData& owned = UserData->decorationSkinsData;
    // A stored skin that the container doesn't have becomes 0: with skins 0 to 3 and a stored 5,
    // _savedSkin is 0.
    _savedSkin = skins->contains(owned.GetSkin(key)) ? owned.GetSkin(key) : 0;
    for (const auto& [index, skin] : *skins) {
        ChooseDecorItem& item = _itemTemplate->Instantiate(_decorsBlock.Value.Get());
        item.Object().SetName(Format("Skin{0}", index));
        item.Init({.skinIndex = index,
                   .price = isFree || owned.IsSkinAvailable(key, index) ? 0 : skin.Price,
                   .spriteName = index == 0 ? key : Format("{0}_{1}", key, index),
                   .callback = Bind(this, &ChooseDecorPanel::OnItemClick)});
        _items.emplace_back(&item);
        if (index == _savedSkin) _activeItem = &item;
    }
    _activeItem->Activate();
}

bool ChooseDecorPanel::IsTryingOn() const { return _activeItem->SkinIndex() != _savedSkin; }

void ChooseDecorPanel::OnItemClick(ChooseDecorItem& item) {
    if (!_activeItem || _activeItem == &item) return;
    Decorations->ChangeSkinImmediate(_decoration, item.SkinIndex(), true, true);
    std::exchange(_activeItem, &item)->Deactivate();
    item.Activate();
    OnItemClickEvent.Raise();
}

void ChooseDecorPanel::OnAcceptButtonClick() {
    if (!_activeItem) return;
    const std::string key = _decoration.GetKey();
    const int skin = _activeItem->SkinIndex(), price = _activeItem->Price();
    // At price 0 the && stops before SpendGold. When spending fails, the bank window is asked for
    // and the choice stays as it was, so the player can accept again.
    if (price > 0 && !Profile->SpendGold(price, Format("buy_decor_{0}_{1}", key, skin)))
        return Monetization->ShowBankWindow(*OpenWindowCommand, "chooseDecorPanel");

    UserData->decorationSkinsData.AddSkin(key, skin);
    // Raised before the save because the tutorial, when it listens, marks itself done in the same
    // decorationSkinsData, so this save covers both.
    OnAcceptButtonClickEvent.Raise();
    UserData->SaveData(UserDataContainer::OnlyChanged);
    Synchronization->StartSynchronization();
    if (_openSource == DecorPanelSource::Auto) {
        Decorations->OnDecorInstantiated(_decoration);
    } else if (IsTryingOn()) {
        Decorations->GetView(_decoration).AppearWithEffectAsync();
        Audio->Execute<PlayEffectCommand>(AudioClipNames::DecorationAppear);
    }
    // Comes last, since it empties _activeItem, which IsTryingOn reads above.
    Hide();
}

void ChooseDecorPanel::OnCloseBtnClick() {
    if (!_activeItem) return;
    if (IsTryingOn()) Decorations->ChangeSkinImmediate(_decoration, _savedSkin, false, false);
    Hide();
}

void ChooseDecorPanel::Hide() {
    _activeItem = nullptr;
    // Otherwise the next closing window would find a panel waiting to return and slide it in
    // again.
    _needRestorePanel = false;
    Touch::SetMultiTouch(true);
    _hideCallback(_decoration);
    EventsBus::Publish(BlockInputMovementEvent{false});
    // After a Tooltip opening the HUD stays out, because OnHidden goes back to the bubbles; after
    // Auto it also stays out when NewDayOnThisLevel is true.
    if (_openSource == DecorPanelSource::Default ||
        (_openSource == DecorPanelSource::Auto && !Days->NewDayOnThisLevel()))
        EventsBus::Publish(ShowHudEvent{true});
    Audio->Execute<PlayEffectCommand>(AudioClipNames::WindowDisappear);
    Slide(false);
}

void ChooseDecorPanel::OnHidden() {
    _isShowing = false;
    for (const auto& item : std::exchange(_items, {})) item->Object().Destroy();
    EventsBus::Publish(HideChooseDecorPanelEvent{});
    if (_openSource != DecorPanelSource::Tooltip) return;
    EventsBus::Publish(ShowWalletEvent{false});
    Decorations->ShowDecorationTooltips(false);
}

void ChooseDecorPanel::MakeWayForWindow(bool isAway) {
    // The exchange returns the old state, so a second window opening over the first causes no
    // second slide.
    if (std::exchange(_needRestorePanel, isAway) == isAway) return;
    EventsBus::Publish(ShowWalletEvent{!isAway});
    Slide(!isAway);
}

void ChooseDecorPanel::Slide(bool isIn) {
    const Handle<RectTransform> panel = &RectTransform::Of(Object());
    _slide.Kill();
    // Starts from the present height, so a slide reversed at y -200 goes on from -200 without a
    // jump.
    _slide = Tween::Value(panel->Position().y, isIn ? 0 : PanelAway, PanelSlideTime, [panel](float y) {
        if (panel) panel->SetPosition({0, y});
    });
    _slide.SetEase(isIn ? Ease::OutQuart : Ease::InQuad).OnEnd([self = Handle(this), isIn] {
        if (self && isIn) EventsBus::Publish(ShowChooseDecorPanelEvent{});
        // Tells a real hide from making way for a window: in the latter case _activeItem is still
        // set and the items stay.
        if (self && !self->_activeItem) self->OnHidden();
    });
}

} // namespace Tallow
