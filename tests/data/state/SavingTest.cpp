/*
 * Tests that saved progress outlives the process, and when the running game saves. The first test
 * forks a game that saves turn after turn and reports each through a pipe, kills it at a random
 * moment and loads what is left, a hundred times over on the same store. The fixture below it runs
 * the services in this process on a stepped clock and compares the live container with the store.
 * Start is the common way to read the store: it reloads the preferences before it fills a new
 * container.
 */
#include "data/config/DataHolder.h"
#include "data/state/ServicesMonoHolder.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/Clock.h"
#include "platform/core/Files.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Preferences.h"
#include "platform/core/Random.h"
#include "platform/scene/Scenes.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Tallow;

namespace {

std::unique_ptr<UserDataContainer> Start() {
    Preferences::Reload();
    auto user = std::make_unique<UserDataContainer>();
    user->LoadDataFromSave();
    return user;
}

/// Each turn of play changes gold, level and timers, which lie in several sections.
void PlayTurn(UserDataContainer& user, int turn) {
    // Each value is the turn itself, so a save that mixes two turns shows up as unequal numbers.
    for (const char* key : {"gold", "level", "full_recovery_time"}) user.playerData.SetProperty(key, turn);
    // Begins at turn and lasts 0 seconds, so the end time read back later is the turn as well.
    user.workersData.AddTimer({300, turn, 0});
    user.offers.AddOffer(1, turn);
    user.SaveData(UserDataContainer::OnlyChanged);
}

/// Plays on in a process of its own, and tells each turn that has been saved.
pid_t Play(int tell) {
    pid_t child = fork();
    if (child != 0) return child;
    auto user = Start();
    // Goes on from the level in the store, so the turns keep rising from one killed game to the
    // next.
    for (int turn = user->playerData.GetLevel() + 1;; ++turn) {
        PlayTurn(*user, turn);
        // Comes after SaveData, so a number in the pipe proves that its turn was saved. _exit ends
        // the child here; a return would run the rest of the test a second time.
        if (write(tell, &turn, sizeof turn) < 0) _exit(1);
    }
}

/// The last turn that the game had saved for sure.
int PlayAndKill(Random& random) {
    int pipes[2], saved = 0;
    if (pipe(pipes) != 0) throw Exception("No pipe");
    pid_t game = Play(pipes[1]);
    // The parent has to give up its writing end, or read would never report the end of the pipe
    // and the last loop would hang after the child's death.
    close(pipes[1]);
    auto listen = [&] { return read(pipes[0], &saved, sizeof saved) > 0; };
    // Blocks until the first turn is saved, so the kill cannot come before there is something to
    // lose.
    listen();
    usleep(useconds_t(random.Next(3000)));
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    // Empties the pipe of turns reported before the kill. At the end read returns 0 and leaves the
    // last number in saved.
    while (listen()) {
    }
    close(pipes[0]);
    return saved;
}

TEST(SavingTest, NoKillLosesWhatWasSaved) {
    Preferences::DeleteAll();
    Preferences::Save();
    Start()->SetDefaultUserData();
    Random random(1);
    for (int kills = 0; kills < 100; ++kills) {
        int saved = PlayAndKill(random);
        auto user = Start();
        int turn = user->playerData.GetLevel();
        // The kill may fall between the save and the report: with 41 reported, 42 may already be
        // in the store. A smaller turn would be a lost save.
        ASSERT_TRUE(turn == saved || turn == saved + 1) << turn << " after " << saved << " were saved";
        ASSERT_EQ(user->playerData.GetProperty("gold"), turn);
        ASSERT_EQ(user->playerData.GetProperty("full_recovery_time"), turn);
        ASSERT_EQ(user->workersData.GetEndTimeWorker(300), turn);
        ASSERT_EQ(user->offers.Offers().at(1), turn);
        // No turn touches this value, so it shows that the rest of the section survives too.
        ASSERT_EQ(user->playerData.GetProperty("max_lives_count"), 5);
    }
    EXPECT_EQ(std::filesystem::status(Files::DataFolder()).permissions(), std::filesystem::perms(0700));
}

class ServicesHolderTest : public testing::Test {
protected:
    struct Notifications : SessionNotifications {
        bool IsNotificationEnabled() const override { return IsOn; }
        // Throws so that the focus test can show that a failure here does not stop the save.
        void RestoreAllNotifications() override { throw Exception("The device is full"); }
        bool IsOn = false;
    };
    ServicesHolderTest() {
        Clock::UseSteps();
        Scenes::Clear();
        Preferences::DeleteAll();
        user->LoadDataFromSave();
        user->SetDefaultUserData();
        gold = user->playerData.GetProperty("gold");
        // Both instances are registered before InitContainer, so the services work on the same
        // user and notifications that the tests hold.
        DIContainerShell::Container().RegisterInstance<UserDataContainer>(user);
        DIContainerShell::Container().RegisterInstance<SessionNotifications>(notifications);
        ServicesMonoHolder::Instance()->InitContainer();
    }
    ~ServicesHolderTest() override { Scenes::Clear(); }
    // Reads the store through a container of its own, so changes in user that are not saved yet
    // stay out of the result.
    static int Saved() { return Start()->playerData.GetProperty("gold"); }

    std::shared_ptr<UserDataContainer> user = std::make_shared<UserDataContainer>();
    std::shared_ptr<Notifications> notifications = std::make_shared<Notifications>();
    int gold = 0; // of a new player
};

TEST_F(ServicesHolderTest, SavesEach20SecondsWhileAChangeWaitsForTheServer) {
    user->playerData.SetProperty("gold", 7);
    FrameLoop::StepFor(19);
    EXPECT_EQ(Saved(), gold);
    FrameLoop::StepFor(2);
    EXPECT_EQ(Saved(), 7);
    user->playerData.SetProperty("gold", 8);
    // SetProperty raises this flag, so it has to be cleared after the change. With it down, 21
    // seconds pass and the store keeps 7.
    user->generalData.SetDataChanged(false);
    FrameLoop::StepFor(21);
    EXPECT_EQ(Saved(), 7);
    user->playerData.SetProperty("gold", 9);
    Scenes::Clear();
    EXPECT_EQ(Saved(), 9) << "the end of the game loses nothing";
}

TEST_F(ServicesHolderTest, EndsAndBeginsSessionsWithTheFocus) {
    user->generalData.SetGdprAccept(true);
    user->playerData.SetProperty("gold", 7);
    Scenes::SetFocus(false);
    EXPECT_EQ(Saved(), gold) << "not while notifications are off";
    Scenes::SetFocus(true);
    notifications->IsOn = true;
    Clock::Pass(60);
    // The same loss of focus as before, now with notifications on: gold is stored and the 60
    // seconds enter the play time.
    Scenes::SetFocus(false);
    EXPECT_EQ(Saved(), 7) << "though the notifications failed";
    EXPECT_GE(user->generalData.PlayTime(), 60);
    int sessions = user->generalData.RunCounter;
    Scenes::SetFocus(true);
    EXPECT_EQ(user->generalData.RunCounter, sessions + 1);
}

} // namespace
