#include "data/resources/TestTimers.h"

#include "framework/container/DIContainerShell.h"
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
    AnalyticsData& analytics = UserDataContainer->analyticsData;
    analytics.SetLivesAllGet(analytics.LivesAllGet() + _count);
    PlayerProfile->AddLives(_count, LifeTargetTypes::Game);
}

} // namespace Tallow
