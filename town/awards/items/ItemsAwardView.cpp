/*
 * Lays a gift's items out in a row, pops them up in turn and sends them off to the player. SetData
 * has to run first: it fills in the dependencies and the cells that the later steps walk over. On
 * disposal, gold marked to fly goes through FlyCoins and is waited for, while anything else goes
 * to FlyItem, where each subclass picks the target.
 */
#include "town/awards/items/ItemsAwardView.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "ui/hud/HudEvents.h"

namespace Tallow {

REGISTER_COMPONENT(ItemsAwardView);
REGISTER_COMPONENT(EventItemsAwardView);

void BaseItemsAwardView::SetData(const ItemsAwardViewData& data) {
    DIContainerShell::BuildUp(*this);
    const int count = int(data.Items.size());
    ItemsActivator::Activate(*_root, _items, count, [this] { return &_cell->Instantiate(*_root); });
    for (int i = 0; i < count; ++i) {
        CountableSpriteAwardItem& cell = *_items[size_t(i)];
        cell.Init(data.Items[size_t(i)]);
        // Centres the row on the root: three cells stand at -1, 0 and 1 times the spacing, two at
        // -0.5 and 0.5.
        cell.Object().SetLocalPosition({(float(i) - float(count - 1) / 2) * _spacing, 0, 0});
    }
}

void BaseItemsAwardView::ShowAsync() {
    Log().Info("ShowAsync");
    Object().SetActive(true);
    for (size_t i = 0; i < _items.size(); ++i) _items[i]->ShowAnimation(float(i) * _showInterval);
}

Task<> BaseItemsAwardView::DisposeAwaitable() {
    for (int i = 0; i < int(_items.size()); ++i) {
        CountableSpriteAwardItem& cell = *_items[size_t(i)];
        if (cell.Data().FliesAsCoins) {
            co_await FlyCoins(cell, i);
        } else {
            cell.DisableCountImage();
            // Not waited for; the delay grows with the index, so the items leave one by one.
            FlyItem(cell.Object(), _itemFlight, _itemFlight->DelaySecondMoveItem * float(i));
        }
    }
    co_await Seconds(_lingering);
}

Task<> BaseItemsAwardView::FlyCoins(CountableSpriteAwardItem& cell, int index) {
    const int gold = cell.Data().Count, coins = GetCountOperation(gold);
    // Less than 20 gold makes no coin. Leaving here keeps the counter at the granted sum and
    // spares the division below a zero.
    if (coins <= 0) co_return;
    // The whole sum comes off the shown counter, and the loop puts back exactly as much.
    Resources->SubstractGoldValue(gold);
    EventsBus::Publish(ShowWalletEvent{true}); // the HUD may be away; the screen's end takes it back
    cell.DisableCountImage();
    for (int left = coins - 1; left >= 0; --left) {
        AnimateCoinReward& coin = _animateItem->Instantiate(&Object());
        coin.Object().SetPosition(cell.Object().Position());
        const auto land = [&coin] {
            EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CoinsTickSound);
            coin.DisableView();
            coin.Object().Destroy();
        };
        MoveIconHelper::MoveCoinIcon(coin.Object(), cell.Object().Position(),
                                     Resources->GoldIconTransform().Position(), _coinFlight, land, index);
        if (left == 0) cell.DisableImage();
        // The last coin carries the remainder: 47 gold makes two coins, worth 23 and 24. The
        // counter rises as a coin takes off, not as it lands.
        Resources->AddGoldValue(gold / coins + (left == 0 ? gold % coins : 0));
        co_await Seconds(0.1);
    }
}

void ItemsAwardView::FlyItem(SceneObject& item, const BonusMoveSetting& flight, float delay) {
    MoveIconHelper::MoveBonusIcon(item, PlayButton->Object(), flight, delay,
                                  Bind(&*PlayButton, &OpenM3Button::PlayShakeAnimation));
}

void EventItemsAwardView::FlyItem(SceneObject& item, const BonusMoveSetting& flight, float delay) {
    MoveIconHelper::MoveBonusIcon(item, **_boostersTarget, flight, delay);
}

} // namespace Tallow
