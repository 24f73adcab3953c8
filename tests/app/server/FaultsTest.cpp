/*
 * Breaks the sandbox server in many ways and checks that the game still starts, keeps the player's
 * gold and brings the cloud copy up to date afterwards. Gold serves as the marker: a test saves a
 * new amount under a fault, then compares the game's value with that in the server's copy. Faults
 * are armed on a path before the call that is to meet them, and those set with Always last until
 * Heal. HasConflict shows whether the game mistook an upload of its own for play on another
 * device.
 */
#include "framework/logging/CrashReportInit.h"
#include "server/api/Signer.h"
#include "server/auth/StartupAuthorizationService.h"
#include "tests/app/server/ServerTest.h"
#include "tests/framework/LogLines.h"

namespace Tallow {
namespace {

struct FaultsTest : ServerTest {
    FaultsTest() { AllowServerErrors(); }
    void MeetServer() { Finish(The<StartupAuthorizationService>().Initialize()); }
};

using Breakage = std::function<void(TestSandbox&, const std::string& path)>;

// Thirteen ways: three written out, four faults and six refusal codes. Calling one only arms the
// sandbox, so the caller has to Heal before the next. The one without a connection ignores the
// path, as it acts on the sandbox as a whole.
std::vector<std::pair<std::string, Breakage>> AllBreakages() {
    constexpr int Always = TestSandbox::Always;
    std::vector<std::pair<std::string, Breakage>> all{
        {"junk", [](auto& sandbox, auto& path) { sandbox.AnswerWith(path, "\x01{junk", Always); }},
        {"a time-out", [](auto& sandbox, auto& path) { sandbox.Hold(path, 6, Always); }},
        {"no connection", [](auto& sandbox, auto&) { sandbox.Unplug(); }}};
    // The fault is captured by value because the function is called long after the loop variable
    // is gone; the codes below need the same.
    for (Fault fault : {Fault::BadGateway, Fault::CutBefore, Fault::CutAfter, Fault::Damage})
        all.emplace_back(EnumName(fault),
                         [=](auto& sandbox, auto& path) { sandbox.Break(path, fault, Always); });
    for (int code : {100, 1003, 1004, 1024, 1025, 1026})
        all.emplace_back(std::to_string(code),
                         [=](auto& sandbox, auto& path) { sandbox.Refuse(path, code, Always); });
    return all;
}

struct EachFaultTest : FaultsTest, testing::WithParamInterface<const char*> {};

} // namespace

TEST_P(EachFaultTest, CostsNoProgress) {
    Open();
    int gold = 1000;
    for (const auto& [name, breakage] : AllBreakages()) {
        SCOPED_TRACE(name);
        breakage(Sandbox(), GetParam());
        // Gold rises twice a round, once under the fault and once after Heal: 1001 and 1002 first,
        // 1025 and 1026 in the thirteenth round. A value left over from an earlier step therefore
        // can't pass for the new one.
        SetGold(++gold);
        int requests = Sandbox().CountOf("");
        MeetServer();
        EXPECT_LT(Sandbox().CountOf("") - requests, 20);

        Sandbox().Heal();
        PlayFor(1);
        SaveGold(++gold);
        EXPECT_EQ(Gold(), gold);
        EXPECT_FALSE(HasConflict()) << "nobody else has played";
        EXPECT_EQ(GoldInCloud(), gold);
    }
}
INSTANTIATE_TEST_SUITE_P(Paths, EachFaultTest, testing::Values("/v", "Data/get", "Data/set"));

TEST_F(FaultsTest, TheStartUpEndsWhateverHappensToAFirstStart) {
    PreparePlayer(4);
    for (const auto& [name, breakage] : AllBreakages()) {
        SCOPED_TRACE(name);
        breakage(Sandbox(), "/");
        Open();
        EXPECT_EQ(Player().playerData.GetLevel(), 4);
        Sandbox().Heal();
    }
    Sandbox().Kill();
    Open();
    // Nothing can take this upload, so the 42 has to wait in the game's own data until the Open
    // after the restart delivers it.
    SaveGold(42);
    Sandbox().Start();
    Open();
    EXPECT_EQ(GoldInCloud(), 42);
}

TEST_F(FaultsTest, UploadsWithoutAnAnswerAreNoOtherTown) {
    using enum Fault;
    // In a row of n faults, Open's upload meets the first and the saves meet the others, so the
    // last save goes through. The gold runs on across the rows: 44, 45, then 46 and 47, then 48 to
    // 51.
    const std::vector<Fault> rows[] = {
        {CutAfter}, {CutAfter}, {CutAfter, CutBefore}, {CutAfter, CutAfter, BadGateway, CutAfter}};
    int gold = 43;
    for (const auto& faults : rows) {
        for (const Fault fault : faults) Sandbox().Break("Data/set", fault);
        Open(); // with the first upload of all, and later with another
        for (size_t i = 0; i < faults.size(); ++i) {
            SaveGold(++gold);
            EXPECT_FALSE(HasConflict());
        }
        EXPECT_EQ(Gold(), gold);
        EXPECT_EQ(GoldInCloud(), gold);
    }
}

TEST_F(FaultsTest, AnEarlierUploadMayArriveAfterALaterOne) {
    Open();
    SaveGold(43);
    const JsonValue earlier = The<ServerDataProvider>().CollectData().userData; // is sent once more
    Sandbox().Break("Data/set", Fault::CutBefore, 2);
    Synchronize();
    SaveGold(44);
    // Puts the copy with 43 back on the server, as if a delayed upload had come in after the game
    // went on to 44. The game has to know it as its own past and overwrite it.
    Sandbox().PlayElsewhere(UserId(), [&](JsonValue& copy) { copy = earlier; });
    SaveGold(45);
    EXPECT_FALSE(HasConflict());
    EXPECT_EQ(GoldInCloud(), 45);
}

TEST_F(FaultsTest, AnUpdatedGameKnowsItsUploadWithoutAnAnswer) {
    Open();
    JsonValue sent; // by a version that knew nothing of savings boxes
    Sandbox().PlayElsewhere(UserId(), [&](JsonValue& copy) {
        copy.as_object().erase("cashVaultData");
        sent = copy;
    });
    // The sum is taken over the printed text, so the layout matters: the same data printed
    // otherwise would give another sum and no longer match.
    const size_t sum = std::hash<std::string>()(PrintJson(sent, JsonLayout::Indented));
    The<DataVersionController>().NoteUpload(std::to_string(sum));
    SaveGold(44);
    EXPECT_FALSE(HasConflict());
    EXPECT_EQ(GoldInCloud(), 44);
}

TEST_F(FaultsTest, ADeclinedUploadIsMadeAgain) {
    Open();
    Sandbox().Break("Data/set", Fault::Decline);
    SaveGold(44);
    EXPECT_NE(GoldInCloud(), 44);
    Synchronize();
    EXPECT_EQ(GoldInCloud(), 44);
}

TEST_F(FaultsTest, ADamagedCopyReplacesNothing) {
    Open();
    SaveGold(45);
    // The third state has readable gold before its wrong bonusesData. Should the copy be applied
    // piece by piece, the gold would be 1 by the time the error is thrown.
    for (const char* state :
         {"{}", "[]", R"({"playerData": {"properties": {"gold": 1}}, "bonusesData": 7})"}) {
        DataGetResponse copy{
            .userId = UserId(), .gameDataVersion = 99, .gameData = ServerDataContainer{ParseJson(state)}};
        EXPECT_THROW(The<ServerDataProvider>().ApplyServerData(copy), FormatError) << state;
    }
    EXPECT_EQ(Gold(), 45);
    EXPECT_EQ(The<DataVersionController>().GetVersionFromPlatform(), 3);
}

TEST_F(FaultsTest, ASilentSocketIsGivenUp) {
    Open();
    Sandbox().Break("Data/get", Fault::Silence);
    Complaints.Expect("timed out");
    SaveGold(46);
    Synchronize();
    EXPECT_EQ(GoldInCloud(), 46);
}

TEST_F(FaultsTest, ADamagedStateFileIsSetAside) {
    Open();
    SaveGold(47);
    // Taken before the restart, since GoldInCloud would otherwise ask for whoever is the current
    // user after it.
    int userId = UserId();
    Sandbox().Kill();
    Files::Write(Sandbox().Folder() / "state.json", "{\"port\": ");
    Sandbox().Start();
    Open();
    EXPECT_EQ(GoldInCloud(userId), 47);
    EXPECT_EQ(Files::Read(Sandbox().Folder() / "state.damaged1.json"), "{\"port\": ");
}

TEST_F(FaultsTest, NoLogOrReportHoldsACredential) {
    PreparePlayer(1);
    Sandbox().Break("authDevice", Fault::CutAfter);
    Open();
    Synchronize();
    Join("Robin");
    AccessCredentionals credentials = The<CredentialsService>().GetCredentials();
    for (const char* member : {"accessToken", "atn"}) {
        // The doubled braces print as single ones, which gives {"data": {"atn": "..." with both
        // closing braces missing. The answer can't be parsed, and so a body with a real token in
        // it ends up in the error reports.
        Sandbox().AnswerWith(
            "/v", Format("{{\"data\": {{\"{0}\": \"{1}\"", member, credentials.AccessTokenAuthV2), 2);
        MeetServer();
    }
    PlayFor(0.1);

    // Join has to be qualified, as the fixture's own Join, which signs in, hides the free function
    // here.
    std::string written = Tallow::Join(LogLines::Take(), "\n"), reports;
    for (const auto& file : std::filesystem::directory_iterator(CrashReporter::Folder()))
        reports += Files::Read(file).value();
    // Proves that the broken answer did reach a report with its token masked. Without this the
    // search below would also pass on empty reports.
    EXPECT_THAT(reports, testing::HasSubstr("\"atn\": \"***\""));
    for (const std::string& secret :
         {credentials.AccessTokenAuthV2, credentials.DeviceId, Signer::Sign(credentials.DeviceId),
          The<FbDecorator>().SocialAccessToken()})
        EXPECT_EQ((written + reports).find(secret), std::string::npos) << secret;
}

} // namespace Tallow
