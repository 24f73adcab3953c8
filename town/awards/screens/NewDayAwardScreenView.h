#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/resources/DaysDataContainer.h"
#include "data/resources/IMapProgression.h"
#include "town/awards/screens/ItemsAwardScreenView.h"

namespace Tallow {

/// The gift box of a day's end, under the stars. It gives last of all, when the sky has gone.
class NewDayAwardScreenView : public ItemsAwardScreenView {
    Task<> ShowingAwaitable() override;
    Task<> HidingAwaitable() override;
    void OnRewardNotReceived() override;

    Field<Handle<SceneObject>> _objectsRoot{this, "ObjectsRoot"};
    Field<Handle<Animator>> _animator{this, "Animator"};

    Dependency<IMapProgression> MapProgression{this};
    Dependency<DaysDataContainer> Days{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
};

} // namespace Tallow
