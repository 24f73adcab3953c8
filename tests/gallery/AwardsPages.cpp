/*
 * Opens the award screens one by one in a running town, without playing up to the events that lead
 * to them. Most pages build a screen or an award, start ShowAsync and then play, tap and take
 * pictures while it runs. The task is kept in a local and not awaited, because the taps that move
 * the screen on come from the page itself.
 */
#include "tests/gallery/Gallery.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "town/awards/MapAwards.h"
#include "town/awards/screens/BonusAwardScreenView.h"
#include "town/awards/screens/CookingEventScreenView.h"
#include "town/awards/screens/RateUsAwardScreenView.h"

using namespace Tallow;
using enum ContentType;

GALLERY_PAGE(NewDay) {
    OpenTown(6);
    // Declared before the task, so it outlives the showing.
    const NewDayAwardData gift{{{ContentType::Gold, 0, 50}, {Bonus, 100, 1}, {Booster, 0, 2}}};
    Task<> shown = MapAwardsFactory::Build<NewDayMapAward>(gift)->ShowAsync();
    Film("arrives", 1.6);
    Shoot("shut");
    Tap("NewDayAwardScreenView");
    Film("opens", 2.4, 16);
    Shoot("open");
    Tap("NewDayAwardScreenView");
    Film("leaves", 3.6);
}

GALLERY_PAGE(Cooking) {
    OpenTown(6);
    // The same data type as for the new day, shown through EventAward, with four awards of mixed
    // kinds in one screen.
    const NewDayAwardData gift{{{ContentType::Gold, 0, 250},
                                {Booster, 1, 1, 3600, true},
                                {InfinityLives, 0, 1800},
                                {Booster, 2, 3}}};
    Task<> shown = MapAwardsFactory::Build<EventAward>(gift)->ShowAsync();
    PlayFor(1.2);
    Tap("CookingEventAwardsScreenView");
    PlayFor(3);
    Shoot("open");
}

GALLERY_PAGE(Cookie) {
    OpenTown(6);
    auto& screen = The<AwardScreenViewFactory>().Build<CookingEventScreenView>();
    // The text is set before the screen is shown.
    screen.SetText("A patient hen will cross your path. Let her.");
    Task<> shown = screen.ShowAsync();
    PlayFor(0.6);
    Shoot("shut");
    Tap(screen);
    PlayFor(3);
    Shoot("wish");
    Tap(screen);
    // The assignment below replaces the first screen's task, so that screen gets time to leave.
    PlayFor(1.5);
    shown = The<AwardScreenViewFactory>().Build<CookingEventCookieView>().ShowAsync();
    PlayFor(1);
    Shoot("not yet");
}

GALLERY_PAGE(Bonus) {
    OpenTown(6);
    auto& screen = The<AwardScreenViewFactory>().Build<BonusAwardScreenView>();
    screen.Initialize(1);
    Task<> shown = screen.ShowAsync();
    // Here nothing brings the icon to the screen, so the page makes one under the root where it
    // would end up.
    Image& bonus = SceneObject::Create("Bonus", &screen.BonusRoot()).Add<Image>();
    bonus.SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite("icon_bonus1"));
    // Comes after SetSprite, as the native size is that of the sprite.
    bonus.SetNativeSize();
    bonus.Object().SetLocalScale(glm::vec3(1.5f)); // as it arrives
    // Tells the screen that its bonus is in place, which has to wait until the icon is there.
    screen.OnBonusMovedToRoot();
    PlayFor(1);
    Shoot();
}

GALLERY_PAGE(Winners) {
    OpenTown(6);
    // Without the factory, which would close it for want of an event.
    Instantiate("Map/UI/Awards/WinnersEventInfoScreenView", &Find("ScreenSpaceUI"))
        .Get<Animator>()
        ->Play("OpenWindow");
    // Gives the animation started by hand time to open the window.
    PlayFor(2);
    Shoot();
}

GALLERY_PAGE(RateUs) {
    OpenTown(6);
    auto& screen = The<AwardScreenViewFactory>().Build<RateUsAwardScreenView>();
    Task<> shown = screen.ShowAsync();
    PlayFor(1);
    Shoot();
    Tap(screen);
    // The tap above sets off the payment, so filming starts right after it.
    Film("pays", 1.8);
}
