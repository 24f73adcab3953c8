#pragma once
#include "framework/commands/Commands.h"
#include "framework/controllers/BaseController.h"
#include "town/map/characters/PlayCharacterAnimationCommand.h"

namespace Tallow {

/// Hides and shows characters as they are asked to. The girl begins hidden; once the level events are done
/// she makes way for windows.
class ShowCharactersController : public BaseController {
private:
    void OnInitialize() override;
    void OnStart() override;
    void OnLevelEventsDone() override;
    void OnStop() override {}
    void OnDispose() override;

    void Execute(const ShowCharacterEvent& event);

    Dependency<MapCharactersContainer> Characters{this};
    Dependency<IPlayCharacterAnimationCommand> Animations{this};
    Subscription _requests, _windowOpens, _windowCloses;
};

/// Hides a character, and ends when she has vanished.
class HideCharacterCommand : public BaseAwaitableCommandWithData<CharacterType>, public IDependent {
public:
    Task<> ExecuteAwaitable(std::stop_token) override;

private:
    Dependency<MapCharactersContainer> Characters{this};
};

} // namespace Tallow
