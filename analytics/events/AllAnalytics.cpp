/*
 * Passes the start and finish of tutorial steps on to three networks, with one set of told steps
 * for each reason.
 */
#include "analytics/events/AllAnalytics.h"

namespace Tallow {

void AllAnalytics::LogTutorialEvent(int step, const std::string& reason) {
    if (reason != TutorialReason::start && reason != TutorialReason::finish) return;
    std::set<int>& told = reason == TutorialReason::start ? _started : _finished;
    // The second member of insert's result is true only for a step new to the set: start 3, start
    // 3, finish 3 reaches the networks twice.
    if (told.insert(step).second) LogTutorial(step, reason);
}

void AllAnalytics::LogTutorial(int step, const std::string& reason) {
    Product->LogTutorialStepEvent(step, reason);
    Social->LogTutorialStepEvent(step, reason);
    Attribution->LogTutorialStepEvent(step, reason);
}

} // namespace Tallow
