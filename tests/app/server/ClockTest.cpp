/*
 * Checks that the dates on which a player waits survive a wrong device clock while the server
 * tells the time, and that they are cut back to something bearable when it does not. BeginToWait
 * starts the waits once and stores them on both sides. The tests then quit, shift the device's
 * date, start again and compare what Dates reads with the values or limits expected.
 */
#include "data/state/sections/Dates.h"
#include "tests/app/server/ServerTest.h"
#include "town/gifts/daily/DailyBonusService.h"

namespace Tallow {
namespace {

using std::chrono::hours;

/// The device's date is wrong, and the server's time is right.
struct ClockTest : ServerTest {
    static constexpr int Hour = 60 * 60;

    /// Today's present is taken, and everything that can wait has just begun to.
    void BeginToWait() {
        PreparePlayer(20);
        Open();
        UserDataContainer& player = Player();
        player.dailyBonusData.GetReward();
        // The waits last 2, 4 and 24 hours, all less than the 48 hours by which the date is
        // shifted later. A device clock that was believed would carry each of them past its end.
        player.generalData.SetReadyTreasureTime(ServerTime::In(2 * Hour));
        player.workersData.AddTimer({Basket, ServerTime::ToUnixTimeSeconds(), 4 * Hour});
        player.cashVaultData.ResetValues(24 * Hour);
        player.cumulativeOfferData.ResetValues(ServerTime::In(24 * Hour));
        player.playerData.SetProperty(GamePropertyNames::TimeForPrev, ServerTime::ToUnixTimeSeconds());
        player.SaveData(UserDataContainer::All);
        Synchronize();
    }
    // The dates are compared as one list, so a new kind of wait has to be begun above and read
    // here.
    static std::vector<std::int64_t> Dates() {
        UserDataContainer& player = Player();
        return {player.dailyBonusData.GetRewardTime(),
                player.generalData.ReadyTreasureTime(),
                player.generalData.RegistrationTime,
                player.workersData.GetEndTimeWorker(Basket),
                player.cashVaultData.NextEventFireTime(),
                player.cumulativeOfferData.NextEventFireTime(),
                player.playerData.GetProperty(GamePropertyNames::TimeForPrev)};
    }

    static inline const int Basket = WorkerInfo{BuildingType::Gardenbed, WorkerType::BonusGenerator}.GetId();
};

} // namespace

TEST_F(ClockTest, AServerThatTellsTheTimeKeepsAllDatesAsTheyAre) {
    BeginToWait();
    const auto dates = Dates();
    const DateTime right = Clock::UtcNow();
    const double start = Clock::RealTime();
    AllowServerErrors();
    for (const hours error : {hours(-48), hours(-5), hours(48)})
        for (const double delay : {0, 4}) {
            Quit();
            // The time the test has taken so far is added, so the error stays the same from round
            // to round. Thirty seconds in, with an error of -5 hours, the date is right + 30 s - 5
            // h.
            Clock::SetDate(right + std::chrono::seconds(int(Clock::RealTime() - start)) + error);
            // With a delay of 4 seconds the change of focus happens before the answer, while the
            // wrong date is still all there is.
            Sandbox().Hold("Data/get", delay);
            Boot();
            LoseFocus();
            GainFocus(); // which begins a session
            AwaitWelcome();
            EXPECT_EQ(Dates(), dates) << error.count() << " hours, " << delay << " s";
            EXPECT_FALSE(The<DailyBonusService>().IsCanGetReward()) << error.count() << " hours";
        }
}

TEST_F(ClockTest, WithoutTheServersTimeTheDeviceHasToDo) {
    BeginToWait();
    const DateTime right = Clock::UtcNow();
    AllowServerErrors();
    for (const bool isOffline : {true, false}) {
        Quit();
        Device.StartsOffline = isOffline;
        // The second round has a connection, but the answers are held for 60 seconds, so the right
        // time is missing there too.
        Sandbox().Hold("", 60, TestSandbox::Always);
        Clock::SetDate(right - hours(48));
        Open();
        EXPECT_LE(Player().dailyBonusData.GetRewardTime(), ServerTime::ToUnixTimeSeconds())
            << "else he waits two days longer";
        // Seen from a date 48 hours back, the stored time would lie 50 hours ahead. It must be cut
        // to the full wait of 2 hours.
        EXPECT_LE(Player().generalData.ReadyTreasureTime(), ServerTime::In(2 * Hour));
    }
}

} // namespace Tallow
