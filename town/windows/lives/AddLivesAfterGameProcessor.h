#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Offers lives to who comes back from a level without any, and waits for all windows that this leads to.
class AddLivesAfterGameProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

} // namespace Tallow
