/*
 * Pictures of two offers, a box that gathers coins and a book that gathers coupons, from their
 * first greeting to the sale or the end of the offer. Pages shape the player's saved state before
 * the town opens, and then add coins or coupons through the providers. Only Win plays a level, to
 * show what the two look like on the win screen and back in the town.
 */
#include "data/economy/CashVaultProvider.h"
#include "data/economy/CumulativeOfferProvider.h"
#include "tests/driver/QuickWin.h"
#include "tests/driver/Savings.h"
#include "tests/gallery/Gallery.h"

namespace Tallow {

/// One whom nothing but his coupon book greets.
static void PrepareReader(Driver& driver, int level, int coupons, CumulativeOfferStatus status) {
    driver.PreparePlayer(level, [=](UserDataContainer& player) {
        player.playerData.SetPlayerName("Robin");
        Savings::FillBox(player, 0);
        Savings::FillBook(player, coupons, status);
    });
}

GALLERY_PAGE(Box) {
    Sandbox(); // nothing is sold offline
    PreparePlayer(13);
    BootIntoTown();
    PlayUpTo<CashVaultIntroWindowModel>();
    PlayFor(1);
    Shoot("first");
    Tap("Frame/Info");
    AwaitWindow<CashVaultInfoWindowModel>();
    Shoot("info");
    PlayThroughTown();
    // Each pass adds to what the earlier ones left: 60, then 200 more, then 600 more. The order
    // therefore matters, and so do the comparisons with the amounts below.
    for (const auto& [name, won] : {std::pair("saving", 60), {"for sale", 200}, {"full", 600}}) {
        The<CashVaultProvider>().AddCoins(won);
        Tap("CashVaultIconView/Body");
        if (won == 200) Film("passes the mark", 2);
        PlayFor(3.5);
        // Tapped while the box is still saving, to show how the button answers before the sale.
        if (won == 60) Tap("Pay/Button");
        PlayFor(0.4);
        Shoot(name);
        // The last window stays open, because the purchase after the loop is made in it.
        if (won < 600) CloseWindow();
    }
    Tap("Pay/Button");
    Film("bought", 2);
}

GALLERY_PAGE(Win) {
    // Both offers are already under way, so the win adds to them and does not introduce them.
    PreparePlayer(18, [](UserDataContainer& player) {
        Savings::FillBox(player, 420);
        Savings::FillBook(player, 2);
    });
    UseLevel(QuickWin::Map, 18);
    Start(18);
    WinLevel();
    AwaitStep("CashVault", 60);
    Film("screen", 2.6);
    Shoot("saved");
    TapThroughWin();
    PlayThroughTown();
    FilmArea("icons", {1400, 480, 520, 480}, 3.6, 18);
    Shoot("town");
}

GALLERY_PAGE(Book) {
    PrepareReader(*this, 20, 0, CumulativeOfferStatus::ReadyToActivate);
    EnterTown();
    PlayUpTo<CumulativeOfferIntroWindowModel>();
    PlayFor(1);
    Shoot("first");
    Tap("Frame/Info");
    AwaitWindow<CumulativeOfferInfoWindowModel>();
    Shoot("info");
    PlayThroughTown();
    PlayFor(3);
    Shoot("town");
    // Stands in for wins, so that the window opened next has new coupons to fill in.
    The<CumulativeOfferProvider>().UpdateCouponsCountWithCheat(3);
    Tap("CumulativeOfferIconView/Body");
    PlayFor(1.5);
    Shoot("filling");
    Tap("Intro/Go");
    PlayFor(1);
    Shoot("start window");
}

GALLERY_PAGE(FullBook) {
    Sandbox();
    PrepareReader(*this, 19, 5, CumulativeOfferStatus::ReadyToComplete);
    BootIntoTown();
    PlayUpTo<CumulativeOfferIntroWindowModel>();
    Film("doubles", 1.8);
    Shoot("for sale");
    CloseWindow();
    PlayFor(4);
    Shoot("town");
    // The offer runs out while the player is in the town, and its window is expected to open by
    // itself, without a tap.
    Pass(std::chrono::days(1));
    AwaitWindow<CumulativeOfferIntroWindowModel>();
    Shoot("expired");
}

} // namespace Tallow
