#pragma once
#include "data/economy/PackageContent.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "toolkit/controls/ItemsActivator.h"

namespace Tallow {

/// One thing out of a present: so many of it, or as many as one likes for a time.
class CountableSpecialReward : public Component, public IActivatableWithData<PackageContent> {
public:
    void SetData(PackageContent content) override;
    void SetActive(bool isActive) override { Object().SetActive(isActive); }
    void ShowAnimation() { _animator->Play("Show"); }
    void Hide() { _animator->Play("Hide"); }

private:
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<float> _maxHeight{this, "MaxHeight"};
    Field<Handle<Text>> _countText{this, "CountText"};
    Field<Handle<SceneObject>> _infiniteImage{this, "InfiniteImage"};
    Field<Handle<Animator>> _animator{this, "Animator"};
};

/// The things out of a present, in a row.
class SpecialRewardView : public Component {
public:
    void SetData(const std::vector<PackageContent>& content);
    void Show();
    Task<> DisposeAwaitable();

private:
    Field<Handle<SceneObject>> _root{this, "Root"};
    ItemsActivator::Items<CountableSpecialReward> _items;
};

} // namespace Tallow
