/*
 * Tests sound from the command down to the AudioSource. A command is run through the executer,
 * AudioPlayer takes an object from the pool, and the object goes back when its sound ends, fades
 * out or is stopped. The tests move time on by hand with FrameLoop and then look at three things:
 * how many pool objects are active, what a source is doing, and how loud a mixer group is. The
 * pool, settings and environment controller are reached statically, so tests must leave them as
 * they were.
 */
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include "toolkit/GameplaySettings.h"
#include "toolkit/audio/EnvironmentSoundController.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace Tallow;

namespace {

class AudioTest : public testing::Test {
protected:
    AudioTest() {
        // Comes first, so that all that follows runs on stepped time and a wait of 100 seconds
        // need not be sat through.
        Clock::UseSteps();
        Container& services = DIContainerShell::Container();
        services.RegisterLazyTemplateObject<AudioMixerContainer>("AudioMixerContainer",
                                                                 "Audio/AudioMixerContainer", 1 << 20);
        services.RegisterSingleton<AudioPlayer>();
        services.RegisterSingleton<IAudioCommandsExecuter, CachedAudioCommandsExecuter>();
        player = services.Resolve<AudioPlayer>();
        commands = services.Resolve<IAudioCommandsExecuter>();
        player->ClearParams();
    }
    ~AudioTest() override {
        // The order matters: stop the sounds, give their fades and waiting tasks a second to
        // finish while the services still exist, and clear the scope. The fixture then drops its
        // own references before the container is emptied.
        player->Stop();
        FrameLoop::StepFor(1);
        AppScope().Clear();
        player = nullptr;
        commands = nullptr;
        DIContainerShell::Clear();
    }
    int CountPlaying() {
        int count = 0;
        // An object that went back to the pool stays its child but is inactive, so only the active
        // ones count.
        for (SceneObject* child : AudioObjectsPool::Instance()->Object().Children())
            count += child->IsActive();
        return count;
    }
    static const AudioSource& SourceOf(IAudioObject& object) {
        // The cast is unchecked and holds only for objects that derive from BaseAudioObject.
        return *static_cast<BaseAudioObject&>(object).Object().Get<AudioSource>();
    }
    float Volume(const char* group) { return AudioPlayerUtils::Normalize(player->GetVolume(group)); }

