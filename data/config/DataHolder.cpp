#include "data/config/DataHolder.h"

#include "data/config/TownConfigs.h"
#include "data/state/UserDataContainer.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"DataHolder">;

DataHolder& DataHolder::Instance() {
    static DataHolder holder;
    return holder;
}

std::shared_ptr<const void> DataHolder::Find(std::type_index type) const {
    auto* found = _data.TryGet(type);
    return found ? *found : nullptr;
}

void DataHolder::FailAsUnknown(const std::type_info& type) { Log().Error("1 Can't get data by type " + TypeName(type)); }

void DataHolder::LoadConfigs() {
    DataLoader loader;
    SetData(loader.LoadBuildIn<DefaultUserData>("Data/defaultUserData"));
    SetData(loader.Load<StartLevelPackagesData>("config/common/startBoosterPackages"));
    SetData(loader.Load<PaymentConfig>("config/common/payments"));
    SetData(loader.Load<DecorSkinsConfig>("config/common/decorSkinsData"));
    SetData(loader.Load<WorkerTutorialsConfig>("config/workers/workerTutorials"));
}

} // namespace Tallow
