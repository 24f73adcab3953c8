#pragma once
#include "data/town/AmuletsContainer.h"
#include "data/town/BuildingsContainer.h"
#include "framework/commands/Commands.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Puts the amulets into the town, shows them asleep or awake, and plays the waking of one that was bought.
class AmuletsController : public IDependent {
public:
    /// Before the town is restored. Taps count once the level events are over.
    void Init();
    /// It is out of sight until it is shown. `cameras`: one for each stage of its building.
    void OpenAmulet(BuildingType building, std::vector<CameraData> cameras);
    void ShowAmulet(BuildingType building);
    Task<> ShowAmuletForTheFirstTime(BuildingType building);
    void OnClick(BuildingType building);

    /// It is the player's, and saved as such, before the first wait. Nothing happens for one that he has.
    Task<> ActivateAmuletAwaitable(BuildingType building);

private:
    /// None, with an error in the log, for a building without an amulet.
    std::shared_ptr<IAmuletModel> ModelOf(BuildingType building) const;

    Dependency<AmuletsContainer> Amulets{this};
    Dependency<AmuletTextsContainer> Texts{this};
    Dependency<BuildingsContainer> Buildings{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    bool _takesTaps = false;
    Subscription _levelEvents;
};

struct AmuletDialoguesCommandData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    std::vector<DialogueData> Dialogues;
    bool ReturnToOriginalPosition = false;
    Tallow::CameraData CameraData;
};

/// Brings Hazel to a building's amulet, where she rejoices and says her lines.
class ActivateAmuletDialoguesCommand : public BaseAwaitableCommandWithData<AmuletDialoguesCommandData> {
public:
    Task<> ExecuteAwaitable(std::stop_token token) override;

private:
    Task<> Speak(glm::vec2 place, std::stop_token token);
};

} // namespace Tallow
