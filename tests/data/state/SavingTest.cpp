#include "data/config/DataHolder.h"
#include "data/state/ServicesMonoHolder.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/Clock.h"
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

/// Plays on in a process of its own and tells each sum of gold that has been saved.
pid_t Play(int tell) {
    pid_t child = fork();
    if (child != 0) return child;
    auto user = Start();
    for (int gold = user->playerData.GetProperty("gold");;) {
        user->playerData.SetProperty("gold", ++gold);
        user->SaveData(UserDataContainer::OnlyChanged);
        if (write(tell, &gold, sizeof gold) < 0) _exit(1);
    }
}

TEST(SavingTest, NoKillLosesWhatWasSaved) {
    Preferences::DeleteAll();
    Start()->SetDefaultUserData();
    for (int i = 0; i < 100; ++i) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        pid_t game = Play(pipes[1]);
        close(pipes[1]);
        int saved = 0, told = 0;
        for (int wait = 1 + Random::Looks().Next(3); wait > 0 && read(pipes[0], &told, sizeof told) > 0;
             --wait)
            saved = told;
        usleep(useconds_t(Random::Looks().Next(1500)));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        while (read(pipes[0], &told, sizeof told) > 0) saved = told;
        close(pipes[0]);

        auto user = Start();
        int gold = user->playerData.GetProperty("gold");
        ASSERT_TRUE(gold == saved || gold == saved + 1) << gold << " after " << saved << " were saved";
        ASSERT_EQ(user->playerData.GetProperty("max_lives_count"), 5);
    }
}

class ServicesHolderTest : public testing::Test {
protected:
    struct Notifications : SessionNotifications {
        bool IsNotificationEnabled() const override { return IsOn; }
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
        DIContainerShell::Container().RegisterInstance<UserDataContainer>(user);
        DIContainerShell::Container().RegisterInstance<SessionNotifications>(notifications);
        ServicesMonoHolder::Instance()->InitContainer();
    }
    ~ServicesHolderTest() override { Scenes::Clear(); }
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
    notifications->IsOn = true;
    Clock::Pass(60);
    Scenes::SetFocus(false);
    EXPECT_EQ(Saved(), 7) << "though the notifications failed";
    EXPECT_GE(user->generalData.PlayTime(), 60);
    int sessions = user->generalData.RunCounter;
    Scenes::SetFocus(true);
    EXPECT_EQ(user->generalData.RunCounter, sessions + 1);
}

} // namespace
