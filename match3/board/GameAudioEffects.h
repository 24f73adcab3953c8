#pragma once
#include "framework/controllers/BaseController.h"
#include "platform/core/OrderedMap.h"
#include "toolkit/audio/AudioCommands.h"

namespace Tallow {

/// Plays a sound, or with a count above 0 the next one of a family of so many.
struct GameAudioEffectEvent {
    std::string ClipName;
    int MaxIncrementionValue = 0;
};
/// A swap was shown: all families begin anew.
struct SwapSlotsEvent {};

/// Plays the sounds of matches, which climb from match to match until the next swap.
class GameAudioEffectsController : public BaseController {
    Dependency<IAudioCommandsExecuter> AudioCommandsExecuter{this};

    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _events.clear(); }
    void OnDispose() override {}
    void OnEffect(const GameAudioEffectEvent& e);

    OrderedMap<std::string, int> _steps; // by family
    std::vector<Subscription> _events;
};

} // namespace Tallow
