/*
 * Checks when saves reach the disk, what comes back and what happens to damaged data. The
 * controller gathers saves and hands them to an IConfigurationSaver at the end of a frame or of
 * the game; the first test puts a recorder there, the others use the real files and preferences.
 * Because the services are global, each test ends the game to leave none behind.
 */
#include "devtools/saves/SaverController.h"
#include "devtools/saves/Encrypter.h"
#include "devtools/saves/SyncDictionary.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/GameRun.h"
#include "tests/platform/scene/SceneTest.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct RecordingSaver : IConfigurationSaver {
    void Save(const std::string& key, const std::string& json, bool) override {
        // Recorded before the exception, so a failed write also shows up in the list.
        Written.push_back(key + " " + json);
        if (key == "broken") throw Exception("The disk is full");
    }
    std::optional<std::string> Load(const std::string&, bool) override { return {}; }
    void Clear(const std::string&, bool) override {}
    std::vector<std::string> Written;
};

struct SaverControllerTest : SceneTest {
    // Also runs when an assertion has ended the test early, so the next one starts without these
    // services.
    ~SaverControllerTest() override { EndGame(); }

    static Container& Services() { return DIContainerShell::Container(); }
    // Both writers have the same interface and are told apart by name. EndGame clears the
    // container, so this has to be called again after it.
    static void UseFiles() {
        Services().RegisterSingleton<IConfigurationWriter, FileConfigurationWriter>("Global");
        Services().RegisterSingleton<IConfigurationWriter, PrefsConfigurationWriter>("Local");
        Services().RegisterSingleton<IConfigurationSaver, BinarySaver>();
        Services().RegisterSingletonDependentInstance<SaverController>(SaverController::Instance());
    }
    static SaverController& Saver() { return *Services().Resolve<SaverController>(); }
    static void EndGame() {
        AppScope().Clear();
        DIContainerShell::Clear();
        GameRun::End();
    }
};

} // namespace

TEST_F(SaverControllerTest, AFramesSavesAreWrittenOnceAndAFailureStopsNoOther) {
    const auto saver = std::make_shared<RecordingSaver>();
    Services().RegisterInstance<IConfigurationSaver>(saver);
    SaverController& saves = *SaverController::Instance();
    saves.Save("a", 1, true);
    saves.Save("broken", 0, true);
    saves.Save("b", 2, true);
    saves.Save("a", 3, true);
    EXPECT_THAT(saver->Written, IsEmpty());
    Step();
    // The second save of "a" replaces the first but keeps its place in the order. "b" comes after
    // the failure and is written all the same.
    EXPECT_THAT(std::exchange(saver->Written, {}), ElementsAre("a 3", "broken 0", "b 2"));
    EXPECT_EQ(TakeErrors().size(), 1u);

    saves.Save("a", 4, true);
    // After a Clear nothing is written at this frame's end, not even the waiting "a 4" of another
    // key.
    saves.Clear("b", true);
    Step();
    EXPECT_THAT(saver->Written, IsEmpty());
    saves.Save("a", 5, true);
    // The end of the game writes what still waits, without another frame.
    EndGame();
    EXPECT_THAT(saver->Written, ElementsAre("a 5"));
}

TEST_F(SaverControllerTest, WhatIsStoredComesBackUntilItIsCleared) {
    for (bool global : {true, false}) {
        UseFiles();
        Saver().Save("key", std::vector{1, 2}, global);
        EXPECT_EQ(Saver().Load("key", 7, global), 7); // not before the frame's end
        Step();
        EXPECT_THAT(Saver().Load("key", std::vector<int>(), global), ElementsAre(1, 2));
        Saver().Save("key", 3, global);
        EndGame(); // in the same frame

        UseFiles();
        EXPECT_EQ(Saver().Load("key", 7, global), 3);
        Saver().Save("key", 4, global);
        Step();
        Saver().Clear("key", global);
        // A Clear counts at once, unlike a Save, which needs the Step above.
        EXPECT_EQ(Saver().Load("key", 7, global), 7);
        EndGame();
    }
    // Neither the cleared global key nor the local one leaves a file.
    EXPECT_TRUE(std::filesystem::is_empty(SavesPathIniter::RootPath()));
}

TEST_F(SaverControllerTest, ADamagedFileIsAnErrorAndAnotherTypeGivesTheDefault) {
    UseFiles();
    const auto file = SavesPathIniter::GetPath("/key");
    EXPECT_EQ(file, SavesPathIniter::GetPath("key"));
    Saver().Save("key", std::string("a text"), true);
    Step();
    EXPECT_EQ(Saver().Load("key", 7, true), 7);
    EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms(0600));

    const std::string whole = *Files::Read(file);
    // The cut text is still valid Base64, but its 24 characters make 18 bytes, which is no whole
    // number of 16-byte AES blocks.
    for (const std::string& damaged : {std::string(), std::string("no Base64"), whole.substr(0, 24)}) {
        Files::Write(file, damaged);
        EXPECT_THROW(Saver().Load("key", 7, true), FormatError) << damaged;
    }
}

TEST_F(SaverControllerTest, TheCipherIsAesWithThePassphrasesFirst16Bytes) {
    // A fixed pair shows a change of key, mode or padding, which would make stored files
    // unreadable and which a round trip wouldn't notice. The 11 bytes are padded to one block,
    // hence 24 characters.
    EXPECT_EQ(Encrypter::Encrypt("checkpoints"), "cpfQ0Al1TRl6MpPnwddeDw==");
    EXPECT_EQ(Encrypter::Decrypt("cpfQ0Al1TRl6MpPnwddeDw=="), "checkpoints");
    EXPECT_FALSE(Encrypter::Encrypt(""));
}

TEST(SyncDictionaryTest, DataIsHadOnlyAsWhatItIs) {
    SyncDictionary data;
    data.Add("lives", 5);
    EXPECT_EQ(*data.Get<int>("lives"), 5);
    // A wrong type gives nothing, while an unknown key throws.
    EXPECT_FALSE(data.Get<std::string>("lives"));
    EXPECT_THROW(data.Get<int>("gold"), NotFoundError);

    // The data carries the name of its type, and reading it as another type throws instead of
    // converting.
    const CheckpointData level{"int", 12};
    EXPECT_EQ(level.GetData<int>(), 12);
    EXPECT_THROW(level.GetData<bool>(), FormatError);
}

} // namespace Tallow
