/*
 * Pictures the bank, its offers and the window for lives. Stall, Discount and Parcel boot into the
 * town with a sandbox and let the windows come as they would for a player; Offers and Lives use
 * OpenTown and open theirs by command. Offers have to be active before their data can be fetched
 * for a window, and a window is closed and gone before the next one is opened by command.
 */
#include "data/resources/PlayerProfile.h"
#include "economy/offers/OfferService.h"
#include "framework/core/ServerTime.h"
#include "tests/driver/Savings.h"
#include "tests/gallery/Gallery.h"
#include "ui/windows/DiscardOfferData.h"

namespace Tallow {

GALLERY_PAGE(Stall) {
    Sandbox(); // nothing is sold offline
    PreparePlayer(12);
    BootIntoTown();
    PlayThroughTown();
    Tap("GoldPanel/Plus");
    Film("opens", 1.2);
    Shoot("small");
    Tap(*Sight::Named("Packs/Pay/Button").front());
    Film("purchase", 2.4);
    Tap("More");
    PlayFor(1.2);
    Shoot("big");
    // Drags left by 45% of the window's width, 450 for a width of 1000, so the move suits any
    // size. The pause after it lets the list come to rest.
    Drag("Scroll", {-float(Window::Size().x) * 0.45f, 0}, 0.1);
    PlayFor(2);
    Shoot("big, further on");
}

GALLERY_PAGE(Discount) {
    Sandbox();
    // Unlike in Neighbours, the discount is not marked as complete, so its window is the one to
    // come up.
    PreparePlayer(22,
                  [](UserDataContainer& player) { Savings::FillBox(player, 0); }); // nothing else greets him
    BootIntoTown();
    PlayUpTo<FirstDiscountWindowModel>();
    Shoot("announcement");
    Tap("Buttons/Show");
    AwaitWindow<BankWindowModel>();
    PlayFor(1);
    Shoot("small");
    Tap("More");
    PlayFor(1.2);
    Shoot("big");
}

GALLERY_PAGE(Parcel) {
    Sandbox();
    PreparePlayer(10, [](UserDataContainer& player) {
        player.offers.AddReadyOffer(1, OfferTriggerType::FinishedLevel);
    });
    BootIntoTown();
    // Stops as soon as the box begins to appear, so that the film has its arrival from the start.
    PlayThroughTown([] { return Scenes::FindNamed("StartBundleBox")->Get<Animator>()->State() == "Appear"; });
    Film("arrives", 1.1);
    PlayThroughTown([this] { return Sees("StartBundleBox/Arrow"); });
    Shoot("waits");
    PlayUpTo<StartBundleOfferWindowModel>();
    Shoot("window");
    PlayThroughTown();
    Tap("GoldPanel/Plus");
    PlayFor(1.5);
    Shoot("in the bank");
    CloseWindow();
    AwaitNoWindow();

    auto& open = The<IOpenWindowCommand>();
    // The offer seen above, now in the general offer window; it must still be active, as the
    // result is used unchecked.
    open.Execute<OfferWindowModel>(The<OfferService>().GetActiveOfferById(1)->GetOfferData());
    AwaitWindow<OfferWindowModel>();
    Shoot("as a block");
    CloseWindow();
    AwaitNoWindow();

    // That is 1420 minutes, 20 short of a day. The same Plus that opened the bank before now
    // brings up the last chance.
    Pass(std::chrono::minutes(23 * 60 + 40));
    PlayFor(2);
    Tap("GoldPanel/Plus");
    AwaitWindow<OneTimeStartBundleWindowModel>();
    Shoot("last chance");
}

GALLERY_PAGE(Offers) {
    OpenTown(20);
    auto& open = The<IOpenWindowCommand>();
    // Waits for the window opened last, whatever its model, so one lambda serves all three. Call
    // it only after a window has been opened, since back() needs an entry.
    const auto shoot = [this](const std::string& name) {
        AwaitWindow(OpenWindows().back());
        Shoot(name);
        CloseWindow();
        AwaitNoWindow();
    };
    // Has to come first: the next line looks up offer 3 among the active ones and uses it at once.
    The<OfferService>().StartOffer(3, OfferTriggerType::DateTime, true);
    open.Execute<HalloweenBundleOfferWindowModel>(The<OfferService>().GetActiveOfferById(3)->GetOfferData());
    shoot("harvest fair");
    open.Execute<DiscardOfferWindowModel>({});
    shoot("discard");
    open.Execute<NotEnoughMoneyWindowModel>();
    shoot("not enough gold");
}

GALLERY_PAGE(Lives) {
    OpenTown(8);
    The<IOpenWindowCommand>().Execute<AddLifesWindowModel>();
    AwaitWindow<AddLifesWindowModel>();
    Shoot("full");
    // The changes add up: 3 lives go, then 2 more, and none are left. The window stays open and
    // has to follow.
    for (const auto& [name, change] : {std::pair("some", -3), std::pair("none", -2)}) {
        The<PlayerProfile>().AddLives(change, LifeTargetTypes::Game);
        PlayFor(1.2);
        Shoot(name);
    }
    // The end is a point in time in Unix seconds, not a duration; 7000 seconds from now is 1 hour,
    // 56 minutes and 40 seconds.
    Player().playerData.SetProperty(GamePropertyNames::InfinityLivesEnd,
                                    ServerTime::ToUnixTimeSeconds() + 7000);
    PlayFor(0.2);
    Shoot("endless");
}

} // namespace Tallow
