// levels SOURCE OUTPUT: checks every level map below SOURCE and writes it to the same place below OUTPUT as
// the game reads it, with one table of all goals in config/goals.json.
#include "engine/level/LevelProvider.h"
#include "engine/level/LevelText.h"
#include "platform/core/Files.h"
#include "platform/core/Json.h"

#include <filesystem>
#include <iostream>

using namespace Tallow;
using namespace Tallow::QuillEngine;
namespace fs = std::filesystem;

namespace {

void WriteFile(const fs::path& path, std::string_view content) {
    fs::create_directories(path.parent_path());
    Files::Write(path, content);
}

std::vector<GoalData> GoalsOf(const LevelMetadata& level) {
    std::vector<GoalData> goals;
    for (const LevelGoal& goal : GetGoals(level)) {
        if (!goal.IsValid)
            throw FormatError(EnumName(goal.Kind) + " names something that the level doesn't have");
        goals.push_back({goal.Kind, goal.Item.Id, goal.Item.Count});
    }
    return goals;
}

std::vector<GoalData> Convert(const fs::path& source, const fs::path& target) {
    QuillConfig level = ReadLevelText(Files::Read(source).value());
    if (level.Settings.Cols != QuillSettings().Cols || level.Settings.Rows != QuillSettings().Rows)
        throw FormatError(
            Format("The board is {0} x {1}, not 12 x 9", level.Settings.Cols, level.Settings.Rows));
    auto bytes = WriteLevel(level.Metadata);
    WriteFile(target, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    return GoalsOf(level.Metadata);
}

} // namespace

int main(int count, char** arguments) {
    if (count != 3) return std::cerr << "levels SOURCE OUTPUT\n", 2;
    const fs::path source = arguments[1], output = arguments[2];
    fs::remove_all(output);
    std::map<std::string, std::vector<GoalData>> goals;
    bool isSound = true;
    for (const auto& file : fs::recursive_directory_iterator(source)) {
        if (file.path().extension() != ".level") continue;
        auto target = (output / fs::relative(file.path(), source)).replace_extension(".bytes");
        try {
            goals[file.path().stem().string()] = Convert(file.path(), target);
        } catch (const Exception& error) {
            std::cerr << file.path().string() << ": " << error.Message() << '\n';
            isSound = false;
        }
    }
    WriteFile(output / "config/goals.json", ToJson(goals));
    return isSound ? 0 : 1;
}
