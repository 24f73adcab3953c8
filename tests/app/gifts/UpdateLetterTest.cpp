/*
 * Checks the letter that greets a player after an update. It returns on each entry until its gift
 * is taken, and no letter comes for an empty, a far higher or a half-numeric previous version.
 */
#include "tests/app/gifts/GiftsTest.h"

namespace Tallow {
namespace {

struct UpdateLetterTest : GiftsTest {
    void ComeFrom(const std::string& version) {
        Prepare(5, [&](UserDataContainer& player) {
            player.generalData.SetPreviousAndroidClientVersion(version);
        });
        EnterTown();
    }
};

TEST_F(UpdateLetterTest, ItComesUntilItsGiftIsTaken) {
    ComeFrom("0.9.12");
    const int gold = Gold();
    PlayUpTo<UpdateLetterWindowModel>();
    EXPECT_TRUE(Reads("Dear Robin"));
    CloseWindow();
    PlayThroughTown();
    Quit();

    EnterTown();
    PlayUpTo<UpdateLetterWindowModel>();
    // Two taps followed by a kill must still leave exactly 50 more gold in the next session.
    TapTwice("UpdateLetterWindow/Get");
    Kill();

    EnterTown();
    EXPECT_FALSE(Meets<UpdateLetterWindowModel>());
    EXPECT_EQ(Gold(), gold + 50);
}

TEST_F(UpdateLetterTest, NoneWithoutAnUpdate) {
    for (const char* version : {"", "99.0.0", "0.x"}) {
        ComeFrom(version);
        EXPECT_FALSE(Meets<UpdateLetterWindowModel>()) << version;
    }
}

} // namespace
} // namespace Tallow
