#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include "toolkit/GameplaySettings.h"
#include "toolkit/audio/EnvironmentSoundController.h"

#include <gtest/gtest.h>

using namespace Tallow;

namespace {

class AudioTest : public testing::Test {
protected:
    AudioTest() {
        Clock::UseSteps();
        Container& services = DIContainerShell::Container();
        services.RegisterLazyTemplateObject<AudioMixerContainer>("AudioMixerContainer", "Audio/AudioMixerContainer", 1 << 20);
        services.RegisterSingleton<AudioPlayer>();
        services.RegisterSingleton<IAudioCommandsExecuter, CachedAudioCommandsExecuter>();
        player = services.Resolve<AudioPlayer>();
        commands = services.Resolve<IAudioCommandsExecuter>();
        player->ClearParams();
    }
    ~AudioTest() override {
        player->Stop();
        FrameLoop::StepFor(1);
        AppScope().Clear();
        player = nullptr;
        commands = nullptr;
        DIContainerShell::Clear();
    }
    int CountPlaying() {
        int count = 0;
        for (SceneObject* child : AudioObjectsPool::Instance()->Object().Children()) count += child->IsActive();
        return count;
    }
    float Volume(const char* group) { return AudioPlayerUtils::Normalize(player->GetVolume(group)); }

    Reference<AudioPlayer> player;
    Reference<IAudioCommandsExecuter> commands;
};

TEST_F(AudioTest, AnEffectGoesBackToItsPoolWhenItHasEnded) {
    Task<> effect = commands->ExecuteAwaitable<PlayEffectCommand>("chip_fall");
    EXPECT_EQ(CountPlaying(), 1);
    EXPECT_TRUE(FrameLoop::StepUntil([&] { return effect.IsDone(); }, 5));
    EXPECT_EQ(CountPlaying(), 0);
    Task<> missing = commands->ExecuteAwaitable<PlayEffectCommand>("no_such_clip");
    EXPECT_TRUE(FrameLoop::StepUntil([&] { return missing.IsDone(); }, 0.1)) << "a missing clip is silence";
}

TEST_F(AudioTest, FadesHeadForTheLatestVolumeInTheirTime) {
    commands->Execute<SetRiverVolumeCommand>(1.f);
    commands->Execute<SetRiverVolumeSmoothlyCommand>(0.f);
    FrameLoop::StepFor(3);
    EXPECT_NEAR(Volume(MixerNames::River), 0.1f, 0.02f);
    commands->Execute<SetRiverVolumeSmoothlyCommand>(1.f);
    FrameLoop::StepFor(0.7);
    EXPECT_EQ(Volume(MixerNames::River), 1);
}

TEST_F(AudioTest, ASceneChangeFadesOutAndIn) {
    GameplaySettings::SetIsMusicOn(false);
    player->Play(MixerNames::Music, std::string("music_level"), true);
    EventsBus::Publish(LoadingScreenEvent{true});
    FrameLoop::StepFor(0.6);
    EXPECT_EQ(CountPlaying(), 0);
    EXPECT_EQ(Volume(MixerNames::Music), 0) << "switched off by the player";
    EventsBus::Publish(LoadingScreenEvent{false});
    EXPECT_LT(Volume(MixerNames::Master), 0.1f);
    FrameLoop::StepFor(0.6);
    EXPECT_EQ(Volume(MixerNames::Master), 1);
    GameplaySettings::SetIsMusicOn(true);
}

TEST_F(AudioTest, EffectsDoNotPileUp) {
    using namespace EnvironmentSoundController;
    Init(commands);
    OnDispose();
    for (int i = 0; i < 5; ++i) AudioRequest<PlayFieldEffectCommand>("chip_fall");
    EXPECT_EQ(CountPlaying(), 2) << "one at a time, the first not counted";
    for (int i = 0; i < 5; ++i) AudioRequest<PlayFieldEffectCommand>(AudioClipNames::RainbowRay);
    EXPECT_EQ(CountPlaying(), 3);
    for (int i = 0; i < 40; ++i) AudioRequest<PlayFieldEffectCommand>(AudioClipNames::CoinsTickSound);
    EXPECT_EQ(CountPlaying(), 20);
    Init(nullptr);
}

} // namespace
