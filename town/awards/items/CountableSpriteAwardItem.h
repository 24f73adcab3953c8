/*
 * One cell in a gift's row: Init fills it, the animation calls start a clip and return at once,
 * and the disabling calls strip parts off it when its contents leave for the player.
 */
#pragma once
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "toolkit/controls/ItemsActivator.h"
#include "town/awards/AwardViewData.h"
#include "ui/awards/MoveIconHelper.h"

namespace Tallow {

/// One thing of a gift, with its count or its time.
class CountableSpriteAwardItem : public Component, public IActivatable, public IFlyingBonusItem {
public:
    void Init(const ItemAwardViewData& data);
    // What Init was last given; the row reads it to choose between coins and a flight of the whole
    // cell.
    const ItemAwardViewData& Data() const { return _data; }

    void ShowAnimation(float delay = 0) { Tasks().Run(Play("Show", delay)); }
    void Hide() { Tasks().Run(Play("Hide", 0)); }
    // The object itself stays active; only the picture goes.
    void DisableImage() override { _picture->SetActive(false); }
    // Leaves the time alone, so an unlimited item still carries it in flight.
    void DisableCountImage() { _countImage->SetActive(false); }
    void SetActive(bool isActive) override { Object().SetActive(isActive); }

private:
    Task<> Play(std::string state, float delay);

    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<SceneObject>> _picture{this, "Picture"}; // the icon with all that goes with it
    Field<Handle<SceneObject>> _countImage{this, "CountImage"}, _infiniteImage{this, "InfiniteImage"},
        _infiniteTime{this, "InfiniteTime"};
    Field<Handle<Text>> _countText{this, "CountText"}, _infiniteTimerLabel{this, "InfiniteTimerLabel"};
    Field<float> _maxIconHeight{this, "MaxIconHeight"};
    Field<Handle<Animator>> _animator{this, "Animator"};
    ItemAwardViewData _data;
};

} // namespace Tallow
