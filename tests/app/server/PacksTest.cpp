#include "server/sync/LevelsConfigProcessor.h"
#include "tests/app/server/ServerTest.h"

namespace Tallow {
namespace {

struct PacksTest : ServerTest {
    void PublishFirstLevel(int moves) { PublishLevel("00000_00006", 1, moves); }
    std::string MovesAfterAStart() {
        Open();
        Quit();
        Start(1);
        return TextOf("Moves/Count");
    }
};

} // namespace

TEST_F(PacksTest, APublishedLevelIsFetchedOnceAndPlayed) {
    PublishFirstLevel(77);
    EXPECT_EQ(MovesAfterAStart(), "77");
    EXPECT_EQ(MovesAfterAStart(), "77");
    EXPECT_EQ(Sandbox().CountOf(".zip"), 1);
}

TEST_F(PacksTest, AFailedPackLeavesTheOldOneAndIsTriedAgain) {
    PublishFirstLevel(77);
    Open();
    PublishFirstLevel(88);
    Complaints.Expect("Error while downloading zip");
    for (Fault fault : {Fault::CutAfter, Fault::Damage, Fault::BadGateway}) {
        Sandbox().Break(".zip", fault);
        EXPECT_EQ(MovesAfterAStart(), "77") << EnumName(fault);
    }
    EXPECT_EQ(MovesAfterAStart(), "88");
}

TEST_F(PacksTest, PacksThatTrickleInCountFromTheNextStart) {
    const auto level = [] { return The<ILevelProvider>().GetLevelData({1}); };
    PublishFirstLevel(77);
    Open();
    const auto old = level();
    PublishFirstLevel(88);
    Sandbox().Hold(".zip", 60);
    const double start = Clock::RealTime();
    Open();
    EXPECT_LT(Clock::RealTime() - start, 20);
    EXPECT_EQ(level(), old);
    PlayFor(60);
    EXPECT_EQ(level(), old);
    for (int starts = 0; starts < 2; ++starts) EXPECT_EQ(MovesAfterAStart(), "88");
    EXPECT_EQ(Sandbox().CountOf(".zip"), 2);
}

TEST_F(PacksTest, AnUnreadableMapWipesNothing) {
    PublishFirstLevel(77);
    Open();
    Complaints.Expect("Error while downloading map");
    for (const char* map : {"<html>", R"({"a": "a.zip?large"})"}) {
        Sandbox().AnswerWith("map.json", map);
        EXPECT_EQ(MovesAfterAStart(), "77") << map;
    }
}

TEST_F(PacksTest, AKeyThatLeavesTheFolderWritesNothing) {
    PublishFirstLevel(77);
    Open("other");
    std::string value = FromJson<std::map<std::string, std::string>>(
                            Finish(The<Downloader>().Get(Sandbox().Address() + "packs/map.json", {})))
                            .begin()
                            ->second;
    Sandbox().AnswerWith("map.json", ToJson(std::map<std::string, std::string>{{"../x", value}}));
    Complaints.Expect("../x");
    Open("first");
    for (const auto& file : std::filesystem::recursive_directory_iterator(Files::DataFolder()))
        EXPECT_THAT(file.path().filename().string(),
                    testing::AllOf(testing::Ne("x"), testing::Ne("level_00001.bytes")));
}

TEST_F(PacksTest, TellsHowMuchThereIs) {
    Open();
    const std::tuple<const char*, int, const char*> cases[] = {
        {"{}", 0, "1 Mb"},
        {R"({"a": "a?2097152", "b": "b"})", 2, "2.00 Mb"},
        {R"({"a": "a?1048570", "b": "b?5"})", 2, "1024.00 Kb"}};
    for (const auto& [map, count, size] : cases) {
        Sandbox().AnswerWith("map.json", map);
        Finish(The<LevelsConfigProcessor>().Process());
        EXPECT_EQ(The<LevelsConfigProcessor>().NewPacksCount(), count);
        EXPECT_EQ(The<LevelsConfigProcessor>().DataPacksSize(), size);
    }
}

TEST_F(PacksTest, AnUpdateOfTheGameFetchesAllAgain) {
    PublishFirstLevel(77);
    Open();
    Player().generalData.SetPreviousAndroidClientVersion("0.9.0");
    Synchronize();
    EXPECT_EQ(MovesAfterAStart(), "77");
    EXPECT_EQ(Sandbox().CountOf(".zip"), 2);
}

} // namespace Tallow
