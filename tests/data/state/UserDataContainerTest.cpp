/*
 * Tests the whole player state as it goes through the store, the server's JSON and a change of
 * version. Most tests make a new player, change the container or write raw text into Preferences,
 * and then call Restart, which drops what was not saved and loads a new container as the next run
 * would. Others read a second container from JSON and hand it to SetContainer, as when a copy from
 * the server is adopted. Store, default data and server time are shared by the whole process, so
 * the fixture sets up the first two anew for each test.
 */
#include "data/state/UserDataContainer.h"
#include "data/config/packs/CashVaultConfig.h"
#include "data/config/packs/CumulativeOfferConfig.h"
#include "data/config/packs/ForceSocialConfig.h"
#include "data/config/packs/TreasureConfig.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/ServerTime.h"
#include "platform/core/Clock.h"
#include "platform/core/Preferences.h"
#include "tests/data/BuiltInPacks.h"

#include <gtest/gtest.h>

using namespace Tallow;

namespace {

class UserDataContainerTest : public testing::Test {
protected:
    UserDataContainerTest() {
        Clock::UseSteps();
        Preferences::DeleteAll();
        // Saves the emptied store, because Restart reloads and would otherwise bring back what the
        // test before had saved.
        Preferences::Save();
        DataHolder::Instance().SetData(
            DefaultUserData{{{"level", 1}, {"gold", 500}, {"lives_count", 5}, {"max_lives_count", 5}},
                            {{BonusType::Basket, 3}, {BonusType::Hammer, 1}}});
    }
    /// The state as the next run finds it.
    static std::unique_ptr<UserDataContainer> Restart() {
        // Without the reload, values set but not saved would still be in memory and hide a missing
        // save.
        Preferences::Reload();
        auto user = std::make_unique<UserDataContainer>();
        user->LoadDataFromSave();
        return user;
    }
    static std::unique_ptr<UserDataContainer> NewPlayer() {
        auto user = Restart();
        user->SetDefaultUserData();
        user->UpdateData();
        return user;
    }

