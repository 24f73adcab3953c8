/*
 * Plays a generated WAV file through an AudioSource and checks at which frame it ends, with the
 * clock moved in steps of a sixtieth of a second. A separate test reads an AudioMixer from JSON
 * and checks how levels in decibels add up along the chain of groups.
 */
#include "platform/sound/AudioSource.h"
#include "tests/platform/scene/SceneTest.h"

#include <fstream>

namespace Tallow {
namespace {

/// A second of silence, as a WAV file.
void WriteSilence(const std::filesystem::path& file) {
    // One channel of 16-bit samples takes two bytes a frame, so a second has 88200 bytes.
    constexpr std::uint32_t rate = 44100, bytes = rate * 2;
    std::ofstream out(file, std::ios::binary);
    auto number = [&](std::uint32_t value, int size) {
        // Writes the first bytes of the value as they lie in memory, which gives WAV's order on a
        // little-endian machine.
        out.write(reinterpret_cast<const char*>(&value), size);
    };
    out << "RIFF", number(36 + bytes, 4), out << "WAVEfmt ", number(16, 4), number(1, 2), number(1, 2);
    number(rate, 4), number(bytes, 4), number(2, 2), number(16, 2), out << "data", number(bytes, 4);
    out << std::string(bytes, '\0');
}

struct AudioTest : SceneTest {
    AudioTest() {
        folder = Files::DataFolder() / "sounds";
        std::filesystem::create_directories(folder);
        WriteSilence(folder / "bell.wav");
        Files::SetAssetFolders({folder});
        source.SetClip(AudioClip::Load("bell"));
    }
    std::filesystem::path folder;
    // Set up after the base fixture has cleared the scenes and before the constructor's body gives
    // it the clip.
    AudioSource& source = SceneObject::Create("Source").Add<AudioSource>();
};

TEST_F(AudioTest, ASoundTakesItsTimeOnTheClock) {
    EXPECT_EQ(source.Clip()->Name(), "bell");
    EXPECT_FLOAT_EQ(source.Clip()->Length(), 1);
    source.Play();
    Clock::SetTimeScale(0); // sounds don't care
    Step(59);
    EXPECT_TRUE(source.IsPlaying());
    Step();
    EXPECT_FALSE(source.IsPlaying());

    source.Play();
    Step(30);
    source.Pause();
    Step(100);
    EXPECT_FALSE(source.IsPlaying());
    source.Resume();
    // With the 30 frames before the pause this makes 59, one short of the full second; the 100
    // paused frames don't count.
    Step(29);
    EXPECT_TRUE(source.IsPlaying());
    Step();
    EXPECT_FALSE(source.IsPlaying());

    source.SetLooping(true);
    source.Play();
    Step(500);
    EXPECT_TRUE(source.IsPlaying());
    source.Object().SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
    source.Play();
    EXPECT_FALSE(source.IsPlaying()) << "nothing is heard of what is switched off";
}

TEST_F(AudioTest, AMissingSoundIsNone) { EXPECT_EQ(AudioClip::Load("nothing"), nullptr); }

TEST(AudioMixerTest, LevelsOfGroupsAddUp) {
    auto mixer = AudioMixer::Read(
        ParseJson(R"({"Master": {}, "Music": {"in": "Master", "level": -20}, "Field": {}})"));
    auto music = mixer->FindGroup("Music");
    // A gain is 10^(level / 20), so -20 gives 0.1. With Master at -20 as well the sum is -40,
    // which gives 0.01.
    EXPECT_FLOAT_EQ(music->Gain(), 0.1f);
    EXPECT_TRUE(mixer->SetFloat("MasterVolume", -20));
    EXPECT_FLOAT_EQ(music->Gain(), 0.01f);
    EXPECT_FLOAT_EQ(mixer->FindGroup("Field")->Gain(), 1);
    // The formula would still leave a little at -80, but that level counts as silence.
    mixer->SetFloat("MasterVolume", -80);
    EXPECT_EQ(music->Gain(), 0);
    mixer->ClearFloat("MasterVolume");
    mixer->SetFloat("MusicVolume", 0);
    EXPECT_FLOAT_EQ(music->Gain(), 1);
    mixer->ClearFloat("MusicVolume");
    // ClearFloat brings back the level that was read from the JSON.
    EXPECT_EQ(mixer->GetFloat("MusicVolume"), -20);
    // A parameter is a group's name followed by "Volume", and here the name is lacking.
    EXPECT_FALSE(mixer->SetFloat("Volume", 0));
    EXPECT_EQ(mixer->GetFloat("Volume"), std::nullopt);
}

} // namespace
} // namespace Tallow
