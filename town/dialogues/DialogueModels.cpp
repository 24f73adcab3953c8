/*
 * The factory picks a model by type, names the player and initializes it, and the model then gets
 * its view and fills it. Text and image dialogues show one view for the dialogue's time. A screen
 * dialogue goes through several pages in one view, each with a stop source of its own that ends
 * both its typing and its waiting. _hiding is shared by the ways to end a dialogue, so the view is
 * hidden with animation at most once.
 */
#include "town/dialogues/DialogueModels.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "framework/helpers/CommonExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/text/Markup.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "toolkit/input/InputSystem.h"
#include "town/map/characters/CharacterEvents.h"

namespace Tallow {

void IDialogueModel::Init(DialogueData dialogue) {
    // Must come first, and data before the view, since InitDialogueView uses both the dependencies
    // and the data.
    DIContainerShell::BuildUp(*this);
    data = std::move(dialogue);
    _dialogueView = &InitDialogueView();
}

Task<> IDialogueModel::ShowAwaitable() {
    co_await _dialogueView->ShowAwaitable({});
    co_await CommonExtensions::MuteCancelableTask(data.Time, {});
}

Task<> IDialogueModel::HideAwaitable(bool immediately) {
    // A second call, or one after Dismiss, returns without waiting for a hiding that may still
    // run.
    if (!std::exchange(_hiding, true) && _dialogueView) co_await _dialogueView->HideAwaitable(immediately);
}

void IDialogueModel::Dismiss() {
    _hiding = true;
    if (_dialogueView) _dialogueView->Object().SetActive(false);
}

std::string IDialogueModel::Line(const std::string& key) const {
    // The name goes into the localized line in place of {0}. Its markup is taken out first, so
    // that a name can't style the text.
    return Format(LocalizationExtensions::Localize(key), WithoutMarkup(_playerName));
}

BaseDialogueView& TextDialogueModel::InitDialogueView() {
    const glm::vec3 place(data.Position.ToVector2(), 0);
    const glm::vec2 tip = Cameras->WorldCamera().WorldToScreen(place);
    // Below the screen it hangs down: nobody is to read a line and not see who says it.
    const glm::vec2 direction(ReachesLeft(tip.x) ? -1 : 1, tip.y < 0 ? -1 : 1);
    auto& view = Views->Get<TextDialogueView>(TextDialogueViewData{Line(data.Data), direction});
    view.Object().SetPosition(place);
    return view;
}

bool TextDialogueModel::ReachesLeft(float tip) const {
    constexpr float Reach = 520; // of the widest bubble, from the tip of its tail
    const float pixelsPerUnit =  // a bubble's size doesn't follow the zoom
        float(Window::Size().y) / (2 * CameraMovementController::DefaultCameraSize);
    const Rect screen = Window::SafeArea();
    // At half a pixel per unit and a safe area 1000 wide from 0, this is 260 + 100 = 360. A tip at
    // 300 then fits only to the right, one at 700 only to the left, and one at 500 fits both ways.
    const float needed = Reach * pixelsPerUnit + screen.width / 10; // the HUD's icons
    const bool isAskedTo = Views->ReachesLeft(data.Position.ToVector2(), data.RightOriented);
    if (tip < 0 || tip > float(Window::Size().x)) return tip < 0; // away from the screen
    const bool fitsLeft = tip - screen.x >= needed, fitsRight = screen.Right() - tip >= needed;
    // When both sides fit, or neither does, the screen can't decide and the wished side counts.
    return fitsLeft == fitsRight ? isAskedTo : fitsLeft;
}

BaseDialogueView& ImageDialogueModel::InitDialogueView() {
    auto& view = Views->Get<ImageDialogueView>(SpriteAtlasesContainer::Instance()->GetUiSprite(data.Data));
    view.Object().SetPosition({data.Position.ToVector2(), 0});
    return view;
}

ScreenDialogueModel::ScreenDialogueModel() : Input(this) {}

BaseDialogueView& ScreenDialogueModel::InitDialogueView() {
    // The data is a list of text keys with commas between: "a,b,c" makes three pages, of which the
    // first goes into the view right here.
    _texts = Split(data.Data, ',');
    _movie = &Views->Get<ScreenMovieDialogueView>(Line(_texts.at(0)));
    _movie->SetSkipCallback(Bind(this, &ScreenDialogueModel::SkipCurrentText));
    return *_movie;
}

Task<> ScreenDialogueModel::ShowAwaitable() {
    EventsBus::Publish(ShowCharacterEvent{.Value = false});
    co_await _movie->ShowAwaitable(_page.get_token());

    // Button and listener hear one tap in the same frame, so both end the same page.
    const auto skip = Bind(this, &ScreenDialogueModel::SkipCurrentText);
    Input->AddPointerUpListener(skip);
    // Takes the listener off when this coroutine ends. It is declared after skip and so destroyed
    // before it, which keeps the captured reference valid.
    const Subscription listening([&] {
        if (Input) Input->RemovePointerUpListener(skip);
    });

    co_await WaitDialogueTime();
    // Starts at 1 because page 0 is already up; the check of _movie ends the loop if the view has
    // gone.
    for (size_t index = 1; index < _texts.size() && _movie; ++index) {
        // A stop source can't be reset once stopped, so each page needs a new one; with the old
        // one the next wait would be cut off at once.
        _page = {};
        _movie->SwitchTextAsync(Line(_texts[index]), _page.get_token());
        co_await WaitDialogueTime();
    }
}

Task<> ScreenDialogueModel::WaitDialogueTime() {
    co_await CommonExtensions::MuteCancelableTask(data.Time, _page.get_token());
    _page.request_stop(); // its typing ends with it
}

Task<> ScreenDialogueModel::HideAwaitable(bool) {
    // Ends the current page's typing and wait before the view is hidden. The base then gets false,
    // whatever the caller asked for.
    _page.request_stop();
    co_await IDialogueModel::HideAwaitable(false);
    GiveGirlBack();
}

void ScreenDialogueModel::Dismiss() {
    IDialogueModel::Dismiss();
    GiveGirlBack();
}

void ScreenDialogueModel::GiveGirlBack() {
    // ShowAwaitable hides the character in every case; she is brought back here unless
    // data.ShowCharacter is set.
    if (!data.ShowCharacter) EventsBus::Publish(ShowCharacterEvent{.Value = true});
}

static std::shared_ptr<IDialogueModel> ModelFor(DialogueType type) {
    switch (type) {
    case DialogueType::Text: return std::make_shared<TextDialogueModel>();
    case DialogueType::Image: return std::make_shared<ImageDialogueModel>();
    case DialogueType::MovieText: return std::make_shared<ScreenDialogueModel>();
    default: throw ArgumentError(Format("type: {0}", int(type)));
    }
}

std::shared_ptr<IDialogueModel> DialogueModelsFactory::Build(const DialogueData& data,
                                                             std::string playerName) {
    auto model = ModelFor(data.Type);
    // The name must be set before Init, because Init builds the view and its first line may
    // already contain it.
    model->SetPlayerName(std::move(playerName));
    model->Init(data);
    return model;
}

} // namespace Tallow
