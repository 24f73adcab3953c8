#include "platform/core/Preferences.h"
#include "data/state/UserDataContainer.h"
#include "tests/fuzz/Fuzz.h"

/// The file of the preferences, with the player's state in it.
void Tallow::Read(std::string_view input) {
    Preferences::DeleteHistory();
    Files::Write(Files::DataFolder() / "preferences.json", input);
    Preferences::Reload();
    UserDataContainer player;
    player.LoadDataFromSave();
    player.UpdateData();
    player.SaveData(UserDataContainer::All);
}
