/*
 * Pictures of the window that starts a level and of the boosters, offers and price buttons that go
 * with it. Pages in the town shape the player's saved state first, since level and boosters decide
 * what the window has to show. Others open a window by command or show a single control, without
 * playing up to the moment when a player would meet it.
 */
#include "data/config/DataHolder.h"
#include "data/state/UserDataContainer.h"
#include "match3/session/offers/BonusOfferButtonContainer.h"
#include "match3/session/offers/SituationalOfferHandlers.h"
#include "match3/session/start/OpenStartGameWindowCommand.h"
#include "tests/driver/KitchenDeeds.h"
#include "tests/gallery/Gallery.h"
#include "ui/controls/BuyButton.h"

namespace Tallow {

// Unlocks three types of booster and marks their lesson as done, so that no lesson comes between
// the page and the window.
static void KnowsAllBoosters(UserDataContainer& player) {
    for (int type : {0, 1, 2}) player.unlockedBoostersData.OnBoosterUnlocked(type);
    player.unlockedBoostersData.OnBoosterTutorialDone();
}

GALLERY_PAGE(InTheTown) {
    for (int level : {3, 5, 9, 11, 14, 18, 20}) {
        PreparePlayer(level, KnowsAllBoosters);
        OpenTown();
        OpenStartWindow();
        PlayFor(0.8);
        Shoot(Format("level {0}", level));
    }
}

GALLERY_PAGE(BoostersAndHelpers) {
    PreparePlayer(16, [](UserDataContainer& player) {
        // Takes boosters of type 0 away, so that the tap on Booster0 further down opens the window
        // for buying them.
        player.boostersData.TryUsePackage(0, 2);
        player.boostersData.AddPackage(2, 0, 3725);
        player.bonusesData.AddAmulet(int(BuildingType::PoultryYard));
    });
    OpenTown();
    // Tapped directly, so that the film can begin while the window is still opening.
    Tap("PlayM3Button/Body");
    Film("opens", 0.6, 6);
    Tap("Booster1");
    Tap("Helpers/Amulet");
    PlayFor(0.6);
    Shoot("chosen");
    Tap("Booster0");
    AwaitWindow<BuyBoosterWindowModel>();
    Shoot("buying");
    Tap("BuyBoosterWindow/Buy");
    Film("counts up", "Boosters", 2, 8);
}

GALLERY_PAGE(ANewBooster) {
    PreparePlayer(10);
    EnterTown();
    PlayUpTo<UnlockedBoosterWindowModel>();
    Shoot("announced");
    // The announcement has to be played away before the start window, which gives the lesson, can
    // be opened.
    PlayThroughTown();
    OpenStartWindow();
    PlayFor(1.5);
    Shoot("taught");
    Tap("Booster1");
    PlayFor(1.5);
    Shoot("taken");
}

GALLERY_PAGE(AnotherTry) {
    for (int level : {9, 18, 20}) {
        PreparePlayer(level, KnowsAllBoosters);
        OpenTown();
        StartLevelFromTown();
        // Opened over a level that has already been started, as when the player tries again.
        The<OpenStartGameWindowCommand>().Execute(0, NoPackage, true);
        PlayFor(1.2);
        Shoot(Format("level {0}", level));
    }
}

GALLERY_PAGE(InTheKitchen) {
    KitchenDeeds::PrepareEvent(*this);
    for (LevelType type : EnumValues<LevelType>()) {
        // Three steps lie between one type and the next: a type numbered 2 gives step 4 and the
        // title "4/10". The same step goes into the player's state and into the window, so that
        // the two agree.
        const int step = int(type) * 3 - 2;
        PreparePlayer(KitchenDeeds::MinLevel, [step](UserDataContainer& player) {
            player.playerData.SetProperty(GamePropertyNames::CookingEventLevel, step);
        });
        OpenTown();
        The<IOpenWindowCommand>().Execute<StartEventLevelWindowModel>(
            {.LevelType = type,
             .PackagesData = DataHolder::Instance().TryGetData<StartLevelPackagesData>()->data,
             .WindowTitle = Format("{0}/10", step),
             .levelIndex = step});
        // Waits for the window itself, as a set time might end before it is open.
        AwaitWindow<StartEventLevelWindowModel>();
        Shoot(EnumName(type));
    }
}

GALLERY_PAGE(Tips) {
    Start(9);
    // Opened by command, so the level need not be played into the situation that calls for the
    // offer.
    The<IOpenWindowCommand>().Execute<BoosterOfferWindowModel>({.OfferId = 3});
    PlayFor(1);
    Shoot("offer");
    The<IOpenWindowCommand>().Execute<BoosterSelectWindowModel>({PackageType::Rainbow});
    PlayFor(1);
    Shoot("reminder");
}

GALLERY_PAGE(PriceTags) {
    for (int price : {250, 0}) {
        SceneObject& button = Show("ui/AdvanceBuyButton");
        button.Get<BuyButton>()->SetContent({true, "For two hours", price});
        // The button is handed over as well, so the picture is of the button and not of the whole
        // screen.
        Shoot(Format("button {0}", price), button);
    }
    SceneObject& terms = Show("Map/UI/Windows/Offers/BonusOfferButtonContainer");
    // Filled in by hand, since no window is there to do it.
    terms.Get<BonusOfferButtonContainer>()->Init(true, BuildingType::PoultryYard, 300);
    terms.Get<BonusOfferButtonContainer>()->SetDescriptionText("A rooster every four hours");
    PlayFor(1);
    Shoot("terms", terms);
}

} // namespace Tallow
