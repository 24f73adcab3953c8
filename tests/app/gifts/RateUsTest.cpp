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
    BeAsked(31);
}

TEST_F(RateUsTest, FiveStarsLeadToTheStore) {
    BeAsked(32);
    Tap("Star 5");
    Tap("Star 1");
    Tap("RateUsWindow/Close");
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

} // namespace
} // namespace Tallow
