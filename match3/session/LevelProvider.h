#pragma once
#include "engine/model/Records.h"
#include "framework/container/Dependency.h"
#include "match3/session/Match3Progression.h"

namespace Tallow {

/// The levels as they are stored: a downloaded copy before the built-in one.
class ILevelProvider {
public:
    virtual ~ILevelProvider() = default;
    /// Reads the tables. Once, at the start.
    virtual void Init() = 0;
    /// The scrambled description of the level that is to be played. After the last written level there is only that.
    virtual std::vector<std::uint8_t> GetCurrentLevelData() = 0;

    /// By level keys like "level_00012".
    OrderedMap<std::string, std::vector<QuillEngine::GoalData>> GoalsData;
    OrderedMap<std::string, std::string> BlockEntities;
};

class LevelProvider : public ILevelProvider, public IDependent {
public:
    Dependency<Match3ProgressionWrapper> Progression{this};

    void Init() override;
    std::vector<std::uint8_t> GetCurrentLevelData() override;
};

} // namespace Tallow
