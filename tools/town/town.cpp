// town LEVEL...: prints the town as the level events leave it at each of these levels.
// town --pack FOLDER: writes the town's records there, for a `serialized_saves` pack.
#include "data/story/SavesManager.h"
#include "platform/core/Files.h"

#include <iostream>

using namespace Tallow;

static std::vector<SavesContainer> BuildRecords() {
    Files::SetDataFolder(std::filesystem::temp_directory_path() / "tallowmere-town"); // without downloads
    DataLoader loader;
    return SavesManager::GetNewSavesContainers(loader.Load<ObjectsData>("config/common/objects"),
                                               DataManager::Load(loader));
}

static void Print(const std::vector<SavesContainer>& records, int level) {
    SavedLevelData town;
    for (const SavesContainer& record : records)
        if (record.Level <= level) town.Append(record.SavedLevelData);
    std::cout << level << ": " << town.ToString() << "\n";
}

int main(int argc, char** argv) try {
    std::vector<std::string> arguments(argv + 1, argv + argc);
    if (arguments.empty()) throw ArgumentError("Usage: town LEVEL... | town --pack FOLDER");
    auto records = BuildRecords();
    if (arguments.size() == 2 && arguments[0] == "--pack")
        SavesManager::Save(records, arguments[1]);
    else
        for (const std::string& level : arguments) Print(records, ParseInt(level));
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