    // Members are built before the constructor's body runs, so the DefaultUserData set there comes
    // after these packs and is the one in force.
    BuiltInPacks packs;
};

TEST_F(UserDataContainerTest, ANewPlayerSurvivesARestart) {
    auto user = NewPlayer();
    user->bonusesData.AddBonusWithRealId(int(BonusType::Basket), 2);
    user->finishedTutorialIds = {3, 14};
    user->boosterEventData.SetGroupEventObject(
        GroupEventObject{LastEventData{.id = 8, .members = {{17, 250}}}, {{7, 2}}});
    user->playerData.SetPlayerName("Ягода");
    user->SaveData(UserDataContainer::All);
    user->playerData.SetProperty("gold", 1); // never saved

    user = Restart();
    EXPECT_EQ(user->playerData.GetProperty("gold"), 500);
    EXPECT_EQ(user->playerData.PlayerName(), "Ягода");
    // Three from the default data and two added before the save.
    EXPECT_EQ(user->bonusesData.GetBonusCount(BonusType::Basket), 5);
    EXPECT_EQ(user->bonusesData.GetBonusCount(BonusType::Hammer), 1);
    EXPECT_EQ(user->finishedTutorialIds, (std::vector<int>{3, 14}));
    EXPECT_EQ(user->boosterEventData.GroupEventObject()->last->members.at(17), 250);
    EXPECT_FALSE(user->winnersGoldEventData.GroupEventObject());
    EXPECT_EQ(Preferences::GetInt("version"), 8);
}

TEST_F(UserDataContainerTest, KeepsTheKeysThatTheStoreAndTheServerKnow) {
    std::vector<std::string> sent;
    // The parsed value is declared in the loop's head because the loop walks through a part of it;
    // as a temporary inside the range it could be gone before the first step.
    for (JsonValue state = ParseJson(NewPlayer()->GetDataJson()); const auto& member : state.get_object())
        sent.push_back(member.key());
    // The joined text fixes the order of the keys as well as their names.
    EXPECT_EQ(
        Join(sent, " "),
        "version generalData playerData offers achievements workersData bonusesData boostersData "
        "freeAmuletsData freeSupportWorkersData dailyBonusData analyticsData paymentsData cookingEventData "
        "cashVaultData decorationSkinsData cumulativeOfferData announcementEventData");
    // These sections lie in the store under keys that are not sent. Offers and achievements are
    // sent too, but under the shorter names above.
    for (const char* key : {"offersData", "achievementsData", "finishedTutorialIds", "notificationsData",
                            "socialData", "unlockedBoostersData", "workingCharacterBehaviourData",
                            "episodeData", "boosterEventData", "winnersGoldEventData", "profileData"})
        EXPECT_TRUE(Preferences::HasKey(key)) << key;
}

TEST_F(UserDataContainerTest, SavesOnlyWhatChanged) {
    NewPlayer();
    // A container fresh from the store has no changes of its own, so the gold set below is the one
    // thing to save.
    auto user = Restart();
    // A marker in place of the real section: if OnlyChanged wrote this section too, the text would
    // be gone.
    Preferences::SetString("paymentsData", "untouched");
    user->playerData.SetProperty("gold", 7);
    user->SaveData(UserDataContainer::OnlyChanged);
    EXPECT_EQ(Preferences::GetString("paymentsData"), "untouched");
    EXPECT_NE(Preferences::GetString("playerData").find("\"gold\":7"), std::string::npos);
    EXPECT_TRUE(user->generalData.DataChanged()) << "the change waits for the server";
}

TEST_F(UserDataContainerTest, AStateThatWasNeverLoadedOverwritesNothing) {
    NewPlayer();
    // Without LoadDataFromSave a container knows nothing of the stored player, so even a save of
    // All has to leave the store alone.
    UserDataContainer unloaded;
    unloaded.playerData.SetProperty("gold", 0);
    unloaded.SaveData(UserDataContainer::All);
    EXPECT_EQ(Restart()->playerData.GetProperty("gold"), 500);
}

TEST_F(UserDataContainerTest, ADamagedSectionIsKeptAsideAndTheOthersLoad) {
    NewPlayer();
    Preferences::SetString("bonusesData", "{\"bonuses\": {\"2\"");
    Preferences::Save();
    auto user = Restart();
    EXPECT_EQ(user->playerData.GetProperty("gold"), 500);
    // Writes every section again, which would wipe out the unreadable text if loading had not put
    // it under the key ending in .damaged.
    user->SaveData(UserDataContainer::All);
    EXPECT_EQ(Preferences::GetString("bonusesData.damaged"), "{\"bonuses\": {\"2\"");

    Preferences::SetString("playerData", "{");
    Preferences::Save();
    EXPECT_EQ(Restart()->playerData.GetLevel(), 1) << "at no moment a player without a level";
}

TEST_F(UserDataContainerTest, RepairsTheMaximumOfLivesAndNothingElse) {
    auto user = NewPlayer();
    user->playerData.SetProperty("level", 40);
    user->playerData.SetProperty("max_lives_count", 0);
    // The repair happens as part of saving: the maximum of 0 is back at 5 right after this call,
    // while level 40 shows that the player was not reset as a whole.
    user->SaveData(UserDataContainer::OnlyChanged);
    EXPECT_EQ(user->playerData.GetProperty("max_lives_count"), 5);
    EXPECT_EQ(user->playerData.GetLevel(), 40);
    EXPECT_EQ(user->bonusesData.GetBonusCount(BonusType::Basket), 3);
}

TEST_F(UserDataContainerTest, PutsImpossibleNumbersRightAsTheyAreRead) {
    auto user = NewPlayer();
    UserDataContainer copy;
    // The maximum has to be put right before the lives are measured against it: -1 becomes 5, and
    // then 9 lives become 5. Level 0 rises to 1, and the negative gold, bonus and booster counts
    // become 0.
    copy.ReadDataJson(R"({"version": 8, "playerData": {"properties":
        {"level": 0, "gold": -500, "lives_count": 9, "max_lives_count": -1}},
        "bonusesData": {"bonuses": {"2": -4}}, "boostersData": {"boosters": {"1": -2}}})");
    user->SetContainer(&copy);
    const auto expectPossible = [](UserDataContainer& player) {
        for (const auto& [key, value] : OrderedMap<std::string, int>{
                 {"level", 1}, {"gold", 0}, {"lives_count", 5}, {"max_lives_count", 5}})
            EXPECT_EQ(player.playerData.GetProperty(key), value) << key;
        EXPECT_EQ(player.bonusesData.GetBonusCount(BonusType::Basket), 0);
        EXPECT_EQ(player.boostersData.GetCountPackages(1), 0);
    };
    expectPossible(*user);

    // The same rules on the way in from the store, with the maximum missing altogether.
    Preferences::SetString("playerData", R"({"properties": {"level": -3, "gold": -5, "lives_count": 70}})");
    Preferences::Save();
    // The basket is still at 0 although the test saved no container after the adoption, so
    // SetContainer itself writes the adopted state to the store. The default would be 3.
    expectPossible(*Restart());
}

