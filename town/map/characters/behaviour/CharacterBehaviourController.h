#pragma once
#include "framework/container/DIContainerShell.h"
#include "town/map/characters/behaviour/BehaviourFlow.h"
#include "town/map/characters/behaviour/CharacterClickProcessor.h"

namespace Tallow {

/// The girl's own life in the town: her work, her remarks, and her answers to a tap.
class CharacterBehaviourController : public BaseController {
private:
    void OnInitialize() override {
        _clickProcessor.emplace();
        _behaviourFlow.emplace();
        _clicks = EventsBus::Listen<CharacterClickEvent>(
            [this](const CharacterClickEvent& event) { _clickProcessor->OnClick(event.CharacterType); });
    }
    void OnStart() override { _behaviourFlow->Start(); }
    void OnStop() override { _clicks.End(); }
    void OnDispose() override {
        _clicks.End();
        _clickProcessor.reset();
        _behaviourFlow.reset();
    }

    std::optional<CharacterClickProcessor> _clickProcessor;
    std::optional<BehaviourFlow> _behaviourFlow;
    Subscription _clicks;
};

} // namespace Tallow
