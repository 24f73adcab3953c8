/*
 * Plays typical stretches of the game and measures how loud they are. The fixture takes the
 * speaker over, so sound is pulled block by block as frames pass and gathered as a whole and by
 * group. A test calls Listen once its scene is ready, plays, and calls Judge, which stops the
 * recording and compares the loudness. The recordings can also be written out for a person to
 * hear.
 */
#include "platform/core/FrameLoop.h"
#include "platform/sound/AudioMixer.h"
#include "platform/sound/Speaker.h"
#include "tests/app/PlayTest.h"
#include "tools/sound/Loudness.h"

#include <fstream>
#include <iostream>

namespace Tallow {
namespace {

using QuillEngine::SlotType;
using Sounds::Loudness;

/// As a WAV file of floating-point samples.
void Write(const std::filesystem::path& file, const std::vector<float>& sound) {
    std::ofstream out(file, std::ios::binary);
    // Writes the first bytes of the value as they lie in memory, which is the order that WAV wants
    // on a little-endian machine.
    auto put = [&](std::uint32_t value, int bytes) {
        out.write(reinterpret_cast<const char*>(&value), bytes);
    };
    const auto bytes = std::uint32_t(sound.size() * sizeof(float));
    constexpr int Frame = Mixdown::Channels * sizeof(float);
    // The size after "RIFF" counts what follows it: 4 bytes of "WAVE", 24 of the format chunk, 8
    // of the data chunk's head, together 36, and the samples. Format 3 stands for floating-point
    // samples.
    out << "RIFF", put(36 + bytes, 4), out << "WAVEfmt ", put(16, 4), put(3, 2), put(Mixdown::Channels, 2);
    put(Mixdown::Rate, 4), put(Mixdown::Rate * Frame, 4), put(Frame, 2), put(32, 2), out << "data",
        put(bytes, 4);
    out.write(reinterpret_cast<const char*>(sound.data()), bytes);
}

/// Everything that a scene plays, as it would reach the ear, and each group of the mixer alone.
struct MixTest : PlayTest {
    // Done before a test starts the game, so that the speaker is in the test's hands from the
    // first sound.
    MixTest() { Speaker::TakeOver(); }

    void Listen() {
        const auto groups = AudioMixer::Load("Audio/Mixer");
        // The groups are captured by value, as this function runs on long after Listen has
        // returned.
        auto hear = [this, groups] {
            // A frame is worth a sixtieth of a second, seldom a whole number of blocks, so the
            // rest is carried over. At a rate of 48000 with blocks of 1024, two frames would make
            // 1600 due, giving one block and leaving 576.
            for (_due += Mixdown::Rate / 60.; _due >= Mixdown::BlockFrames; _due -= Mixdown::BlockFrames) {
                Mixdown::Block block;
                // Next comes first: the lanes read below belong to the block that it has just
                // mixed.
                Speaker::TakeOver().Next(block);
                _all.insert(_all.end(), block.begin(), block.end());
                for (auto& [part, sound] : _parts) {
                    // Starts from silence, since a part may be the sum of several lanes.
                    block = {};
                    for (const char* name : part) {
                        const auto& lane = Speaker::TakeOver().Lane(groups->FindGroup(name)->Lane);
                        std::ranges::transform(block, lane, block.begin(), std::plus());
                    }
                    sound.insert(sound.end(), block.begin(), block.end());
                }
            }
        };
        _listening = FrameLoop::On(FramePhase::EndOfFrame, hear);
    }

    /// The ear must be at ease with it. No two games are alike, so a decibel either way is allowed.
    void Judge(const std::string& name) {
        _listening.End();
        // The numbers follow the order of _parts: music, effects, surroundings.
        const double music = Loudness(_parts[0].second).Whole(), effects = Loudness(_parts[1].second).Whole(),
                     surroundings = Loudness(_parts[2].second).Whole(), all = Loudness(_all).Whole(),
                     peak = Sounds::TruePeak(_all);
        std::cout << Format(
            "{0}: music {1:0.0}, effects {2:0.0}, surroundings {3:0.0}; all {4:0.0} LUFS, peak {5:0.0} dB\n",
            name, music, effects, surroundings, all, peak);
        // With music at -20, effects pass from -15 to -10, and surroundings may reach -26 at most.
        EXPECT_THAT(effects - music, testing::AllOf(testing::Ge(5), testing::Le(10)));
        EXPECT_GE(music - surroundings, 6);
        EXPECT_THAT(all, testing::AllOf(testing::Ge(-25), testing::Le(-17)));
        EXPECT_LE(peak, -1);
        // A failed expectation doesn't end the function, so a mix that is out of bounds is written
        // too and can be listened to.
        if (const char* folder = std::getenv("TALLOWMERE_MIX")) {
            std::filesystem::create_directories(folder);
            Write(std::filesystem::path(folder) / (name + ".wav"), _all);
        }
    }

private:
    Subscription _listening;
    double _due = 0;
    std::vector<float> _all;
    std::vector<std::pair<std::vector<const char*>, std::vector<float>>> _parts{
        {{"Music"}, {}}, {{"Effects", "FieldEffects"}, {}}, {{"River", "Waterfall"}, {}}};
};

TEST_F(MixTest, ALevel) {
    Start(9);
    Listen();
    for (int move = 0; move < 12; ++move) {
        // The pauses matter to the result, as music and surroundings are heard alone in them.
        PlayFor(1.5); // the player looks for it
        PlayMove();
    }
    Judge("level");
}

TEST_F(MixTest, AWin) {
    Start(9);
    Listen();
    WinLevel();
    TapThroughWin();
    Judge("win");
}

TEST_F(MixTest, TheTown) {
    OpenTown(20);
    // Recording waits until the town is ready, so that its opening isn't judged.
    AwaitHazel();
    Listen();
    LookAt(glm::vec2(1500, 1000), 600);
    for (BuildingType building : {BuildingType::Home, BuildingType::Barn}) {
        PlayFor(10);
        TapBuilding(building);
    }
    LookAt(glm::vec2(1500, 1000), 600);
    PlayFor(20);
    Judge("town");
}

TEST_F(MixTest, HeavyBlasts) {
    // The goal of 900 red and the 90 moves are far more than ten moves can use up, so the level
    // shouldn't end during the recording.
    std::string map =
        "MoveLimit 90\nBuildingType None\nColours Red Blue Green Yellow\nCollectColor Red 900\n\n"
        "cells\n  v v v v v v v v v v v v\n";
    // Eight plain rows under the row of entries make a field of 12 by 9.
    for (int row = 1; row < 9; ++row) map += "  . . . . . . . . . . . .\n";
    StartOn(map + "where\n  v  Entry Slots\n");
    Listen();
    for (int move = 0; move < 10; ++move) {
        // Puts three barrels and a rainbow on the field before each move. The row is 2 + x % 3, so
        // they stand at (1, 3), (3, 2), (5, 4) and (6, 2).
        for (int x : {1, 3, 5, 6})
            Session().SendCommand(QuillEngine::Requests::ChangeSlotCommand{
                x == 5 ? SlotType::Rainbow : SlotType::Barrel, QuillEngine::Index2D{x, 2 + x % 3}, true});
        PlayFor(1);
        PlayMove();
    }
    Judge("blasts");
}

} // namespace
} // namespace Tallow
