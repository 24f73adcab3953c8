#include "framework/localization/LocalizationContainer.h"
#include "tests/app/gifts/GiftsTest.h"

namespace Tallow {
namespace {

struct RateUsTest : GiftsTest {
    void BeAsked(int level) {
        Prepare(level, [](UserDataContainer& player) { player.generalData.SetIsCompelteRateApp(false); });
        EnterTown();
        PlayUpTo<RateUsEstimateWindowModel>();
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
    BeAsked(46);
}

TEST_F(RateUsTest, FiveStarsLeadToTheStore) {
    BeAsked(32);
    Tap("Star 5");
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
    Prepare(32, [](UserDataContainer& player) { player.generalData.SetIsCompelteRateApp(false); });
    Sandbox();
    BootIntoTown();
    PlayUpTo<RateUsEstimateWindowModel>();
    const int gold = Gold();
    Tap("Star 3");
    Tap("RateUsRewardWindow/Contact");
    AwaitWindow<HelpWindowModel>();
    Type("Letter", "More hens, if you please");
    Tap("Send");
    Answer(LocalizationExtensions::Localize("ok_message_alert_button"));
    PlayThroughTown();
    EXPECT_EQ(Gold(), gold + 50);
    EXPECT_FALSE(IsAskedAtTheNextStart());
    EXPECT_EQ(Gold(), gold + 50);
}

} // namespace
} // namespace Tallow
