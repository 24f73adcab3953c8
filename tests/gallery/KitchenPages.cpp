/*
 * Plays the kitchen event from its announcement to its farewell and photographs the windows, the
 * table and the boards. The pages share a way in: prepare the event, enter the town, play through
 * what it has to show. From there most go on into the kitchen with KitchenDeeds, while others open
 * windows in the town or let the event's time run out.
 */
#include "data/state/UserDataContainer.h"
#include "events/AnnouncementEventModelViewData.h"
#include "framework/core/ServerTime.h"
#include "tests/driver/KitchenDeeds.h"
#include "tests/gallery/Gallery.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

static void EnterTownWithKitchen(Driver& driver, int level = KitchenDeeds::MinLevel) {
    // The event has to be in place before the town is entered.
    KitchenDeeds::PrepareEvent(driver, level);
    driver.EnterTown();
    driver.PlayThroughTown();
    driver.PlayFor(1);
}

GALLERY_PAGE(Announcements) {
    EnterTownWithKitchen(*this, 17);
    Shoot("locked");
    for (AnnouncedEventType type : EnumValues<AnnouncedEventType>()) {
        // Ends 200'000 s from now, about two days and seven and a half hours.
        Player().announcementEventData.AnnounceEvent(type, 1, ServerTime::ToUnixTimeSeconds() + 200'000);
        The<IOpenWindowCommand>().Execute<AnnouncementEventWindowModel>({type, 20, true});
        AwaitWindow<AnnouncementEventWindowModel>();
        Shoot(EnumName(type));
        CloseWindow();
        // The old window has to be gone, or the next AwaitWindow, which asks for the same type,
        // could be met by it.
        AwaitNoWindow();
    }
}

GALLERY_PAGE(DoorAndFarewell) {
    EnterTownWithKitchen(*this);
    Tap("CookingEventIconView");
    AwaitWindow<CookingEventIntroWindowModel>();
    Shoot("door");
    // Lets the whole event pass while the door window is open; the farewell follows without a tap.
    Pass(KitchenDeeds::EventLength);
    AwaitWindow<CookingEventFinishWindowModel>();
    PlayFor(0.5);
    Shoot("farewell");
}

GALLERY_PAGE(Table) {
    EnterTownWithKitchen(*this);
    KitchenDeeds::EnterKitchenAt(*this, 6, true);
    AwaitShown("Cup5/Teapot");
    Film("teapot", 3.8, 16);
    PlayFor(3);
    Shoot();
    Tap("InfoButton");
    AwaitWindow<CookingEventInfoWindowModel>();
    Shoot("rules");
    CloseWindow();
    Tap("Cup6");
    AwaitWindow<StartEventLevelWindowModel>();
    Shoot("start");
    Tap("StartEventLevelWindow/Play");
    AwaitScene(SceneType::Match3);
    AwaitBoard();
    Shoot("board");
}

GALLERY_PAGE(FirstLevel) {
    TakesLessons = true;
    EnterTownWithKitchen(*this);
    KitchenDeeds::EnterKitchen(*this);
    PlayFor(1);
    Shoot("table");
    Tap("Cup1");
    Tap("StartEventLevelWindow/Play");
    AwaitScene(SceneType::Match3);
    for (const char* step : {"stove", "biscuits"}) {
        AwaitLessonStep();
        PlayFor(1);
        Shoot(step);
        // Followed after the picture, since this takes the lesson on to its next step.
        FollowLessonStep();
    }
}

GALLERY_PAGE(Wish) {
    EnterTownWithKitchen(*this);
    KitchenDeeds::EnterKitchenAt(*this, 11, true);
    AwaitShown("CookingEventAwardsScreenView");
    PlayFor(2);
    Shoot("award");
    KitchenDeeds::TapThroughScreen(*this, "CookingEventAwardsScreenView");
    PlayFor(1);
    TapTheSky();
    PlayFor(3);
    Shoot();
}

} // namespace Tallow
