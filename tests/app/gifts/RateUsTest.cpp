/*
 * Plays the question of how the player likes the game, from the stars to the store or to a letter
 * that earns gold. BeAsked prepares a player and plays up to the question; BeginALetter goes on
 * until the letter is written, and SendIt sends it off. IsAskedAtTheNextStart restarts the game,
 * so it sees what was saved and not what is still in memory.
 */
#include "framework/localization/LocalizationContainer.h"
#include "tests/app/gifts/GiftsTest.h"
#include "tests/driver/TestSandbox.h"

namespace Tallow {
namespace {

struct RateUsTest : GiftsTest {
    void BeAsked(int level) {
        // The question counts as unanswered again, or the window awaited below would not come.
        Prepare(level, [](UserDataContainer& player) { player.generalData.SetIsCompelteRateApp(false); });
        EnterTown();
        PlayUpTo<RateUsEstimateWindowModel>();
    }
    /// From the question on.
    void Write() {
        Tap("Star 3");
        Tap("RateUsRewardWindow/Contact");
        AwaitWindow<HelpWindowModel>();
        Type("Letter", "More hens, if you please");
    }
    /// Gives the gold that he has by then.
    int BeginALetter() {
        Prepare(32, [](UserDataContainer& player) { player.generalData.SetIsCompelteRateApp(false); });
        Sandbox();
        BootIntoTown();
        PlayUpTo<RateUsEstimateWindowModel>();
        Write();
        return Gold();
    }
    void SendIt() {
        Tap("Send");
        Answer(LocalizationExtensions::Localize("ok_message_alert_button"));
    }
    bool IsAskedAtTheNextStart() {
        Kill();
        EnterTown();
        return Meets<RateUsEstimateWindowModel>();
    }
};

TEST_F(RateUsTest, AQuestionThatIsClosedWaitsForTheNextThreshold) {
    BeAsked(21);
    TapAt({20, 20});
    CloseWindow();
    PlayThroughTown();
    EXPECT_FALSE(Player().generalData.IsCompelteRateApp());
    EXPECT_FALSE(IsAskedAtTheNextStart());
    // A closed question isn't repeated at level 21, but comes again for a player at 46.
    BeAsked(46);
}

TEST_F(RateUsTest, FiveStarsLeadToTheStore) {
    BeAsked(32);
    Tap("Star 5");
    // The second star must not overrule the first: the store is still opened, and just once.
    Tap("Star 1");
    Tap("RateUsEstimateWindow/Close");
    Answer("Rate");
    EXPECT_EQ(OpenedAddresses().size(), 1u);
    EXPECT_FALSE(IsAskedAtTheNextStart());
}

TEST_F(RateUsTest, FewerStarsAndNoWordsEndItWithoutGold) {
    BeAsked(32);
    const int gold = Gold();
    Tap("Star 3");
    AwaitWindow<RateUsWindowRewardModel>();
    EXPECT_TRUE(Reads("50!"));
    Tap("RateUsRewardWindow/Discard");
    PlayThroughTown();
    EXPECT_FALSE(IsAskedAtTheNextStart());
    EXPECT_EQ(Gold(), gold);
}

TEST_F(RateUsTest, WordsThatArriveAreThankedWithGoldOnce) {
    const int gold = BeginALetter();
    SendIt();
    AwaitShown("RateUsAwardScreenView");
    EXPECT_FALSE(IsAskedAtTheNextStart());
    // Read after a restart, so the 50 must have been saved and not paid a second time.
    EXPECT_EQ(Gold(), gold + 50);
}

TEST_F(RateUsTest, WordsThatDontGetThroughAreAskedForAnotherDay) {
    // The fault below is meant, so errors from the server must not fail the test.
    AllowServerErrors();
    const int gold = BeginALetter();
    Sandbox().Break("Feedback/send", Fault::Error);
    SendIt();
    Tap("HelpWindowView/Back");
    CloseWindow();
    PlayThroughTown();
    EXPECT_FALSE(IsAskedAtTheNextStart());

    Pass(std::chrono::days(1));
    Kill();
    BootIntoTown();
    PlayUpTo<RateUsEstimateWindowModel>();
    Write();
    // The answer is held back so that both windows are closed before it arrives. It still has to
    // be told and paid.
    Sandbox().Hold("Feedback/send", 4);
    Tap("Send");
    PlayFor(1);
    Tap("HelpWindowView/Back");
    CloseWindow(); // he doesn't wait for the answer
    Answer(LocalizationExtensions::Localize("ok_message_alert_button"));
    // The gold was counted before the first letter, so this also shows that the failed one paid
    // nothing.
    EXPECT_EQ(Gold(), gold + 50);
    EXPECT_FALSE(IsAskedAtTheNextStart());
}

} // namespace
} // namespace Tallow
