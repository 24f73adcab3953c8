/*
 * Runs the lessons that play over the town, and offers two helpers to other tutorials: shading
 * around a target and an overlay with text. A lesson activates the object, shows what it needs,
 * and puts the subscriptions that can finish it into _endings. End is the common way out: it drops
 * those subscriptions, stops the shading, removes overlay and arrow and makes the object inactive.
 */
#include "town/tutorials/MapTutorial.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/interface/RectTransform.h"
#include "town/hud/OpenM3Button.h"
#include "town/map/InputPause.h"
#include "town/map/decorations/DecorationViews.h"
#include "town/map/decorations/IChooseDecorPanel.h"
#include "ui/tutorial/ShowTutorialCommand.h"
#include "ui/tutorial/TutorialView.h"
#include "ui/windows/WindowEvents.h"
#include "ui/windows/WorldRenderSwitcher.h"

namespace Tallow {

REGISTER_COMPONENT(MapTutorial);

Task<> FocusInTown(TutorialObjectType target, std::stop_token token) {
    const TutorialCommandData focus{.Placeholder = target,
                                    .SortingData = {.SortingOrder = TutorialSortingOrder::Map}};
    co_await Quietly(CommandsExecuter::ExecuteAwaitable<ShowTutorialCommand>(focus, token));
}

TutorialView& ShowTutorialView(const TemplateOf<TutorialView>& view, SceneObject& parent, glm::vec2 position,
                               const std::string& text) {
    TutorialView& overlay = view.Instantiate(&parent);
    overlay.Show();
    overlay.SetDialogPosition(position);
    overlay.SetDialogMessage(text);
    return overlay;
}

MapTutorial::MapTutorial() : PlayButton(this) {}

void MapTutorial::OnCreated() {
    DIContainerShell::BuildUp(*this);
    Object().SetActive(false);
}

void MapTutorial::ShowStartLevelTutorial() {
    constexpr int AnalyticsStep = 12;
    // The skin tutorial may have locked this button until the level's events are done; this lesson
    // needs it pressed now.
    PlayButton->SetClickLocked(false);
    Object().SetActive(true);
    Say({-170, 80}, "tut_play_btn_key");
    CommandsExecuter::Execute<WorldRenderingCommand>(false);
    Focus(TutorialObjectType::StartLevel);
    Analytics->LogTutorialEvent(AnalyticsStep, TutorialReason::start);

    _endings.push_back(PlayButton->OnClickBeforeDelay_Event.Subscribe([this] {
        CommandsExecuter::Execute<WorldRenderingCommand>(true);
        End();
    }));
    PlayButton->AddNextClickDelay([this]() -> Task<> {
        // End has merely asked the shading to stop; the click's delay lasts until its task is
        // gone, and then the finish is logged.
        co_await Until([this] { return _focus.IsEmpty(); });
        Analytics->LogTutorialEvent(AnalyticsStep, TutorialReason::finish);
    });
}

void MapTutorial::ShowChooseDecorTutorial(BaseDecorationView& decoration, Delegate<void()> onDone) {
    Object().SetActive(true);
    _tutorialArrow = &_tutorialArrowTemplate->Instantiate(&Object());
    _arrowTarget = &decoration.Object();
    Say({-500, -225}, "tut_choose_decor_02_key");

    EventsBus::Publish(BlockInputMovementEvent{true});
    // End comes last because it clears _endings, which holds the subscription whose handler is
    // running. It also drops the other two, so onDone runs once.
    const auto finish = [this, onDone] {
        EventsBus::Publish(BlockInputMovementEvent{false});
        onDone();
        End();
    };
    _endings.push_back(EventsBus::Listen<OpenWindowEvent>(finish));
    _endings.push_back(EventsBus::Listen<ShowChooseDecorPanelEvent>(finish));
    _endings.push_back(EventsBus::Listen<ShowDecorationTooltipsEvent>(finish));
}

void MapTutorial::ShowWorkerTutorial() {
    Object().SetActive(true);
    Focus(TutorialObjectType::WorkerButton);
    _endings.push_back(EventsBus::Listen<WindowClosedEvent>([this] { End(); }));
}

// The camera may still be on its way to Hazel's work.
void MapTutorial::OnLateUpdate() {
    if (!_tutorialArrow || !_arrowTarget) return;
    constexpr glm::vec3 Middle{0, 150, 0};
    const glm::vec2 point = Cameras->WorldCamera().WorldToViewport(_arrowTarget->Position() + Middle);
    RectTransform& arrow = RectTransform::Of(*_tutorialArrow);
    // Both anchors sit on the target's viewport point, so a zero offset keeps the arrow on it
    // whatever the screen size: (0.5, 0.25) means half the parent's width and a quarter of its
    // height.
    arrow.SetAnchors({point, point});
    arrow.SetPosition({});
}

void MapTutorial::Focus(TutorialObjectType target) {
    // A stop request can't be taken back, so after an End the old source would cancel the new
    // focus at once.
    _focusSource = {};
    _focus.Run(FocusOnceTheHudRests(target, _focusSource.get_token()));
}

// The hole doesn't follow a button that is still sliding in.
Task<> MapTutorial::FocusOnceTheHudRests(TutorialObjectType target, std::stop_token token) {
    constexpr double HudArrival = 0.45;
    Subscription pause = PauseInput(*Input);
    // This wait doesn't watch the token: a stop asked for meanwhile takes effect when FocusInTown
    // gets it.
    co_await Seconds(HudArrival);
    pause.End();
    co_await FocusInTown(target, token);
}

void MapTutorial::Say(glm::vec2 position, const char* key) {
    _tutorialView =
        &ShowTutorialView(_tutorialViewTemplate, Object(), position, LocalizationExtensions::Localize(key));
}

void MapTutorial::End() {
    _endings.clear();
    _focusSource.request_stop();
    if (_tutorialView) _tutorialView->Dispose();
    if (_tutorialArrow) _tutorialArrow->Destroy();
    Object().SetActive(false);
}

} // namespace Tallow
