/*
 * Carries out the two transfers of an exchange: the state goes up, and the configuration comes
 * down when its version differs. An upload takes its snapshot before the wait and compares against
 * it afterwards, since the player can go on playing meanwhile.
 */
#include "server/sync/DataProcessors.h"

#include "data/economy/PaidPurchases.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

/// Those that have reached this town.
static PaidPurchases::ByTransaction PurchasesIn(const PaymentsData& town) {
    PaidPurchases::ByTransaction delivered;
    for (const auto& [transaction, purchase] : PaidPurchases::Read())
        if (town.Contains(transaction)) delivered[transaction] = purchase;
    return delivered;
}

Task<> DataSetProcessor::Upload(int userId, int dataVersion) {
    const QLog::Logger& log = QLog::LoggerOf<"DataSetProcessor">();
    log.Info("Data set processor call");
    Account->CheckUpload(userId);
    // Taken before the wait, so that a purchase delivered during the upload isn't forgotten as
    // though the cloud had it.
    const PaidPurchases::ByTransaction paid = PurchasesIn(UserDataContainer->paymentsData);
    ServerDataContainer data = ServerDataProvider->CollectData();
    // Noted before sending: if the answer is lost, the next exchange recognises its own copy by
    // this fingerprint. A declined upload leaves the note in place.
    DataVersionController->NoteUpload(data.Fingerprint());
    DataSetResponse response = co_await SetApi->Execute(dataVersion, data);
    if (response.success != 1) co_return log.Error("Failed to set data !");
    if (Account->TownOwner() != userId) co_return; // another town has taken its place meanwhile
    DataVersionController->SetVersion(response.version);
    // A difference keeps the state marked as changed, so that a later lazy synchronisation still
    // has a reason to upload.
    const bool hasChanged = ServerDataProvider->CollectData().userData != data.userData;
    UserDataContainer->generalData.SetDataChanged(hasChanged); // while the server thought about it
    if (Account->State() == AccountState::Settled) PaidPurchases::Forget(paid);
}

Task<> ServerConfigProcessor::Process(std::string configVersion) {
    std::optional<std::string> held = ServerConfigProvider->ServerConfig().version;
    // A configuration without a version never matches, and "unknown" is fetched again even when
    // both sides say it.
    if (held == configVersion && held != "unknown") co_return;
    ConfigResponse response = co_await ConfigApi->Execute();
    if (response.config) ServerConfigProvider->SetConfig(std::move(*response.config));
}

} // namespace Tallow
