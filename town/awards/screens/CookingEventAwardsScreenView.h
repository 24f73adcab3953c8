#pragma once
#include "data/events/CookingEventProvider.h"
#include "town/awards/items/EventAwardBoxView.h"
#include "town/awards/screens/ItemsAwardScreenView.h"

namespace Tallow {

/// The gift box of a step of the cooking event. Hazel and the HUD make room for it, and after the last step
/// they stay away.
class CookingEventAwardsScreenView : public ItemsAwardScreenView {
public:
    void Init() override;

private:
    Task<> ShowingAwaitable() override;
    Task<> OpenBoxAwaitable() override;
    Task<> HidingAwaitable() override { return GiveAndLeave(0.5f); }
    void OnHidden() override;

    Field<Handle<EventAwardBoxView>> _boxView{this, "BoxView"};
    Dependency<CookingEventProvider> CookingEvent{this};
};

} // namespace Tallow
