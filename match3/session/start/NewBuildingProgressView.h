#pragma once

#include "platform/interface/Layout.h"
#include "platform/interface/Slider.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "toolkit/controls/ItemsActivator.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

/// The mark of one level on the bar of a building, with the present that it may bring.
class NewBuildingProgressLevelItem : public Component, public IActivatable {
public:
    /// Counted from the beginning of the work, from 1.
    int Level() const { return _level; }
    bool Present() const { return _isPresent; }

    /// `levelNum` counts from 0.
    void Init(int levelNum, bool isPresent);
    void SetActive(bool isActive) override { Object().SetActive(isActive); }
    /// Its present was taken.
    void ShowCheckBox();
    void HideCheckBox() { _checkBox->SetActive(false); }
    /// Shows its number even without a present.
    void DrawLevel(int level);
    void DisablePresent() { _present->SetActive(false); }
    /// The present calls for attention.
    void AimatePresent() { Tasks().Run(BlamePresent()); }
    /// The present leaves the bar.
    Task<> GetPresentAwatable();

private:
    void DrawPresent(bool isPresent);
    void DrawLine(bool isWide) { _line->SetWidth(isWide ? *_maxWidth : *_minWidth); }
    Task<> BlamePresent();

    Field<Handle<Text>> _levelNumText{this, "LevelNumText"};
    Field<Handle<SceneObject>> _present{this, "Present"}, _checkBox{this, "CheckBox"}, _plate{this, "Plate"};
    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<Handle<RectTransform>> _line{this, "Line"};
    Field<float> _minWidth{this, "MinWidth"}, _maxWidth{this, "MaxWidth"};
    int _level = 0;
    bool _isPresent = false;
};

/// An upright bar that shows how far a building has come. In the town it stands beside the start window.
class NewBuildingProgressView : public Component {
public:
    /// `value`: the levels that are done. `maxValue`: all of them but the last. `presents`: for each level
    /// from the first to the one at which the building stands.
    void Init(int value, int maxValue, const std::vector<bool>& presents);
    /// Rises by one level to the value, and lets the present there stir.
    Task<> AnimateProgress(int value, int maxValue);

    void OnCreated() override;

protected:
    /// The mark that the bar has reached, if it has a present or is the top one.
    NewBuildingProgressLevelItem* ReachedMark(int maxValue) const;

    Field<Handle<Animator>> animator{this, "Animator"};
    /// From the bottom, without the top one.
    ItemsActivator::Items<NewBuildingProgressLevelItem> Items;
    /// -1 until the first `Init`.
    int Value = -1;

private:
    void BuildItems(int count, const std::vector<bool>& presents);
    void OnOpenWindow(const OpenWindowEvent& event);
    void OnFocusWindow(const FocusWindowEvent& event);
    void Hide() { animator->Play("Hide"); }

    Field<Handle<Slider>> _slider{this, "Slider"};
    Field<Handle<VerticalLayout>> _itemsGroup{this, "ItemsGroup"};
    Field<Handle<NewBuildingProgressLevelItem>> _topLevel{this, "TopLevel"};
};

} // namespace Tallow
