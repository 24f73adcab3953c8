/*
 * Plays the scene that introduces the start bundle's box, then opens the offer's window.
 * ExecuteView starts the ready offer, awaits Introduce and then awaits the window. Introduce holds
 * the HUD and input switches only for its own length, so they are released before the window
 * opens. The box can go during an await, so its handle is tested again before later uses.
 */
#include "economy/town/StartBundleEventProcessor.h"

#include "data/config/DataHolder.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "town/dialogues/ShowDialogueQueueCommand.h"
#include "ui/hud/HudEvents.h"

namespace Tallow {

/// Publishes a switch, and its opposite when the holder ends.
template <class Switch>
static Subscription Hold(bool value) {
    // Hold<ShowHudEvent>(false) sends false here and true once the returned subscription ends.
    EventsBus::Publish(Switch{value});
    return Subscription([value] { EventsBus::Publish(Switch{!value}); });
}

Task<> StartBundleEventProcessor::ExecuteView() {
    // Ended before the early return below, so what OnInit took is released on that path too.
    _room.End();
    const auto story = DataHolder::Instance().TryGetData<StartBundleMapData>();
    const Handle<StartBundleBox> box = &MapObjectsContainer->Get();
    Offers->StartReadyOffer(OfferService::StartBundleOfferId);
    // With no active offer after the start there is nothing to sell, so the box goes and no scene
    // plays.
    if (!Offers->GetActiveOfferById(OfferService::StartBundleOfferId)) {
        MapObjectsContainer->Dispose();
        co_return;
    }
    // Declared after the early return, so it never runs for a box disposed of there. On later
    // exits it leaves the box idle and complete.
    const Subscription leaveItThere([box] {
        if (!box) return;
        box->SetIdleState();
        box->SetCompleteActivation();
    });

    co_await Introduce(box, *story);
    // Looked up again because the offer may have ended during the introduction; then no window
    // opens.
    if (const auto offer = Offers->GetActiveOfferById(OfferService::StartBundleOfferId))
        co_await offer->ShowWindowAwaitableClose(*OpenWindowCommand);
    co_await RealMilliseconds(100);
}

Task<> StartBundleEventProcessor::Introduce(Handle<StartBundleBox> box, const StartBundleMapData& story) {
    const Subscription withoutHud = Hold<ShowHudEvent>(false),
                       withoutClicks = Hold<BlockInputClickEvent>(true),
                       withoutMovement = Hold<BlockInputMovementEvent>(true);
    const auto say = [](glm::vec2 feet, const std::vector<DialogueData>& lines) {
        EventsBus::Publish(ShowCharacterEvent{.Value = true});
        return ShowDialogueQueueCommand::ShowDialogueQueueAwaitable(MapCharacter::SpeechPositionAt(feet),
                                                                    lines);
    };
    // Read before the first await, since the last dialogue needs the place even if the box has
    // gone by then.
    const glm::vec3 beside = box->CharacterPosition();

    co_await say(Characters->Get(CharacterType::Girl).Position(), story.StartFlowDialogues);
    co_await Mover->SetPositionAwaitable(CharacterType::Girl, {beside, false});
    EventsBus::Publish(ShowCharacterEvent{.Value = false});
    co_await TownCamera->MoveToAwaitable({story.Position.x, story.Position.y}, CameraZoom::Middle,
                                         CameraSpeed::Medium, false);
    if (box) {
        EnvironmentSoundController::AudioRequest<PlayEffectCommand>("package_arrive");
        co_await box->Appear();
    }
    co_await say(beside, story.PreArrowDialogues);
    if (!box) co_return;

    // Shared with the pointer's callback, which may outlive this coroutine's frame. The loop below
    // looks at it once a frame and also stops when the box goes.
    const auto isTapped = std::make_shared<bool>(false);
    box->SetInteractable(true);
    Pointers->Point(StartBundleBox::PointerTarget, [isTapped] { *isTapped = true; });
    while (box && !*isTapped) co_await NextFrame();
}

} // namespace Tallow
