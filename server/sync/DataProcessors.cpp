#include "server/sync/DataProcessors.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

Task<> DataSetProcessor::Process(int dataVersion) {
    const QLog::Logger& log = QLog::LoggerOf<"DataSetProcessor">();
    log.Info("Data set processor call");
    ServerDataContainer data = ServerDataProvider->CollectData();
    DataVersionController->NoteUpload(data.Fingerprint());
    DataSetResponse response = co_await SetApi->Execute(dataVersion, data);
    if (response.success != 1) co_return log.Error("Failed to set data !");
    DataVersionController->SetVersion(response.version);
    const bool hasChanged = ServerDataProvider->CollectData().userData != data.userData;
    UserDataContainer->generalData.SetDataChanged(hasChanged); // while the server thought about it
}

Task<> ServerConfigProcessor::Process(std::string configVersion) {
    std::optional<std::string> held = ServerConfigProvider->ServerConfig().version;
    if (held == configVersion && held != "unknown") co_return;
    ConfigResponse response = co_await ConfigApi->Execute();
    if (response.config) ServerConfigProvider->SetConfig(std::move(*response.config));
}

} // namespace Tallow
