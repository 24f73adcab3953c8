/*
 * Plays the coming and going of the loading screens. A show activates the object and has its
 * textures loaded before the animation starts; a hide plays the way out and only then deactivates
 * the object. A view may be destroyed during these waits, so the code that follows them goes
 * through handles and copied values.
 */
#include "ui/loading/LoadingScreenViews.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/TaskUtils.h"
#include "platform/core/Clock.h"
#include "platform/graphics/textures/AtlasPage.h"

namespace Tallow {

REGISTER_COMPONENT(BlackLoadingScreenView);
REGISTER_COMPONENT(LoadingScreenViewWithText);
REGISTER_COMPONENT(LoadingScreenViewWithProgress);
REGISTER_COMPONENT(LoadingScreenViewWithBanner);
REGISTER_COMPONENT(LoadingScreenViewsRoot);

void BaseLoadingScreenView::Appear() {
    Object().SetActive(true);
    for (const Image* image : Object().GetAllInChildren<Image>())
        if (image->Sprite()) AtlasPage::LoadNow(*image->Sprite()->texture);
}

Task<> BaseLoadingScreenView::HideAfter(float seconds) {
    // Taken before the wait: afterwards the view may be gone, and only the handle can tell.
    const Handle<SceneObject> object = &Object();
    co_await TaskExtensions::DelayInSec(seconds);
    if (object) object->SetActive(false);
}

Task<> BlackLoadingScreenView::ShowAwaitable() {
    Appear();
    return Fade(0, 1);
}

Task<> BlackLoadingScreenView::HideAwaitable() {
    const Handle<SceneObject> object = &Object();
    co_await Fade(1, 0);
    if (object) object->SetActive(false);
}

Task<> BlackLoadingScreenView::Fade(float from, float to) {
    // Both are copied before the first wait, so that the loop needs nothing from the view itself.
    const Handle<Image> image = *overlay;
    const float perSecond = speed;
    // The fade takes 1 / speed seconds. At speed 2 with frames of 0.125 s, progress is 0, 0.25,
    // 0.5 and 0.75, and the loop ends after four frames, half a second.
    for (float progress = 0; progress < 1; co_await NextFrame()) {
        if (image) image->SetAlpha(std::lerp(from, to, progress));
        progress += perSecond * Clock::DeltaTime();
    }
    // The loop stops short of the end value, so it is set here, and one more frame passes before
    // the fade counts as over.
    if (image) image->SetAlpha(to);
    co_await NextFrame();
}

Task<> LoadingScreenViewWithText::ShowAwaitable() {
    Appear();
    animator->SetTrigger("In");
    co_await TaskExtensions::DelayInSec(animator->ClipLength("LoadingScreenViewWithTextIn"));
}

Task<> LoadingScreenViewWithText::HideAwaitable() {
    animator->SetTrigger("Out");
    return HideAfter(animator->ClipLength("LoadingScreenViewWithTextOut"));
}

Task<> LoadingScreenViewWithProgress::ShowAwaitable() {
    Appear();
    animator->Play(*showMapScreen);
    co_await TaskExtensions::DelayInSec(animator->ClipLength(*showMapScreen));
}

Task<> LoadingScreenViewWithProgress::HideAwaitable() {
    animator->Play(*hideMapScreen);
    return HideAfter(animator->ClipLength(*hideMapScreen));
}

void LoadingScreenViewWithBanner::OnCreated() { DIContainerShell::BuildUp(*this); }

Task<> LoadingScreenViewWithBanner::ShowAwaitable() {
    _bannerText->UpdateKey(_bannerText->Key());
    Appear();
    _animator->SetTrigger("In");
    // Listening begins with the show, so a tap made while the scene still loads counts as well.
    _tap = TaskUtils::FromEvent(Gestures->OnPointerDown);
    co_await TaskExtensions::DelayInSec(_animator->ClipLength("LoadingScreenViewWithBannerIn"));
}

Task<> LoadingScreenViewWithBanner::HideAwaitable() {
    constexpr double ReadingMilliseconds = 300;
    const Handle<LoadingScreenViewWithBanner> self = this;
    // Ends at the tap or after 300 ms, whichever is first; with an earlier tap there is no wait.
    // The move uses up `_tap`, and the next show sets it anew.
    co_await FirstOf(RealMilliseconds(ReadingMilliseconds), std::move(_tap));
    if (!self) co_return;
    _animator->SetTrigger("Out");
    co_await HideAfter(_animator->ClipLength("LoadingScreenViewWithBannerOut"));
    // Only after the hide, so that the picture isn't given back while it is still in sight.
    if (self) Assets->ReleaseSprite(_assetReference);
}

void LoadingScreenViewWithBanner::SetData(std::optional<AssetReference> reference) {
    if (!reference) return;
    _assetReference = *reference;
    // The load isn't awaited here: SetData returns, and the callback puts the picture in when it
    // comes.
    Tasks().Run(Assets->LoadSpriteAsync(_assetReference, [this](auto picture) { ShowPicture(picture); }));
}

void LoadingScreenViewWithBanner::ShowPicture(std::shared_ptr<const Sprite> picture) {
    AtlasPage::LoadNow(*picture->texture); // it may come during the show
    _caption->UpdateKey(picture->name);
    // Comes last, since the move empties `picture`, whose name the caption needs.
    _banner->SetSprite(std::move(picture));
}

bool LoadingScreenViewsRoot::IsCovering() {
    // Relies on the views being inactive outside their show and hide. Without a root the answer is
    // false, and no instance is asked for.
    return Exists() && std::ranges::any_of(Instance()->Object().Children(), &SceneObject::IsActive);
}

} // namespace Tallow