TEST_F(UserDataContainerTest, ACountThatIsNoWholeNumberCostsNoOther) {
    NewPlayer();
    // Both of the last two saves hold the odd numbers, and the changing "save" value makes the
    // second differ from the first.
    for (int save = 0; save < 2; ++save) { // else the save before would come to his help
        Preferences::SetString(
            "playerData",
            R"({"properties": {"gold": 250.7, "stars": 1e300, "lives_count": null, "level": 30}})");
        Preferences::SetInt("save", save);
        Preferences::Save();
    }
    const auto user = Restart();
    // The fraction is cut off, not rounded, and a number far beyond int stops at the largest one.
    // The null among them does not cost the level that follows.
    EXPECT_EQ(user->playerData.GetProperty("gold"), 250);
    EXPECT_EQ(user->playerData.GetProperty("stars"), std::numeric_limits<int>::max());
    EXPECT_EQ(user->playerData.GetLevel(), 30);
}

TEST_F(UserDataContainerTest, TheTimeInWhichAllLivesComeBackCanBeCounted) {
    NewPlayer();
    Preferences::SetString("playerData", R"({"properties": {"level": 9, "max_lives_count": 2147483647}})");
    Preferences::Save();
    // The limit is 2,147,483,647 / 86,400 = 24,855, so even with a whole day for each life the
    // total number of seconds fits an int.
    EXPECT_LT(Restart()->playerData.GetProperty("max_lives_count"), std::numeric_limits<int>::max() / 86400);
}

TEST_F(UserDataContainerTest, StocksAndDeadlinesStopAtTheirLimit) {
    constexpr int Most = std::numeric_limits<int>::max();
    auto user = NewPlayer();
    // The first grant reaches the limit and the second would go past it, where a plain sum would
    // turn negative.
    for (int grant = 0; grant < 2; ++grant) {
        user->bonusesData.AddBonusWithRealId(int(BonusType::Hammer), Most);
        user->bonusesData.AddGenerator(BuildingType::Mill, Most, 0);
        user->boostersData.AddPackage(1, Most, Most);
        user->offers.SetPurchasesSum(user->offers.PurchasesSum() + 2e7f);
    }
    EXPECT_EQ(user->bonusesData.GetBonusCount(BonusType::Hammer), Most);
    EXPECT_EQ(user->bonusesData.GetGeneratorsCount(BuildingType::Mill), Most);
    EXPECT_EQ(user->boostersData.GetCountPackages(1), Most);
    EXPECT_EQ(user->boostersData.GetBoosterTimer(1), Most);
    EXPECT_GT(user->offers.PurchasesSum(), 2e7f);

    ServerTime::Init(Most - 100); // January 2038
    // Only 100 seconds are left before the largest int, so an end 1,000 seconds away stops at
    // Most.
    user->cashVaultData.ResetValues(1000);
    EXPECT_EQ(user->cashVaultData.NextEventFireTime(), Most);
    // Server time outlives this test, so it is put back to the present for those that follow.
    ServerTime::Init(DateTimeExtensions::ToIntDate(Clock::UtcNow()));
}

