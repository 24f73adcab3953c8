/*
 * Runs a tutorial step: it listens to the targets, shapes the hole, shows the mask and waits for a
 * use, a cancel or the loss of the mask. Dispose undoes this at the normal end, on a missing
 * placeholder and in the destructor, and its result decides whether the mask gets faded out. The
 * mask's count of showings serves as a mark of ownership between steps. A sequence awaits its
 * steps one after another.
 */
#include "ui/tutorial/ShowTutorialCommand.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/Waits.h"
#include "platform/graphics/textures/RenderTexture.h"

namespace Tallow {

ShowTutorialCommand::~ShowTutorialCommand() {
    // A destructor can't await, so the fade is only started here. After a finished run Dispose
    // returns false and nothing happens.
    if (Dispose()) Shade->HideAsync();
}

Task<> ShowTutorialCommand::ExecuteAwaitable(std::stop_token token) {
    DIContainerShell::BuildUp(*this);
    if (data.Interactable) Listen(*data.Interactable);
    const ITutorialPlaceholder* placeholder = Objects->GetPlaceholder(data.Placeholder);
    if (!placeholder) {
        // Listen may already have added listeners, which have to go before the error leaves.
        Dispose();
        throw NotFoundError(
            Format("There is no tutorial placeholder of type({0}", EnumName(data.Placeholder)));
    }
    Show(*placeholder);
    co_await Until([&] { return _interacted || token.stop_requested() || !Shade; });
    if (Dispose()) co_await Shade->HideAwaitable();
}

void ShowTutorialCommand::Listen(TutorialObjectType type) {
    _interactableObjects = Objects->GetInteractables(type);
    if (_interactableObjects.empty())
        throw NotFoundError(Format("There is no tutorial interactable of type({0}", EnumName(type)));
    for (const auto& interactable : _interactableObjects)
        interactable->AddListener(Bind(this, &ShowTutorialCommand::OnInteracted));
}

void ShowTutorialCommand::Show(const ITutorialPlaceholder& placeholder) {
    const glm::vec2 center = placeholder.UiSpacePosition(), size = placeholder.Size();
    Focus->Focus(data.FocusType, center, size, data.SortingData);
    auto grab = FxBuffer->GetUI(FXSettings::GrabFXUILayer, RenderTextureNames::UIFullSizeTexture);

    std::vector<glm::vec2> outline;
    // The hole is given by two corners: a center of (100, 50) and a size of (40, 20) span (80, 40)
    // to (120, 60).
    auto mesh = MaskMeshGenerator::Generate({ResolutionManager->UiWidth(), ResolutionManager->UiHeight()},
                                            Rect::Between(center - size / 2.f, center + size / 2.f), outline);
    Shade->Init(std::move(grab), std::move(mesh), std::move(outline), data.SortingData);
    Shade->ShowAsync();
    // Read after ShowAsync, which raises the count; an earlier value would make Dispose take this
    // step for one that was replaced.
    _showing = Shade->Showings();

    const bool closesIn = data.FocusType == TutorialFocusType::Circle;
    if (closesIn) Focus->Scale();
    _grabCamera = &FxBuffer->GrabUICamera();
    // A circle goes on changing through Scale after this point, so the camera stays on for it;
    // other shapes keep still.
    _grabCamera->SetEnabled(closesIn);
}

bool ShowTutorialCommand::Dispose() {
    for (const auto& interactable : std::exchange(_interactableObjects, {}))
        if (interactable) interactable->RemoveListener(Bind(this, &ShowTutorialCommand::OnInteracted));
    // An empty _showing differs from every number, so this returns false before Show and on a
    // second call. If this step stored 3 and a later one raised the count to 4, it also returns
    // false and leaves camera and focus to that step. The listeners are removed in each case.
    if (!Shade || std::exchange(_showing, std::nullopt) != Shade->Showings()) return false;
    if (_grabCamera) _grabCamera->SetEnabled(false);
    if (Focus) Focus->Dispose();
    return true;
}

Task<> ShowTutorialSequenceCommand::ExecuteAwaitable(std::stop_token) {
    // The empty token never requests a stop, so cancelling the sequence's own token does not reach
    // a step.
    for (const TutorialCommandData& step : data)
        co_await CommandsExecuter::ExecuteAwaitable<ShowTutorialCommand>(step, {});
}

} // namespace Tallow
