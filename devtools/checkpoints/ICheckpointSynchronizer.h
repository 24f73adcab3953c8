#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

namespace Tallow {

struct CheckpointInfo {
    int Level = 0;
    std::string Title, SpriteName;
};
BOOST_DESCRIBE_STRUCT(CheckpointInfo, (), (Level, Title, SpriteName))

/// The player's whole state, as JSON, as it was when he reached a level.
struct Checkpoint {
    CheckpointInfo Info;
    std::string SyncDatas;
};
BOOST_DESCRIBE_STRUCT(Checkpoint, (), (Info, SyncDatas))

/// A tester's ways through the levels: back to a snapshot, on to any level, or to the very beginning. Each
/// scene with levels has its own, which adds a snapshot for its current level when it is first asked for.
class ICheckpointSynchronizer {
public:
    virtual ~ICheckpointSynchronizer() = default;

    /// In the order in which they were taken, one for a level at most.
    virtual const std::vector<Checkpoint>& Checkpoints() const = 0;
    virtual void LoadCheckpoint(const Checkpoint& checkpoint) = 0;
    virtual void MoveToLevel(int level) = 0;
    virtual void Reset() = 0;
};

} // namespace Tallow
