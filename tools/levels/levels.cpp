// levels SOURCE OUTPUT: checks every level map below SOURCE and writes it to the same place below OUTPUT as
// the game reads it, with tables of all goals and blockers in config/. Whatever else lies there goes.
#include "engine/level/Honeycombs.h"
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
    Files::Write(path, content);
    fs::permissions(path, fs::perms::group_read | fs::perms::others_read, fs::perm_options::add);
}

/// What the engine would play, but no author means.
void CheckIntent(const QuillConfig& level) {
    const QuillSettings game;
    if (level.Settings.Cols != game.Cols || level.Settings.Rows != game.Rows)
        throw FormatError(Format("The board is {0} x {1}, not {2} x {3}", level.Settings.Cols,
                                 level.Settings.Rows, game.Cols, game.Rows));
    if (level.Metadata.MoveLimit == 0) throw FormatError("MoveLimit is missing");
    if (level.Metadata.Colours.size() < 2) throw FormatError("Colours has too few for a board without lines");
    for (const LevelGoal& goal : GetGoals(level.Metadata))
        if (!goal.IsValid)
            throw FormatError(EnumName(goal.Kind) + " names something that the level doesn't have");
    for (const HoneyGroup& comb : GetHoneyGroups(level.Metadata))
        if (auto [corner, size] = GetHoneyArea(comb); !std::ranges::count(HoneycombSizes, size))
            throw FormatError(Format("The comb at {0} is {1} x {2}: there is no picture of that size",
                                     corner.ToString(), size.x, size.y));
}

/// Writes the file of a level and returns its goals.
std::vector<GoalData> Convert(const fs::path& source, const fs::path& target) {
    QuillConfig level = ReadLevelText(Files::Read(source).value());
    CheckIntent(level);
    auto bytes = WriteLevel(level.Metadata);
    WriteFile(target, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    std::vector<GoalData> goals;
    for (const LevelGoal& goal : GetGoals(level.Metadata))
        goals.push_back({goal.Kind, goal.Item.Id, goal.Item.Count});
    return goals;
}

} // namespace

int main(int count, char** arguments) try {
    if (count != 3) return std::cerr << "levels SOURCE OUTPUT\n", 2;
    const fs::path source = arguments[1], output = arguments[2], draft = output.string() + ".new";
    fs::remove_all(draft);
    std::map<std::string, std::vector<GoalData>> goals;
    std::map<std::string, std::string> blockers;
    bool isSound = true;
    for (const auto& file : fs::recursive_directory_iterator(source)) {
        if (file.path().extension() != ".level") continue;
        auto target = (draft / fs::relative(file.path(), source)).replace_extension(".bytes");
        try {
            auto goalsOfLevel = Convert(file.path(), target);
            const bool hasNumber =
                std::isdigit(file.path().stem().string().back()); // else only for trying out
            if (!hasNumber) continue;
            goals[file.path().stem().string()] = std::move(goalsOfLevel);
            blockers[file.path().stem().string()] = ReadBlockEntity(Files::Read(file.path()).value());
        } catch (const Exception& error) {
            std::cerr << file.path().string() << ": " << error.Message() << '\n';
            isSound = false;
        }
    }
    if (!isSound) return 1;
    WriteFile(draft / "config/blockerEntities.json", ToJson(blockers));
    WriteFile(draft / "config/goals.json", ToJson(goals));
    fs::remove_all(output); // only now: a running game may need one of them
    fs::rename(draft, output);
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
