/*
 * Scripts what a player does in the game that is to be killed, as a table of deeds with the level
 * each one needs. A deed drives the game through Mortal, starts with ComeToRest so that it sets
 * out from a quiet town, and waits for windows or amounts to tell that a step is done. Where the
 * deed needs something special in the player's data, the table also holds a function that prepares
 * it.
 */
#include "tests/kills/Deeds.h"

#include "data/state/UserDataContainer.h"
#include "economy/bank/BankItemViews.h"
#include "platform/scene/Scenes.h"
#include "tests/driver/AccountDeeds.h"
#include "tests/driver/TestSandbox.h"

namespace Tallow {
namespace {

// Stays in the level after the third move, without a way back to the town.
void MakeMoves(Mortal& player) {
    player.ComeToRest();
    player.StartLevelFromTown({PackageType::TwoBombs});
    for (int move = 0; move < 3; ++move) player.PlayMove();
}

void Win(Mortal& player) {
    player.ComeToRest();
    player.StartLevelFromTown();
    player.WinLevel();
    player.TapThroughWin();
    player.ComeToRest();
}

void PayForGold(Mortal& player) {
    player.ComeToRest();
    player.Tap("GoldPanel/Plus");
    player.AwaitWindow<BankWindowModel>();
    // Counted when the bank is open but before the tap, so that the wait below sees the payment
    // itself and not gold that came earlier.
    const int gold = Driver::Gold();
    player.Tap(*Scenes::FindNamed("BankWindowView")
                    ->GetInChildren<IBankView>()
                    ->Object()
                    .GetInChildren<CustomButton>());
    player.Await("the gold", [&] { return Driver::Gold() > gold; });
    player.PlayFor(2);
    player.ComeToRest();
}

void PayForParcel(Mortal& player) {
    player.ComeToRest();
    player.LookAt(glm::vec2(Scenes::FindNamed("StartBundleBox")->Position()));
    player.Tap("StartBundleBox");
    player.AwaitWindow<StartBundleOfferWindowModel>();
    player.Tap("Pay/Button");
    player.AwaitNoWindow();
    player.ComeToRest();
}

void BuyHammers(Mortal& player) {
    player.ComeToRest();
    player.StartLevelFromTown();
    player.Tap(Driver::ButtonOf(BonusType::Hammer));
    player.AwaitWindow<BuyBonusWindowModel>();
    player.Tap("Frame/Buy");
    player.AwaitNoWindow();
}

void TakeGifts(Mortal& player) {
    player.ComeToRest();
    // The two hours pass between two rests, so the second one takes in whatever they have brought.
    player.Pass(std::chrono::hours(2));
    player.ComeToRest();
}

void TakeOtherTown(Mortal& player) {
    player.ComeToRest();
    BeginSignIn(player, "Marigold");
    ChooseTown(player, "Cloud");
    player.AwaitGone("SyncWindow");
    player.ComeToRest();
}

/// The next start must know its own town in the cloud.
void LoseUploadsAnswer(Mortal& player) {
    player.ComeToRest();
    // Set only after the town is at rest and before the purchase, so that the fault meets the
    // upload of the new gold and not an earlier one.
    player.Sandbox().Break("Data/set", Fault::CutAfter);
    PayForGold(player);
    player.StartLevelFromTown();
    player.PlayMove();
}

} // namespace

std::span<const Deed> AllDeeds() {
    // Static, because the returned span only points to the array and must stay good after the
    // call. Deeds without a Prepare get the empty function from the struct, so the pointer is
    // never null in this table.
    static constexpr Deed Deeds[] = {
        {"moves", 19, MakeMoves},
        {"a win", 20, Win},
        {"gold for money", 19, PayForGold},
        {"a parcel for money", 12, PayForParcel,
         [](UserDataContainer& player) { player.offers.AddReadyOffer(1, OfferTriggerType::FinishedLevel); }},
        {"hammers for gold", 19, BuyHammers,
         [](UserDataContainer& player) {
             // Adds the negative of the present count: with 3 hammers it adds -3 and leaves 0. The
             // tap on the hammer then leads to the window for buying.
             player.bonusesData.AddBonus(BonusType::Hammer,
                                         -player.bonusesData.GetBonusCount(BonusType::Hammer));
         }},
        {"daily bonus and chest", 12, TakeGifts,
         [](UserDataContainer& player) {
             player.dailyBonusData.Clear(false);
             player.generalData.SetIsGettingTreasure(false);
             player.generalData.InitialClientVersion = "1.0.0";
         }},
        {"another town", 12, TakeOtherTown,
         [](UserDataContainer& player) { player.generalData.SetGetSocialReward(true); }},
        {"an upload without an answer", 12, LoseUploadsAnswer},
    };
    return Deeds;
}

} // namespace Tallow
