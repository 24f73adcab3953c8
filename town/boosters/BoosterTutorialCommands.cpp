/*
 * Both commands run a tutorial sequence of a single step through one helper and differ only in
 * their target. The caller's stop token is handed down to that sequence.
 */
#include "town/boosters/BoosterTutorialCommands.h"

#include "framework/helpers/CommonExtensions.h"
#include "ui/tutorial/ShowTutorialCommand.h"

namespace Tallow {

static Task<> LeadTheFingerTo(TutorialObjectType target, std::stop_token token) {
    const TutorialCommandData step{
        target, target, TutorialFocusType::Circle, {.SortingOrder = TutorialSortingOrder::Map}};
    return CommandsExecuter::ExecuteAwaitable<ShowTutorialSequenceCommand>(std::vector{step}, token);
}

Task<> ShowBoosterTutorialFirstCommand::ExecuteAwaitable(std::stop_token token) {
    // For data 2 this gives "StartLevelWindowBooster2", so the names in TutorialObjectType must
    // keep to this pattern.
    const std::string name = Format("StartLevelWindowBooster{0}", data);
    co_await LeadTheFingerTo(CommonExtensions::ToEnum<TutorialObjectType>(name), token);
}

Task<> ShowBoosterTutorialSecondCommand::ExecuteAwaitable(std::stop_token token) {
    return LeadTheFingerTo(TutorialObjectType::StartLevelPlayButton, token);
}

} // namespace Tallow
