#pragma once
#include "data/config/packs/DaysData.h"
#include "framework/controllers/BaseController.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "toolkit/controls/ItemsActivator.h"

namespace Tallow {

struct AwardRowItemData {
    std::shared_ptr<const Sprite> Icon;
    std::string CountText;
};

/// An icon with its count.
class AwardItem : public Component, public IActivatableWithData<AwardRowItemData> {
public:
    void SetData(AwardRowItemData data) override;
    void SetActive(bool isActive) override { Object().SetActive(isActive); }

private:
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<Text>> _countText{this, "CountText"};
};

/// A row of awards, each shown as so many coins.
class AwardsRenderer : public Component {
public:
    void Render(const std::vector<AwardData>& awards);

private:
    ItemsActivator::Items<AwardItem> _items;
};

/// Makes such a row below the object that it is given.
class AwardsRendererSpawnerController
    : public BaseControllerWithDataAndResult<Handle<SceneObject>, AwardsRenderer*> {
public:
    AwardsRenderer* Result() const override { return _renderer; }

private:
    void OnInitialize() override {}
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}

    Handle<AwardsRenderer> _renderer;
};

} // namespace Tallow
