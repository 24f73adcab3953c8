#pragma once
#include "data/config/ServerConfigs.h"
#include "data/economy/PackageContent.h"
#include "town/awards/IMapAward.h"
#include "town/awards/items/EventAwardBoxView.h"
#include "town/awards/screens/ItemsAwardScreenView.h"

namespace Tallow {

struct RatingAwardData {
    int Place = 0;
    std::vector<PackageContent> Items;

    /// What that place wins, if anything. An item of an unknown type is an error.
    static std::optional<RatingAwardData> Of(const GroupEventRules& rules, int pedestalId, int place);
};

/// The prize of a final place. It is given when the server has named the place, and shown afterwards.
class RatingAward : public IMapAwardWithData<RatingAwardData> {
public:
    void SetData(RatingAwardData data) override { _content = std::move(data); }
    void SetAwardBoxView(Handle<EventAwardBoxView> box) { _boxView = box; }
    void SetSource(std::string) override {}
    void Give() override;
    Task<> ShowAsync() override;

private:
    RatingAwardData _content;
    Handle<EventAwardBoxView> _boxView;
};

/// The place, and the box that has come flying out of the rating. Without a box the things just appear.
class RatingAwardScreenView : public ItemsAwardScreenView {
public:
    void SetPlace(int place);
    void SetAwardBoxView(Handle<EventAwardBoxView> box) { _boxView = box; }

private:
    Task<> ShowingAwaitable() override;
    Task<> OpenBoxAwaitable() override;
    Task<> HidingAwaitable() override;
    void OnHidden() override;

    Field<Handle<Text>> placeText{this, "Place"};
    Field<Handle<SceneObject>> _boxStand{this, "BoxStand"};
    Handle<EventAwardBoxView> _boxView;
};

} // namespace Tallow
