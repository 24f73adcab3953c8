/*
 * Turns a click into a change of lives through the profile, so that the usual cap, saving and
 * announcement apply.
 */
#include "data/resources/TestTimers.h"

#include "data/PlayerEvents.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/interface/Button.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(TestTimers);

void TestTimers::OnCreated() {
    DIContainerShell::BuildUp(*this);
    if (Button* button = Object().Get<Button>()) button->Clicked() += Bind(this, &TestTimers::OnClick);
}

void TestTimers::OnClick() {
    if (_type == TestTimerType::Remove) return PlayerProfile->AddLives(-1, LifeTargetTypes::Game);
    EventsBus::Publish(LivesReceivedEvent{_count, "Game"});
    AnalyticsData& analytics = UserDataContainer->analyticsData;
    // Counts the full number, even when the maximum lets fewer lives in: 3 are counted although
    // only 1 may fit.
    analytics.SetLivesAllGet(analytics.LivesAllGet() + _count);
    PlayerProfile->AddLives(_count, LifeTargetTypes::Game);
}

} // namespace Tallow
