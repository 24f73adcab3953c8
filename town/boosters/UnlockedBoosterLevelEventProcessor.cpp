/*
 * Giving and showing are apart: OnInit adds the package and saves it, while ExecuteView only opens
 * the window and logs the finish once it is closed.
 */
#include "town/boosters/UnlockedBoosterLevelEventProcessor.h"

#include "framework/helpers/CommonExtensions.h"
#include "match3/session/start/StartWindowsData.h"

namespace Tallow {

void UnlockedBoosterLevelEventProcessor::OnInit(const DataFields&) {
    _packageType = CommonExtensions::ToEnum<PackageType>(data.Data);
    LogStep(TutorialReason::start);
    UserData->boostersData.AddPackage(int(_packageType), 1, 0);
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

Task<> UnlockedBoosterLevelEventProcessor::ExecuteView() {
    co_await OpenWindowCommand->ExecuteAndWaitClosed<UnlockedBoosterWindowModel>({int(_packageType)});
    LogStep(TutorialReason::finish);
}

void UnlockedBoosterLevelEventProcessor::LogStep(const char* reason) {
    constexpr std::array Steps{36, 42, 50}; // by package type
    // Type number 1 logs step 42. A number above 2 throws, and in OnInit that happens before a
    // package is added.
    Analytics->LogTutorialEvent(Steps.at(size_t(_packageType)), reason);
}

} // namespace Tallow
