#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "analytics/events/MilestoneEventsProviders.h"

namespace Tallow {

namespace TutorialReason {
inline constexpr const char* start = "start";
inline constexpr const char* finish = "finish";
} // namespace TutorialReason

/// Tells all three networks of the tutorial's steps.
class AllAnalytics : public IDependent {
public:
    /// A step's start and its finish are each told once in a run; any other reason never.
    void LogTutorialEvent(int step, const std::string& reason);

private:
    void LogTutorial(int step, const std::string& reason);

    Dependency<AmplitudeEventsProvider> Product{this};
    Dependency<FacebookAnalyticsEventsProvider> Social{this};
    Dependency<AppsFlyerEventsProvider> Attribution{this};
    std::set<int> _started, _finished;
};

} // namespace Tallow
