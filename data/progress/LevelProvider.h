#pragma once
#include "data/progress/GameScope.h"
#include "engine/model/Records.h"
#include "platform/core/OrderedMap.h"

#include <filesystem>

namespace Tallow {

/// A level of the town's line or of the kitchen's.
struct LevelId {
    int Number = 1;
    GameScope Scope = GameScope::Simple;

    bool IsOfKitchen() const { return Scope == GameScope::CookingEvent; }
    const char* Prefix() const { return IsOfKitchen() ? "cooking_event_level" : "level"; }
    /// What the tables know it by: "level_00012".
    std::string Key() const;
};

/// The stored levels, and the tables that come with them.
class ILevelProvider {
public:
    virtual ~ILevelProvider() = default;
    /// Reads the tables. Once, at the start.
    virtual void Init() = 0;
    /// The description of a level, still scrambled.
    virtual std::vector<std::uint8_t> GetLevelData(LevelId level) = 0;
    /// Beyond the last written level those of that one; of any other unknown level those of "level_00000".
    std::vector<QuillEngine::GoalData> GoalsOf(LevelId level) const;
    /// 0 without tables.
    int LastWrittenLevel() const;

    static std::string KeyOf(int level) { return LevelId{level}.Key(); }
    OrderedMap<std::string, std::vector<QuillEngine::GoalData>> GoalsData;
    OrderedMap<std::string, std::string> BlockEntities;
};

/// The game's levels: a downloaded copy before the built-in one. Beyond the last written level there is that
/// one again.
class LevelProvider : public ILevelProvider {
public:
    void Init() override;
    std::vector<std::uint8_t> GetLevelData(LevelId level) override;
};

/// A designer's working copy of the level files.
class EditorLevelProvider : public ILevelProvider {
public:
    explicit EditorLevelProvider(const std::filesystem::path& workingFolder = std::filesystem::current_path())
        : _folder(workingFolder / "m3-levels/levels") {}

    void Init() override;
    std::vector<std::uint8_t> GetLevelData(LevelId level) override;

private:
    std::string Read(const std::string& name, std::string_view logged) const;
    std::filesystem::path _folder;
};

} // namespace Tallow
