/*
 * Checks that a session log keeps its records through JSON and that the log of a self-playing
 * level stays empty. The first test fills a log by hand, writes it, reads it back and compares the
 * texts, then looks at single fields of the copy.
 */
#include "engine/session/GameSessionLogger.h"
#include "platform/core/Json.h"

#include <gtest/gtest.h>

namespace Tallow::QuillEngine {
namespace {

TEST(GameSessionLogger, SurvivesTheWayThroughJson) {
    GameSessionLogger log(7, false);
    log.Seed = 99;
    log.BuildingType = 3;
    log.WithAdvantage = true;
    log.AddStartedColors({0, 1, 2});
    log.AddBonusPurchase(SlotType::Bomb, {1, 2});
    log.AddMove({1, 2}, {1, 3});
    log.AddMove({5, 5});
    log.AddBonusPurchase(SlotType::Petard, {2, 2});
    log.AddCheat(12, SlotType::Rainbow, {3, 4});
    log.AddCheat(12, SlotType::Nut, {3, 5});
    log.AddBonus(9, BonusType::Hammer, {{1, 1}, {2, 1}}, {2, 1});
    log.AddRainbowColor(SlotColor::Green);
    log.AddRainbowColor({});
    log.AddMixingData(4, {{{0, 0}, {1, 0}}});
    log.AddCookie({6, 6});
    log.AddDiagonalDirection(1);
    log.AddGeneratedColor(2);
    log.AddTrashProbability(1);
    log.AddTrashVariationProbability(0);
    log.AddIceProbability(1);
    log.AddPigAppearId(3);
    log.AddAdvantageTargetId(4);
    log.AddWaterGenerateId(5);

    std::string text = ToJson(log);
    EXPECT_NE(text.find(R"("Cheats":{"12":[{"Type":"Rainbow","X":3,"Y":4},{"Type":"Nut","X":3,"Y":5}]})"),
              text.npos)
        << text;
    auto read = FromJson<GameSessionLogger>(text);
    EXPECT_EQ(ToJson(read), text);
    const JsonValue written = ParseJson(text);
    // Counts the top-level fields. A new field raises the number and also needs a value above,
    // because the loop below fails for an entry that still equals the one of an empty log.
    EXPECT_EQ(written.as_object().size(), 21u);
    for (auto& [key, value] : written.as_object()) // each kind of entry reached a list of its own
        EXPECT_NE(value, WriteJson(GameSessionLogger()).at(key)) << key;
    // The bomb was bought before the first move and the petard after two, and they are expected in
    // different lists.
    EXPECT_EQ(read.BonusesOnStart, (std::vector<CheatData>{{SlotType::Bomb, 1, 2}}));
    EXPECT_EQ(read.BonusesPurchase, (std::vector<CheatData>{{SlotType::Petard, 2, 2}}));
    EXPECT_EQ(read.Moves[1].FromIndex(), read.Moves[1].ToIndex());
    EXPECT_EQ(read.Bonuses.at(9)[0].Indexes(), (std::vector<Index2D>{{1, 1}, {2, 1}}));
    EXPECT_EQ(read.RainbowColors, (std::vector<std::optional<SlotColor>>{SlotColor::Green, std::nullopt}));
}

TEST(GameSessionLogger, ALevelThatPlaysItselfRecordsNothing) {
    GameSessionLogger log(7, true), empty(7, false);
    log.AddMove({1, 2});
    log.AddCheat(1, SlotType::Nut, {});
    log.AddStartedColors({1});
    log.AddMixingData(1, {{{}, {}}});
    log.AddBonus(1, BonusType::Broom);
    // The other log was made with false, so the texts match only if the flag itself is not written
    // either.
    EXPECT_EQ(ToJson(log), ToJson(empty));
}

} // namespace
} // namespace Tallow::QuillEngine