/// Offline, the device's clock was a year ahead.
TEST_F(UserDataContainerTest, AClockThatIsPutRightStopsNothing) {
    constexpr int Year = 365 * 24 * 60 * 60;
    auto user = NewPlayer();
    const int now = ServerTime::ToUnixTimeSeconds();
    // These lengths bound how far ahead each deadline may lie once the clock is right again.
    DataHolder::Instance().SetData(TreasureConfig{.Duration = 7200});
    DataHolder::Instance().SetData(CashVaultConfig{.eventInterval = 3600});
    DataHolder::Instance().SetData(CumulativeOfferConfig{.eventInterval = 3600});
    DataHolder::Instance().SetData(ForceSocialConfig{.discardTime = 7});
    // All deadlines below are set from this false present, so each is a year too late once the
    // clock goes back.
    ServerTime::Init(now + Year);
    user->dailyBonusData.GetReward();
    user->generalData.SetReadyTreasureTime(ServerTime::In(7200));
    user->generalData.SetNextTimeForce(ServerTime::In(86400));
    user->generalData.SetTimeFromLastSendFeedBack();
    const int basket = WorkerInfo{BuildingType::Gardenbed, WorkerType::BonusGenerator}.GetId();
    user->workersData.AddTimer({basket, ServerTime::ToUnixTimeSeconds(), 14400});
    user->cashVaultData.ResetValues(3600);
    user->cumulativeOfferData.ResetValues(ServerTime::In(3600));
    user->SaveData(UserDataContainer::All);

    ServerTime::Init(now);
    user = Restart();
    // After loading and this update no deadline may lie further ahead than its full span from now.
    // The treasure's was now + Year + 7,200 and may be now + 7,200 at most, with one second of
    // slack.
    user->UpdateData();
    EXPECT_LE(user->dailyBonusData.GetRewardTime(), now + 1);
    EXPECT_LE(user->generalData.ReadyTreasureTime(), now + 7201);
    // The bound comes from the configured 7 days and not from the one day that was set.
    EXPECT_LE(user->generalData.NextTimeForce(), now + 7 * 86400 + 1);
    EXPECT_LE(user->workersData.GetEndTimeWorker(basket), now + 14401);
    EXPECT_LE(user->cashVaultData.NextEventFireTime(), now + 3601);
    EXPECT_LE(user->cumulativeOfferData.NextEventFireTime(), now + 3601);
    // A sending time a year ahead would block feedback for that year; once it is put right, 61
    // seconds are enough.
    Clock::Pass(61);
    EXPECT_TRUE(user->generalData.ReadyToSendFeedBack());
}

TEST_F(UserDataContainerTest, AdoptsTheServersCopyIntoItsOwnSections) {
    auto user = NewPlayer();
    user->unlockedBoostersData.Set({1}); // local
    user->offers.AddOffer(5, 100);
    UserDataContainer copy;
    copy.ReadDataJson(
        R"({"version": 6, "playerData": {"playerName": "Ann", "properties": {"level": 12, "max_lives_count": 5}}})");
    // Taken before the adoption and read after it: SetContainer has to fill the existing sections
    // and not replace them, or pointers held elsewhere would go stale.
    PlayerData* address = &user->playerData;
    user->SetContainer(&copy);
    EXPECT_EQ(address->GetLevel(), 12);
    EXPECT_TRUE(user->offers.Offers().empty()) << "a section that the copy lacks becomes as new";
    // This section is not part of what the server gets, so its absence from the copy does not
    // empty it, unlike the offers.
    EXPECT_EQ(user->unlockedBoostersData.UnlockedBoosters(), std::vector<int>{1});
    EXPECT_EQ(user->version, 8);
    EXPECT_EQ(user->bonusesData.GetBonusCount(BonusType::Hammer), 1)
        << "players of version 7 and before get a hammer";

    // The flag is lowered first, so that only the change of gold can raise it. This shows that the
    // adopted sections still report their changes.
    user->generalData.SetDataChanged(false);
    user->playerData.SetProperty("gold", 3);
    EXPECT_TRUE(user->generalData.DataChanged()) << "changes after the adoption still count";

    UserDataContainer again;
    again.ReadDataJson(user->GetDataJson());
    // Reading the sent text and writing it again has to give the same text, or every exchange with
    // the server would look like a change.
    EXPECT_EQ(again.GetDataJson(), user->GetDataJson());
}

