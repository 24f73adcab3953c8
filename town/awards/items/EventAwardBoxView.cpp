/*
 * Dresses an event's gift box for its place and plays its clips, each waited out by its length.
 */
#include "town/awards/items/EventAwardBoxView.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {

REGISTER_COMPONENT(EventAwardBoxView);

void EventAwardBoxView::SetViewByPlace(int place) {
    // Indexed by place less one: place 2 wears skin 03 and place 3 wears 02, while place 4 gets
    // the default skin and the round rig.
    static constexpr std::array skins{"01", "03", "02"};
    const bool isOnPodium = MathUtils::IsBetween(place, 1, skins.size());
    _skeletonAnimation->SetSkin(isOnPodium ? skins[size_t(place - 1)] : "default");
    if (!isOnPodium) _skeletonAnimation->SetRig(_circleBox);
    _skeletonAnimation->Rebuild();
}

Task<> EventAwardBoxView::ShowBox() {
    DIContainerShell::BuildUp(*this);
    Audio->Execute<PlayEffectCommand>(AudioClipNames::CookingEventGiftAppearSnd);
    // The box may be destroyed during the clip, so the handle is checked before the skeleton is
    // touched again.
    const Handle<EventAwardBoxView> box(this);
    co_await Play("00_appearing");
    if (box) PlayIdle();
}

Task<> EventAwardBoxView::Play(std::string clip) {
    _skeletonAnimation->SetClip(clip, false);
    co_await Seconds(_skeletonAnimation->ClipDuration(clip));
}

} // namespace Tallow
