/*
 * Shows and hides dialogue views through their animations, fits text and pictures into the
 * bubbles, and keeps one view per template path. A view is fetched from the container, filled,
 * shown and hidden, then reused by the next dialogue of its kind, so its old content stays until
 * new data comes.
 */
#include "town/dialogues/DialogueViews.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "framework/scenes/SceneObjectFinder.h"
#include "toolkit/audio/AudioClipNames.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

REGISTER_COMPONENT(TextDialogueView);
REGISTER_COMPONENT(ImageDialogueView);

void BaseDialogueView::OnCreated() { DIContainerShell::BuildUp(*this); }

Task<> BaseDialogueView::ShowAwaitable(std::stop_token token) {
    Object().SetActive(true);
    const WindowsController* windows = WindowsController::Current();
    if (!windows || !windows->IsAnyWindowOpened())
        Audio->Execute<PlayEffectCommand>(AudioClipNames::BubbleAppear);
    return EngineExtensions::PlayAwaitable(*_animator, _appearAnimation, 0, token);
}

Task<> BaseDialogueView::HideAwaitable(bool immediately) {
    // Kept apart from `this`, since the view can be destroyed while its animation plays.
    const Handle<SceneObject> object = &Object();
    if (!immediately) co_await EngineExtensions::PlayAwaitable(*_animator, _disappearAnimation);
    if (object) object->SetActive(false);
}

void BaseWorldDialogueView::OnLateUpdate() {
    const float zoom = TownCamera->Zoom();
    // The stored zoom starts at 0, so the first update sets the scale; twice the default zoom
    // gives scale 2.
    if (std::exchange(_prevCameraZoom, zoom) != zoom)
        _root->SetLocalScale(glm::vec3(zoom / CameraMovementController::DefaultCameraSize));
}

void WriteIntoBubble(SceneObject& bubble, Text& label, const TextDialogueViewData& line) {
    constexpr float Narrowest = 70, Widest = 480, LongWord = 80;
    label.SetValue(line.Text);
    const float length = label.Wanted(0).Preferred + 2;
    const float rows = std::ceil(length / Widest);
    // A preferred width of 998 makes the length 1000, so 3 rows and 1000 / 3 + 80 = 413 wide; the
    // extra leaves room for words that don't break evenly.
    label.Rectangle().SetWidth(std::clamp(rows > 1 ? length / rows + LongWord : length, Narrowest, Widest));
    for (SceneObject* mirrored : {&bubble, &label.Object()}) mirrored->SetLocalScale({line.Direction, 1});
}

void ImageDialogueView::SetData(std::shared_ptr<const Sprite> sprite) {
    _image->SetEnabled(sprite != nullptr);
    _image->SetSprite(std::move(sprite));
    _image->SetNativeSize();
}

bool DialogueViewsContainer::ReachesLeft(glm::vec2 place, bool isAskedTo) {
    const std::pair key(std::lround(place.x), std::lround(place.y));
    // Places are only added, so a later call with false still gets true; (3.4, 7.6) is kept as (3,
    // 8).
    if (isAskedTo) _leftPlaces.insert(key);
    return _leftPlaces.contains(key);
}

BaseDialogueView& DialogueViewsContainer::Get(const char* templatePath, const char* parentPath) {
    Handle<BaseDialogueView>& view = _views[templatePath];
    if (!view)
        view = &EngineExtensions::InstantiateFromResources<BaseDialogueView>(
            SceneObjectFinder::Find(parentPath), templatePath);
    return *view;
}

} // namespace Tallow
