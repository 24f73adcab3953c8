/*
 * Films the windows and awards of two competitions. EnterTheFair boots a prepared player into the
 * town while one of them runs, and the pages then play on to its windows, moving the clock with
 * Pass where an event must begin or end. The MadeUp pages and Places give their windows and boxes
 * places of their own choosing, so no standing has to be earned first.
 */
#include "events/group/rating/RatingWindowModels.h"
#include "tests/driver/Savings.h"
#include "tests/driver/TestSandbox.h"
#include "tests/driver/Travel.h"
#include "tests/gallery/Gallery.h"

using namespace Tallow;

/// Into the town of a player who may take part in both competitions, while that one runs.
static void EnterTheFair(Driver& driver, const char* event) {
    // Event and player are both set before the boot, so the town already opens with them.
    driver.Sandbox().LetFollow(event);
    driver.PreparePlayer(43, [](UserDataContainer& player) {
        player.playerData.SetPlayerName("Robin");
        Savings::FillBox(player, 0); // nothing else greets him
        player.offers.SetCompleteDiscount(true);
    });
    driver.BootIntoTown();
}

GALLERY_PAGE(Medals) {
    Pass(std::chrono::days(1)); // the blasts are over
    EnterTheFair(*this, GroupEventTypes::WinnersGoldEventName);
    PlayUpTo<WinnersEventIntroWindowModel>();
    Shoot("intro");
}

GALLERY_PAGE(Blasts) {
    EnterTheFair(*this, GroupEventTypes::BoosterEventName);
    PlayUpTo<BoosterEventIntroWindowModel>();
    Shoot("intro");
    PlayThroughTown();
    PlayFor(1);
    Shoot("icons");

    // The points are counted as a level would count them, one by one into a temporary sum, and
    // KeepTempCount then keeps all 14. Only after that does the town get visited again, to show
    // them arriving.
    for (int i = 0; i < 14; ++i) The<BoosterEventProvider>().IncrementTempCount();
    The<BoosterEventProvider>().KeepTempCount();
    Travel::Revisit(*this);
    // Stops as soon as the picture of the points is seen; without the condition the page would
    // play past their flight.
    PlayThroughTown([&] { return Sees("AddBoosterMap/Points/Picture"); });
    Film("points", 1.3, 8);
    PlayUpTo<BoosterEventRatingWindowModel>();
    PlayFor(3);
    Shoot("rating");
    Tap("BoosterEventRatingWindow/Info");
    AwaitWindow<BoosterEventInfoWindowModel>();
    Shoot("info");
    CloseWindow();

    // Takes the clock past the end of the competition, so that its finish can be filmed.
    Pass(std::chrono::days(3));
    PlayFor(3.8);
    Film("finish", 3, 12);
    PlayFor(0.5);
    Shoot("box");
    Tap("RatingAwardScreenView");
    PlayFor(3);
    Shoot("prize");
}

GALLERY_PAGE(MadeUpMedals) {
    OpenTown(19);
    // From place 9 to place 4, so that the film has a climb of five rows to show.
    The<IOpenWindowCommand>().Execute<FakeWinnersEventRatingWindowModel>({.NewPlace = 4, .PreviousPlace = 9});
    PlayFor(1.8);
    Film("climb", 2.8, 12);
    Drag("WinnersOwnRow", {0, -300});
    PlayFor(1);
    Shoot();
    FilmClip(ShowRig("water_carrier"), "cheering");
}

GALLERY_PAGE(MadeUpBlasts) {
    EnterTheFair(*this, GroupEventTypes::BoosterEventName);
    PlayThroughTown();
    The<IOpenWindowCommand>().Execute<FakeBoosterEventRatingWindowModel>({.NewPlace = 1});
    PlayFor(2.5);
    Shoot();
    AwaitShown("RatingAwardScreenView");
    PlayFor(2);
    Shoot("box");
}

GALLERY_PAGE(Places) {
    OpenTown(19);
    // The three places of the podium and one far below them.
    for (int place : {1, 2, 3, 15}) {
        const Handle<EventAwardBoxView> box =
            Instantiate("Map/UI/Rating/Box", &Find("WindowsRoot")).Get<EventAwardBoxView>();
        box->SetViewByPlace(place);
        box->Object().Get<Animator>()->Play("RatingBoxAnimation"); // to its full size
        box->Object().SetLocalPosition({0, -300, 0});
        RatingAward award;
        award.SetData({place, {{.Type = ContentType::Gold, .Count = 200}}});
        award.SetAwardBoxView(box);
        // Held while the page goes on, so the picture is taken in the middle of the showing.
        Task<> shown = award.ShowAsync();
        PlayFor(2);
        Shoot(Format("place {0}", place));
        // The handle turns false once the box is destroyed. Waiting for that keeps the next box
        // from appearing over this one.
        PlayThroughTown([&] { return !box; });
    }
}
