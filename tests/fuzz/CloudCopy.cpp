#include "data/state/UserDataContainer.h"
#include "tests/fuzz/Fuzz.h"

/// The cloud copy, which becomes the player's state.
void Tallow::Read(std::string_view input) {
    UserDataContainer copy, player;
    copy.ReadDataJson(input);
    player.LoadDataFromSave();
    player.SetContainer(&copy);
    player.UpdateData();
    copy.ReadDataJson(player.GetDataJson());
}
