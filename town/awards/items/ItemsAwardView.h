#pragma once
#include "toolkit/ornaments/Ornaments.h"
#include "town/awards/items/BaseAwardView.h"
#include "town/awards/items/CountableSpriteAwardItem.h"
#include "town/hud/OpenM3Button.h"
#include "ui/hud/PlayerResourcesUI.h"

namespace Tallow {

/// A row of things that pop up one after another, and in the end fly to the player. Gold that flies as coins
/// has been granted by then: the counter steps back and counts it in.
class BaseItemsAwardView : public BaseAwardViewWithData<ItemsAwardViewData>, public IDependent {
public:
    void SetData(const ItemsAwardViewData& data) override;
    void ShowAsync() override;
    Task<> DisposeAwaitable() override;
    /// How many coins fly for so much gold.
    virtual int GetCountOperation(int gold) const { return gold / GoldPerCoin; }

protected:
    static constexpr int GoldPerCoin = 20;
    virtual void FlyItem(SceneObject& item, const BonusMoveSetting& flight, float delay) = 0;

private:
    Task<> FlyCoins(CountableSpriteAwardItem& cell, int index);

    Field<Handle<SceneObject>> _root{this, "Root"};
    Field<TemplateOf<CountableSpriteAwardItem>> _cell{this, "Cell"};
    Field<TemplateOf<AnimateCoinReward>> _animateItem{this, "AnimateItem"};
    Field<float> _spacing{this, "Spacing"}, _showInterval{this, "ShowInterval"};
    Field<float> _lingering{this, "Lingering"}; // seconds from the last take-off to the screen's end
    Field<BonusMoveSetting> _itemFlight{this, "ItemFlight"};
    Field<ExtraCoinAnimationSettings> _coinFlight{this, "CoinFlight"};

    Dependency<PlayerResourcesUI> Resources{this};
    ItemsActivator::Items<CountableSpriteAwardItem> _items;
};

/// In the town: things fly into the play button.
class ItemsAwardView : public BaseItemsAwardView {
    void FlyItem(SceneObject& item, const BonusMoveSetting& flight, float delay) override;

    Dependency<OpenM3Button> PlayButton{this};
};

/// In an event: they fly to a place of the template's, and gold takes no more than ten coins.
class EventItemsAwardView : public BaseItemsAwardView {
public:
    int GetCountOperation(int gold) const override { return std::min(gold / GoldPerCoin, 10); }

private:
    void FlyItem(SceneObject& item, const BonusMoveSetting& flight, float delay) override;

    Field<Handle<SceneObject>> _boostersTarget{this, "BoostersTarget"};
};

} // namespace Tallow
