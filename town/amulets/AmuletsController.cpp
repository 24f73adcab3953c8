/*
 * Joins the records of the amulets to their views on the map. OpenAmulet builds a view and files a
 * model of it under its building, and the later calls find it there, so it must come first.
 * Activation is recorded and saved, then played as a scene between two events. The scene itself is
 * a command: camera, then character, then gesture, camera and lines together.
 */
#include "town/amulets/AmuletsController.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "framework/helpers/EngineExtensions.h"
#include "town/amulets/AmuletEvents.h"
#include "town/amulets/AmuletViews.h"
#include "town/dialogues/ShowDialogueQueueCommand.h"
#include "town/events/LevelEventsQueueController.h"
#include "town/map/buildings/BuildingsRoot.h"
#include "town/map/characters/CharacterMover.h"
#include "town/map/characters/PlayCharacterAnimationCommand.h"
#include "ui/windows/HelperWindowsData.h"

namespace Tallow {

namespace {

template <class Service>
Reference<Service> OfTheTown() {
    return DIContainerShell::Container().Resolve<Service>();
}

// Lets AmuletsContainer hold a view behind IAmuletModel. Each of the other methods goes through
// the handle, so Init must be called first.
class AmuletModel : public IAmuletModel {
public:
    void Init(BaseAmuletView& view) override { _amuletView = &view; }
    void ShowInactiveState() override { _amuletView->ShowInactiveState(); }
    void FadeIn() override { _amuletView->FadeIn(); }
    void FadeOut() override { _amuletView->FadeOut(); }
    void ShowActiveState() override { _amuletView->ShowActiveState(); }
    Task<> SetActiveAwaitable() override { return _amuletView->ActivateAwaitable(); }
    void Hide() override { _amuletView->Hide(); }

private:
    Handle<BaseAmuletView> _amuletView;
};

} // namespace

void AmuletsController::Init() {
    // Calling Init again turns taps off until the next TryShowWindowEvent.
    _takesTaps = false;
    Amulets->Init();
    _levelEvents = EventsBus::Listen<TryShowWindowEvent>([this] { _takesTaps = true; });
}

void AmuletsController::OpenAmulet(BuildingType building, std::vector<CameraData> cameras) {
    // The prefab's name comes from the building in lower case: PoultryYard gives
    // "Map/Amulets/amulet_poultryyard".
    auto& view = EngineExtensions::InstantiateSavePosition<BaseAmuletView>(
        &OfTheTown<BuildingsRoot>()->GetRoot(building), "Map/Amulets/amulet_" + ToLower(EnumName(building)));
    view.Init(building);
    const auto model = std::make_shared<AmuletModel>();
    model->Init(view);
    Amulets->AddAmulet(building, model, std::move(cameras));
}

std::shared_ptr<IAmuletModel> AmuletsController::ModelOf(BuildingType building) const {
    const auto model = Amulets->GetModel(building);
    if (!model) Log().Error(Format("There is no amulet model for this building: {0}", EnumName(building)));
    return model;
}

// Any state other than Activated is shown as inactive. A building without a model gets the logged
// error and nothing else.
void AmuletsController::ShowAmulet(BuildingType building) {
    if (const auto model = ModelOf(building))
        Amulets->GetState(building) == SupportState::Activated ? model->ShowActiveState()
                                                               : model->ShowInactiveState();
}

// Plays the waking without looking at the recorded state or changing it.
Task<> AmuletsController::ShowAmuletForTheFirstTime(BuildingType building) {
    if (const auto model = ModelOf(building)) co_await model->SetActiveAwaitable();
}

void AmuletsController::OnClick(BuildingType building) {
    // Earlier taps are dropped, not kept for later. ManualCall tells the window that the player
    // opened it himself, which changes its button text and, for the garden's gift, how it wakes.
    if (_takesTaps)
        OpenWindowCommand->Execute<ActivateAmuletWindowModel>(
            {.Type = building, .ManualCall = true, .Source = "map"});
}

Task<> AmuletsController::ActivateAmuletAwaitable(BuildingType building) {
    // The window may have marked the amulet already, for a quiet activation; then this return is
    // what skips the scene.
    if (Amulets->IsBought(building)) co_return;
    // Recorded and saved ahead of the first co_await, so that leaving in the middle of the show
    // can't lose the purchase.
    Amulets->OnAmuletActivated(building);
    UserData->SaveData(UserDataContainer::OnlyChanged);
    const auto model = ModelOf(building);
    // Returns before the first event, so listeners hear nothing of an amulet that can't be shown.
    if (!model) co_return;

    EventsBus::Publish(AmuletActivatingEvent{});
    try {
        const AmuletDialoguesCommandData scene{
            building, Texts->Get(EnumName(building)).ActivatedDatas, true,
            Amulets->GetCameraData(building, Buildings->GetBuildingLevel(building))};
        co_await CommandsExecuter::ExecuteAwaitable<ActivateAmuletDialoguesCommand>(scene, {});
        co_await model->SetActiveAwaitable();
    } catch (const CancelledError&) { // the town is being left
        // The closing event isn't published on this path, unlike after a show that ended or
        // failed.
        throw;
    } catch (...) { // it is paid for, and awake, whatever became of the show
        ReportError(std::current_exception(), "The waking of an amulet");
        // The scene may have failed before the waking began, so the final look is set directly.
        model->ShowActiveState();
    }
    EventsBus::Publish(AmuletActivationEndEvent{});
}

Task<> ActivateAmuletDialoguesCommand::ExecuteAwaitable(std::stop_token token) {
    const IBuildingView& building = OfTheTown<BuildingsContainer>()->GetBuilding(data.BuildingType);
    const FlippablePosition place = building.AmuletDialoguePosition();
    // The camera arrives before the character is placed; the second, closer move belongs to Speak.
    co_await OfTheTown<CameraMovementController>()->MoveToAwaitable(building.CameraPosition(),
                                                                    CameraZoom::Middle, CameraSpeed::Fast);

    const auto mover = OfTheTown<CharacterMover>();
    const auto speak = [this, place, token] { return Speak(place.Position, token); };
    // With the flag, the mover is given the lines to run and takes her back afterwards. Without it
    // she stays, as when an introduction goes on to open its window.
    if (data.ReturnToOriginalPosition)
        co_return co_await mover->SetPositionAndReturnAwaitable(speak, CharacterType::Girl, place);
    co_await mover->SetPositionAwaitable(CharacterType::Girl, place);
    co_await speak();
}

Task<> ActivateAmuletDialoguesCommand::Speak(glm::vec2 place, std::stop_token token) {
    // Only x and y matter. A position of (-520, 660) is used as it is, while (0, 0) counts as
    // unset and sends the camera to the place where she stands.
    const glm::vec2 wanted(data.CameraData.CameraPosition.x, data.CameraData.CameraPosition.y);
    const auto animations = OfTheTown<IPlayCharacterAnimationCommand>();
    // The three run together, and the command ends with the slowest. Only the dialogue is handed
    // the token.
    co_await AllOf(
        animations->ExecuteAwaitable<SingleTimeSkeletonClipPlayer>(CharacterType::Girl,
                                                                   MapCharacterAnimationType::Happy),
        AsTask(OfTheTown<CameraMovementController>()->MoveToAwaitable(
            wanted == glm::vec2(0) ? place : wanted, data.CameraData.CameraZoom, CameraSpeed::Fast, false)),
        ShowDialogueQueueCommand::ShowDialogueQueueAwaitable(MapCharacter::SpeechPositionAt(place),
                                                             data.Dialogues, token));
}

} // namespace Tallow