TEST_F(UserDataContainerTest, AYoungerTownHasItsLessonsAndTheirGiftsStillToCome) {
    auto user = NewPlayer();
    user->playerData.SetProperty("level", 20);
    user->finishedTutorialIds = {1, 8};
    user->unlockedBoostersData.Set({0, 1, 2});
    UserDataContainer copy;
    copy.ReadDataJson(R"({"version": 8, "playerData": {"properties": {"level": 5, "max_lives_count": 5}}})");
    // The copy is at level 5 and the local town at 20, so even the sections that are never sent
    // are emptied. The adoption above went up from level 1 to 12 and kept them.
    user->SetContainer(&copy);
    auto later = Restart();
    EXPECT_TRUE(later->finishedTutorialIds.empty());
    EXPECT_TRUE(later->unlockedBoostersData.UnlockedBoosters().empty());
}

TEST_F(UserDataContainerTest, AStoreOfAnOlderVersionMigrates) {
    NewPlayer();
    // Makes the store look like one of version 5: an old number, two sections with little in them
    // and one missing. The save below is needed for Restart to see it.
    Preferences::SetInt("version", 5);
    Preferences::SetString("playerData",
                           R"({"properties": {"level": 13, "gold": 70, "max_lives_count": 5}})");
    Preferences::SetString("bonusesData", R"({"bonuses": {"2": 4}})");
    Preferences::DeleteKey("decorationSkinsData");
    Preferences::Save();
    auto user = Restart();
    // Loading alone raises the stored version; the test calls no SaveData after the restart.
    EXPECT_EQ(Preferences::GetInt("version"), 8);
    EXPECT_EQ(user->bonusesData.GetBonusCount(BonusType::Basket), 4);
    // The stored bonuses name no hammer, so this one comes from the migration, while the four
    // baskets stay as they were.
    EXPECT_EQ(user->bonusesData.GetBonusCount(BonusType::Hammer), 1);
    EXPECT_TRUE(user->workersData.IsTutorialFinished(300)) << "the tutorials of the levels behind him";
    EXPECT_FALSE(user->workersData.IsTutorialFinished(700));
    EXPECT_TRUE(user->decorationSkinsData.IsSkinAvailable("poultryyard_decoration_1", 0));
    EXPECT_NE(user->playerData.GetProperty("time_from_prev"), 0);
}

TEST_F(UserDataContainerTest, DeletingTheAccountForgetsThePlayer) {
    auto user = NewPlayer();
    user->generalData.SetGdprAccept(true);
    // With false the consent stays; the call with true below clears it as well.
    user->ClearData(false);
    EXPECT_TRUE(user->generalData.GdprAccept());
    user->socialData.SetUserProfile({"17", {}, "ann@example.com"});
    // A damaged section set aside can still hold personal data, so deleting the account has to
    // remove this key too.
    Preferences::SetString("socialData.damaged", "ann@example.com");
    user->finishedTutorialIds = {3};
    user->ClearData(true);
    EXPECT_FALSE(Preferences::HasKey("socialData.damaged"));
    EXPECT_FALSE(user->generalData.GdprAccept());
    EXPECT_TRUE(user->socialData.UserProfile().email.empty());
    EXPECT_EQ(user->playerData.GetProperty("gold"), 500);
    EXPECT_TRUE(Restart()->finishedTutorialIds.empty()) << "the new player is taught again";
}

} // namespace
