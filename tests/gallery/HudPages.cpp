/*
 * Brings the town's HUD into states that are slow to reach by play and photographs them, along
 * with dialogues, tutorial focuses and ornaments. The pages write to the player's data and
 * services or publish events, then let the game run a moment so that the screen can follow before
 * the picture. Inside Town the changes pile up from picture to picture, so the order of its blocks
 * matters.
 */
#include "data/state/UserDataContainer.h"
#include "framework/core/DebugBuild.h"
#include "framework/events/EventsBus.h"
#include "platform/scene/Template.h"
#include "server/sync/LivesProvider.h"
#include "tests/gallery/Gallery.h"
#include "toolkit/ornaments/RainbowRayLineGenerator.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/hud/OpenM3Button.h"
#include "town/hud/task/LevelTaskController.h"
#include "town/map/camera/CameraMovementController.h"
#include "ui/hud/CollectCoinsCommand.h"
#include "ui/hud/HudEvents.h"
#include "ui/hud/PlayerResourcesUI.h"
#include "ui/tutorial/ShowTutorialCommand.h"

namespace Tallow {

GALLERY_PAGE(NextGift) {
    for (int level : {3, 5, 11, 16}) {
        OpenTown(level);
        EventsBus::Publish(ShowLevelTaskEvent{});
        PlayFor(1);
        Shoot(Format("level {0}", level));
        Quit();
    }
}

GALLERY_PAGE(Town) {
    OpenTown(8);
    PlayFor(1.5);
    Shoot("at rest");

    The<PlayerProfile>().SpendLive();
    The<PlayerProfile>().AddGold(124200);
    LifeData friends{.requests = RequestResponseData()};
    friends.requests->incoming["1"] = {};
    The<LivesProvider>().SetLivesData(friends, {});
    Player().cumulativeOfferData.SetCumulativeOfferStatus(CumulativeOfferStatus::InProgress);
    The<CurrentLevelInfoContainer>().SetInfo({BuildingType::Mill, LevelType::Hard, 45});
    The<PointersController>().Point(OpenM3Button::PointerTarget);
    Find("DiscountTimer").SetActive(true);
    // Takes the moment of the end, not a length: 7000 s from now, which is 1 h 56 min 40 s.
    Find("DiscountTimer").Get<PlayerResourceDiscountTimer>()->Init(ServerTime::ToUnixTimeSeconds() + 7000);
    PlayFor(1.2);
    Shoot("hard with offers");

    Player().playerData.SetProperty(GamePropertyNames::InfinityLivesEnd,
                                    ServerTime::ToUnixTimeSeconds() + 5400);
    The<CurrentLevelInfoContainer>().SetInfo({BuildingType::Mill, LevelType::SuperHard, 1280});
    // The switch is on just while the panels are made, then off again for the rest of the page.
    DebugBuild::Set(true);
    Instantiate("Map/UI/HUD/DebugPanels", &Find("SafeArea"));
    DebugBuild::Set(false);
    PlayFor(0.1);
    Shoot("very hard for developers");

    The<IOpenWindowCommand>().Execute<SoonWindowModel>();
    EventsBus::Publish(ShowWalletEvent{true});
    PlayFor(0.6);
    Shoot("the wallet above a window");
}

GALLERY_PAGE(Moves) {
    OpenTown(8);
    Film("comes in", 0.4, 4);
    Film("shines", "PlayM3Button/Body", 0.8, 6);
    PlayerResourcesUI& counters = The<PlayerResourcesUI>();
    // Takes off 400 beforehand, so that eight coins of 50 bring the counter back to where it was.
    counters.SubstractGoldValue(8 * 50);
    auto flight = The<ICollectCoinsCommand>().Execute<BoughtResourceCollector, ManualCoinsToInterations>(
        8, glm::vec3(0, -200, 0), counters.GoldIconTransform(), [&](float) { counters.AddGoldValue(50); });
    Film("coins", 1.3, 8);
}

GALLERY_PAGE(Dialogues) {
    OpenTown(8);
    const glm::vec2 here(The<CameraMovementController>().Position());
    // Taken by value, so the callers name just what differs, and the common place and time are
    // filled in here.
    const auto show = [&](const char* name, DialogueData data, double seconds) {
        data.Position = here;
        data.Time = 30;
        IShowDialogueCommand().Execute(data);
        PlayFor(seconds);
        Shoot(name);
    };
    show("bubble", {.Data = "intro_2"}, 0.5);
    show("mirrored", {.Data = "intro_3", .RightOriented = true}, 0.5);
    show("picture", {.Data = "icon_gift", .Type = DialogueType::Image}, 0.5);
    EventsBus::Publish(ShowHudEvent{false});
    show("movie", {.Data = "intro_2", .Type = DialogueType::MovieText}, 4);
}

GALLERY_PAGE(Tutorial) {
    OpenTown(8);
    PlayFor(0.5);
    for (TutorialFocusType focus : EnumValues<TutorialFocusType>()) {
        auto step = CommandsExecuter::ExecuteAwaitable<ShowTutorialCommand>(
            TutorialCommandData{.Placeholder = TutorialObjectType::StartLevel, .FocusType = focus}, {});
        PlayFor(0.8);
        Shoot(EnumName(focus));
    }
}

GALLERY_PAGE(Ornaments) {
    // A copied position, which outlasts the first thing shown. The second Show puts its new
    // backdrop at the same place, so the area still fits.
    const glm::vec3 middle = Show("Ornaments").Position();
    const Rect area{middle.x - 420, middle.y - 160, 840, 320};
    Frame(area);
    Film("running", 1.2, 6);

    SceneObject& ray = Show("Match3/Effects/RainbowRay");
    // Show has made a new camera, so the area must be framed again.
    Frame(area);
    // Half the path, laid off on either side of the middle: the ray crosses 700 of the area's 840
    // and stays 70 short of each edge.
    const glm::vec3 way(350, 70, 0), from = middle - way, to = middle + way;
    ray.SetPosition(from);
    ray.GetInChildren<RainbowRayLineGenerator>()->SetEnds(from, to);
    // The flight ends after 0.3 s and the strip after 0.5, so the strip also shows what the
    // trigger starts.
    Tween::Move(ray, to, 0.3f).OnEnd([&] { ray.Get<Animator>()->SetTrigger("RayDestroy"); });
    Film("rainbow ray", 0.5, 6);
}

} // namespace Tallow