    Reference<AudioPlayer> player;
    Reference<IAudioCommandsExecuter> commands;
};

TEST_F(AudioTest, AnEffectGoesBackToItsPoolWhenItHasEnded) {
    Task<> effect = commands->ExecuteAwaitable<PlayEffectCommand>("chip_fall");
    // No frame has passed yet: the sound starts within the call.
    EXPECT_EQ(CountPlaying(), 1);
    EXPECT_TRUE(FrameLoop::StepUntil([&] { return effect.IsDone(); }, 5));
    EXPECT_EQ(CountPlaying(), 0);
    Task<> missing = commands->ExecuteAwaitable<PlayEffectCommand>("no_such_clip");
    EXPECT_TRUE(missing.IsDone()) << "a missing clip is silence";
    // The river loops, so an object taken for this null clip would never go back by itself.
    commands->Execute<PlayRiverCommand>(std::shared_ptr<const AudioClip>());
    EXPECT_EQ(CountPlaying(), 0) << "also one that would loop";
}

TEST_F(AudioTest, EachCommandPlaysOnItsGroup) {
    const auto clip = AudioClip::Load("Audio/Clips/chip_fall");
    std::vector<std::string> played;
    const AudioObjectCallback note = [&](IAudioObject& object) {
        const AudioSource& source = SourceOf(object);
        played.push_back(Format("{0} {1} {2}", source.Group()->Name, source.IsLooping() ? "loops" : "once",
                                source.Volume()));
    };
    commands->Execute<PlayEffectCommand>(AudioClipNames::TimeCount, note);
    commands->Execute<PlayFieldEffectCommand>("chip_fall", note);
    commands->Execute<PlayMusicCommand>("chip_fall", note);
    commands->Execute<PlayMusicClipCommand>(clip, note);
    commands->Execute<PlayRiverCommand>(clip, note);
    commands->Execute<PlayWaterfallCommand>(clip, note);
    // The 0.75 belongs to the TimeCount clip, not to the group: the effects below it play at 1.
    EXPECT_THAT(played, testing::ElementsAre("Effects once 0.75", "FieldEffects once 1", "Music once 1",
                                             "Music once 1", "River loops 1", "Waterfall loops 1"));
    FrameLoop::StepFor(10);
    // After ten seconds only the two loops, river and waterfall, are left.
    EXPECT_EQ(CountPlaying(), 2);
}

TEST_F(AudioTest, MusicFadesIntoAPauseAndOutOfItAndAwayWithItsToken) {
    IAudioObject* music = nullptr;
    std::stop_source stop;
    Task<> play = commands->ExecuteAwaitable<PlayMusicCommand>(
        "music_level", stop.get_token(), [&](IAudioObject& object) { music = &object; });
    // Works only because the callback has run before ExecuteAwaitable returns; otherwise music
    // would still be null.
    const AudioSource& source = SourceOf(*music);
    music->Pause();
    FrameLoop::StepFor(0.25);
    // Halfway through the fade. The pause that was under way must be called off, or it would stop
    // the source during the next second.
    music->Continue(); // before it has faded
    FrameLoop::StepFor(1);
    EXPECT_TRUE(source.IsPlaying());
    music->Pause();
    FrameLoop::StepFor(0.25);
    // The fade takes about half a second, so half of it leaves about half the volume.
    EXPECT_NEAR(source.Volume(), 0.5f, 0.05f);
    FrameLoop::StepFor(100);
    EXPECT_FALSE(source.IsPlaying());
    // The source is not playing and yet the task is not done, so the wait must tell a pause from
    // an end.
    EXPECT_FALSE(play.IsDone()) << "a pause keeps the wait going";
    music->Continue();
    // Just past the half second of the fade in, so the volume must be exactly 1 again.
    FrameLoop::StepFor(0.55);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_EQ(source.Volume(), 1);

    // A stop fades too: it is not over after 0.4 seconds but is after 0.6, and only then is the
    // task done and the object back.
    stop.request_stop();
    FrameLoop::StepFor(0.4);
    EXPECT_FALSE(play.IsDone());
    FrameLoop::StepFor(0.2);
    EXPECT_TRUE(play.IsDone());
    EXPECT_EQ(CountPlaying(), 0);
}

TEST_F(AudioTest, AWaitOutlivesItsSound) {
    Task<> play = commands->ExecuteAwaitable<PlayMusicCommand>("music_level");
    // Takes the sound away under the waiting task, which must then finish instead of waiting for
    // an end that can't come.
    AudioObjectsPool::Instance()->Dispose();
    FrameLoop::StepFor(0.1);
    EXPECT_TRUE(play.IsDone());
}

TEST_F(AudioTest, VolumesAreDecibelsOfTheirGroups) {
    // Volumes below 0 count as 0, which is -80 decibels. This command sets both Effects and
    // FieldEffects, while the next one sets FieldEffects alone.
    commands->Execute<SetSoundVolumeCommand>(-1.f);
    EXPECT_EQ(player->GetVolume(MixerNames::FieldEffects), -80);
    commands->Execute<SetFieldSoundVolumeCommand>(0.5f);
    // The scale is not linear in decibels: half the volume is -12.728 and not -40.
    EXPECT_NEAR(player->GetVolume(MixerNames::FieldEffects), -12.728f, 0.001f);
    EXPECT_EQ(player->GetVolume(MixerNames::Effects), -80);
    commands->Execute<ResetAudioPlayerParams>();
    EXPECT_EQ(player->GetVolume(MixerNames::Effects), 0);
    EXPECT_EQ(player->GetVolume(MixerNames::Music), 0) << "as loud as when the player switches it on again";
}

TEST_F(AudioTest, FadesHeadForTheLatestVolumeInTheirTime) {
    commands->Execute<SetRiverVolumeCommand>(1.f);
    commands->Execute<SetRiverVolumeSmoothlyCommand>(0.f);
    FrameLoop::StepFor(3);
    EXPECT_NEAR(Volume(MixerNames::River), 0.1f, 0.02f);
    // Sent while the fade to 0 is still running at about 0.1. The new fade must replace it, for if
    // both ran, the old one would keep the volume from settling at exactly 1.
    commands->Execute<SetRiverVolumeSmoothlyCommand>(1.f);
    FrameLoop::StepFor(0.7);
    EXPECT_EQ(Volume(MixerNames::River), 1);
}

TEST_F(AudioTest, ASceneChangeFadesOutAndIn) {
    GameplaySettings::SetIsMusicOn(false);
    player->Play(MixerNames::Music, std::string("music_level"), true);
    // The loading screen coming up fades everything out and sends it back to the pool, even music
    // that was told to loop.
    EventsBus::Publish(LoadingScreenEvent{true});
    FrameLoop::StepFor(0.6);
    EXPECT_EQ(CountPlaying(), 0);
    EXPECT_EQ(Volume(MixerNames::Music), 0) << "switched off by the player";
    EventsBus::Publish(LoadingScreenEvent{false});
    // No step since the event, so Master starts the fade in from near silence at once.
    EXPECT_LT(Volume(MixerNames::Master), 0.1f);
    FrameLoop::StepFor(0.6);
    EXPECT_EQ(Volume(MixerNames::Master), 1);
    GameplaySettings::SetIsMusicOn(true);
}

TEST_F(AudioTest, EffectsDoNotPileUp) {
    using namespace EnvironmentSoundController;
    Init(commands);
    // The requests below still play, so this must keep the executer given to Init.
    OnDispose();
    for (int i = 0; i < 5; ++i) AudioRequest<PlayFieldEffectCommand>("chip_fall");
    EXPECT_EQ(CountPlaying(), 2) << "one at a time, the first not counted";
    for (int i = 0; i < 5; ++i) AudioRequest<PlayFieldEffectCommand>(AudioClipNames::RainbowRay);
    // Of five only one is added. The uncounted first is thus one for all clips, not one for each:
    // 2 + 1 = 3.
    EXPECT_EQ(CountPlaying(), 3);
    for (int i = 0; i < 40; ++i) AudioRequest<PlayFieldEffectCommand>(AudioClipNames::CoinsTickSound);
    // Of the 40 only 17 start, as 3 are playing and the total stops at 20.
    EXPECT_EQ(CountPlaying(), 20);
    AudioRequest<PlayFieldEffectCommand>(AudioClipNames::RainbowExplosion);
    EXPECT_EQ(CountPlaying(), 21) << "it has a cap of its own";

    // Lets the sounds run out, so that none of them counts against the requests below.
    FrameLoop::StepFor(5);
    // The index wraps round the number of clips: 7 and 8 over 3 give chip_expl_1 and chip_expl_2.
    for (int index : {7, 8}) AudioIndexedRequest<PlayEffectCommand>("chip_expl_", index, 3);
    // With no clips there is no remainder to take, and nothing may start.
    AudioIndexedRequest<PlayEffectCommand>("chip_expl_", 0, 0);
    // Sorted, so the order in the pool does not matter, and a clip that plays twice would show up
    // twice.
    std::multiset<std::string> playing;
    for (AudioSource* source : AudioObjectsPool::Instance()->Object().GetAllInChildren<AudioSource>())
        if (source->IsPlaying()) playing.insert(source->Clip()->Name());
    EXPECT_THAT(playing, testing::ElementsAre("chip_expl_1", "chip_expl_2")) << "a family counts as one clip";
    // The controller outlives this test, so it must not keep the executer.
    Init(nullptr);
}

} // namespace
