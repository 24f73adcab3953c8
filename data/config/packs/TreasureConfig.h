#pragma once
#include "data/config/DialogueData.h"
#include "data/economy/PackageContent.h"

namespace Tallow {

/// The chest for players of the first versions.
struct TreasureConfig {
    SerializedVector3 Position;
    std::vector<DialogueData> Dialogues;
    int Duration = 0; // seconds until it opens
    PackageContent Reward;
};
BOOST_DESCRIBE_STRUCT(TreasureConfig, (), (Position, Dialogues, Duration, Reward))

} // namespace Tallow
