#pragma once
#include "data/config/DialogueData.h"

namespace Tallow {

/// What the workers say, by their keys: when they arrive, begin and wait.
struct WorkerTextsData {
    OrderedMap<std::string, std::vector<std::string>> AppearTexts;
    OrderedMap<std::string, std::vector<DialogueData>> StartWorkingTexts, WaitingTexts;
};
BOOST_DESCRIBE_STRUCT(WorkerTextsData, (), (AppearTexts, StartWorkingTexts, WaitingTexts))

} // namespace Tallow
