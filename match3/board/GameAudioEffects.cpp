/*
 * Turns sound events into play commands, and keeps a counter for each clip family that is reset at
 * the start and at each swap.
 */
#include "match3/board/GameAudioEffects.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void GameAudioEffectsController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void GameAudioEffectsController::OnStart() {
    _steps.clear();
    _events.push_back(
        EventsBus::Listen<GameAudioEffectEvent>([this](const GameAudioEffectEvent& e) { OnEffect(e); }));
    _events.push_back(EventsBus::Listen<SwapSlotsEvent>([this] { _steps.clear(); }));
}

void GameAudioEffectsController::OnEffect(const GameAudioEffectEvent& e) {
    std::string clip = e.ClipName;
    // With a maximum of 3 the suffixes run 0, 1, 2 and then stay at 2: the counter climbs on, but
    // min holds it to the last clip.
    if (e.MaxIncrementionValue > 0)
        clip += std::to_string(std::min(_steps[e.ClipName]++, e.MaxIncrementionValue - 1));
    QLog::LoggerOf<"GameAudioEffectsController">().Debug("Playing game suond effect with name: " + clip);
    AudioCommandsExecuter->Execute<PlayFieldEffectCommand>(clip);
}

} // namespace Tallow
