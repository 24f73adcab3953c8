/*
 * Shows and hides the figure, its bubble, the hand and the arrows of a tutorial. TutorialView
 * passes the bubble's work to DialogView and keeps the hand for reuse, while arrows are created
 * for each call and destroyed on Hide. Hiding takes as long as the bubble's clip, so it runs as a
 * task that a new Show can cancel. DialogView likewise keeps its talking in a task of its own, so
 * that a new message starts it afresh.
 */
#include "ui/tutorial/TutorialView.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/Waits.h"
#include "platform/interface/Layout.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(TutorialCellElementsContainer);
REGISTER_COMPONENT(DialogView);
REGISTER_COMPONENT(TutorialView);

void TutorialCellElementsContainer::Show(const std::string& name) {
    for (SceneObject* picture : Object().Children()) {
        if (picture->Name() != name) continue;
        picture->SetActive(true);
        Object().SetActive(true); // only now does it take room in the bubble
    }
}

void TutorialCellElementsContainer::Hide() {
    // Each picture is switched off by itself too, or the next Show would bring back old ones
    // beside the new.
    for (SceneObject* picture : Object().Children()) picture->SetActive(false);
    Object().SetActive(false);
}

void DialogView::OnCreated() {
    // This object lives only for the lookup: BuildUp fills in the building, and the skin's name is
    // copied out as a string.
    TutorialCharacterSkinsContainer skins;
    DIContainerShell::BuildUp(skins);
    _character->SetSkin(skins.CurrentSkin());
    _character->Rebuild();
}

void DialogView::Show() {
    SetBoostersVisible(false); // the last pictures have left with their bubble
    elementsContainer->Hide();
    _animator->Play("BubbleAppear");
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::BubbleAppear);
    // The Talk of the last message may still be waiting; left alone, it would later start the idle
    // clips over the new talk.
    _talk.Clear();
    _talk.Run(Talk());
}

Task<> DialogView::Talk() {
    _animationPlayer.Init(_character.Value, *talkAnimation);
    _animationPlayer.Start(false);
    // The same player serves both sets of clips, so the idle ones are set only after the talk has
    // stopped.
    co_await _animationPlayer.StopAsync();
    _animationPlayer.Init(_character.Value, *idleAnimation);
    _animationPlayer.Start(true);
}

Task<> DialogView::Hide() {
    _animator->Play("BubbleDisappear");
    // Play doesn't wait for the clip, so its length is waited out; TutorialView switches the
    // object off right after this.
    co_await Seconds(_animator->ClipLength("BubbleDisappear"));
}

void DialogView::SetDialogMessage(std::string text) {
    _text->SetValue(std::move(text));
    Layout::Rebuild();
}

void TutorialView::Show() {
    // Drops a HideDialog that is still waiting, which would otherwise switch the object off again
    // after this call.
    _hiding.Clear();
    Object().SetActive(true);
    _dialogView->Show();
}

void TutorialView::Hide() {
    if (_hand) _hand->Object().SetActive(false);
    for (const Handle<SceneObject>& arrow : std::exchange(_arrows, {})) arrow->Destroy();
    // A second call during the clip must not start it anew, and an inactive view has nothing to
    // play. Hand and arrows are cleared in either case.
    if (_hiding.IsEmpty() && Object().IsActive()) _hiding.Run(HideDialog());
}

Task<> TutorialView::HideDialog() {
    co_await _dialogView->Hide();
    Object().SetActive(false);
}

void TutorialView::SetHandDirection(const glm::vec3& position,
                                    std::optional<QuillEngine::Direction> direction) {
    static constexpr const char* Swipes[] = {"swipe_horizontal_left", "swipe_horizontal_right",
                                             "swipe_vertical_up", "swipe_vertical_down"};
    // The hand is created at its first use; Hide only switches it off, so later calls find it
    // here.
    if (!_hand) _hand = &_handTemplate->Instantiate(&Object());
    _hand->Object().SetActive(true);
    _hand->Object().SetPosition(position);
    // The direction's number is the index into Swipes, so 2 plays "swipe_vertical_up". The names
    // have to keep the order of the enumeration.
    if (!direction)
        _hand->Play("tap");
    else if (size_t(*direction) < std::size(Swipes))
        _hand->Play(Swipes[size_t(*direction)]);
}

void TutorialView::SetArrowDirection(const glm::vec3& position, QuillEngine::Direction direction) {
    // The order is left, right, top, bottom, as in Swipes, because the direction's number is the
    // index here as well.
    const std::string* paths[] = {&_arrowLeftTemplate->Path(), &_arrowRightTemplate->Path(),
                                  &_arrowTopTemplate->Path(), &_arrowBottomTemplate->Path()};
    if (size_t(direction) >= std::size(paths)) return;
    _arrows.push_back(&Instantiate(*paths[size_t(direction)], &Object()));
    _arrows.back()->SetPosition(position);
}

} // namespace Tallow
