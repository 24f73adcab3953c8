#pragma once
#include "data/config/DataHolder.h"
#include "data/config/packs/WorkerPricesConfig.h"
#include "data/config/packs/WorkerTextsData.h"

namespace Tallow {

/// What the workers cost, by their keys. A key that is missing is an error.
namespace WorkerPricesContainer {
inline WorkerPrice GetPrice(const std::string& key) {
    return DataHolder::Instance().TryGetData<WorkerPricesConfig>()->at(key);
}
} // namespace WorkerPricesContainer

/// What they say, likewise.
namespace WorkerTextsContainer {
inline std::vector<std::string> GetAppearTexts(const std::string& key) {
    return DataHolder::Instance().TryGetData<WorkerTextsData>()->AppearTexts.at(key);
}
inline std::vector<DialogueData> GetStartWorkingTexts(const std::string& key) {
    return DataHolder::Instance().TryGetData<WorkerTextsData>()->StartWorkingTexts.at(key);
}
inline std::vector<DialogueData> GetWaitingTexts(const std::string& key) {
    return DataHolder::Instance().TryGetData<WorkerTextsData>()->WaitingTexts.at(key);
}
} // namespace WorkerTextsContainer

} // namespace Tallow
