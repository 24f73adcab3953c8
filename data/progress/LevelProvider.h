#pragma once
#include "engine/model/Records.h"
#include "platform/core/OrderedMap.h"

#include <filesystem>

namespace Tallow {

/// The stored levels, and the tables that come with them.
class ILevelProvider {
public:
    virtual ~ILevelProvider() = default;
    /// Reads the tables. Once, at the start.
    virtual void Init() = 0;
    /// The description of the level that is to be played, still scrambled.
    virtual std::vector<std::uint8_t> GetCurrentLevelData() = 0;

    /// What the tables know a level by: "level_00012".
    static std::string KeyOf(int level);
    OrderedMap<std::string, std::vector<QuillEngine::GoalData>> GoalsData;
    OrderedMap<std::string, std::string> BlockEntities;
};

/// The game's levels: a downloaded copy before the built-in one. Beyond the last written level there is that
/// one again.
class LevelProvider : public ILevelProvider {
public:
    void Init() override;
    std::vector<std::uint8_t> GetCurrentLevelData() override;

private:
    int LastWrittenLevel() const;
};

/// A designer's working copy of the level files.
class EditorLevelProvider : public ILevelProvider {
public:
    explicit EditorLevelProvider(const std::filesystem::path& workingFolder = std::filesystem::current_path())
        : _folder(workingFolder / "m3-levels/levels") {}

    void Init() override;
    std::vector<std::uint8_t> GetCurrentLevelData() override;

private:
    std::string Read(const std::string& name, std::string_view logged) const;
    std::filesystem::path _folder;
};

} // namespace Tallow
