/*
 * Shows a worker's figure, hides it and picks the clips it plays. Init comes first, and until
 * Reveal opens the way Show does nothing. From then on Show and Hide flip one flag and raise
 * OnShow and OnHide, to which the badges listen. Clips go through Play, except on a walker's
 * round, when the path walker drives the skeleton.
 */
#include "town/workers/views/WorkerViews.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "framework/helpers/EngineExtensions.h"
#include "town/map/buildings/BuildingEvents.h"

namespace Tallow {

REGISTER_COMPONENT(AnimatedWorkerView);
REGISTER_COMPONENT(BonusGeneratorWorkerView);
REGISTER_COMPONENT(WalkingWorkerView);

static std::vector<SkeletonAnimationClipData> Followed(std::vector<SkeletonAnimationClipData> first,
                                                       const std::vector<SkeletonAnimationClipData>& then) {
    first.insert(first.end(), then.begin(), then.end());
    return first;
}

void BaseWorkerView::Init() {
    DIContainerShell::BuildUp(*this);
    AutoShowingObjects->Add(*this);
    _buildingUpdates =
        EventsBus::Listen<BuildingViewUpdateEvent>([this](const BuildingViewUpdateEvent& event) {
            if (!event.Finished) {
                // Kept with |=, as several unfinished updates may come in a row: the first hides
                // him, and the second, finding him hidden, must not forget that he was visible.
                _wasVisibleBeforeBuildingUpgrade |= _visible;
                Hide();
            } else if (std::exchange(_wasVisibleBeforeBuildingUpgrade, false)) {
                Show();
            }
        });
    // Puts him at rest. For a walker this works before he has a path, since Walking is false
    // without one.
    SetActivated(false);
}

void BaseWorkerView::Reveal() {
    _isRevealed = true;
    Show();
}

void BaseWorkerView::ShowForTheFirstTime() {
    Reveal();
    // The greeting plays once and the resting clips follow, because Play loops just the last clip.
    Play(Followed(*_appearAnimation, RestingClips()));
}

void BaseWorkerView::Show() {
    // The order matters: before he is revealed the flag must stay false, or the later Reveal would
    // take him for visible and never raise OnShow.
    if (!_isRevealed || std::exchange(_visible, true)) return;
    _animator->Play("CharacterAppear");
    OnShow.Raise();
}

void BaseWorkerView::Hide() {
    if (!std::exchange(_visible, false)) return;
    _animator->Play("CharacterDisappear");
    OnHide.Raise();
}

void BaseWorkerView::SetFlippedX(bool isFlipped) {
    SceneObject& figure = skeletonAnimation->Object();
    glm::vec3 scale = figure.LocalScale();
    // Taken from the absolute width, so that flipping twice to the left leaves him at -1 and
    // doesn't turn him back.
    scale.x = std::abs(scale.x) * (isFlipped ? -1 : 1);
    figure.SetLocalScale(scale);
}

void BaseWorkerView::OnClick(glm::vec2) {
    if (_visible && !ClickIsLocked) Clicked.Raise();
}

void BaseWorkerView::Play(Clips clips) {
    if (!clips.empty()) clips.back().Loop = true;
    _transition.emplace();
    _transition->Init(&**skeletonAnimation, std::move(clips));
    _transition->Start(false);
}

void AnimatedWorkerView::SetActivated(bool isWorking) {
    const bool wasWorking = std::exchange(_workingAnimationActive, isWorking);
    // The clips for leaving work are put first only if he was working; otherwise, as in Init, he
    // goes straight to rest. QuietAnimationActive is read here, so a change to it shows at the
    // next call.
    Play(isWorking ? *_activeTransition
                   : Followed(wasWorking ? *_inactiveTransition : Clips(), RestingClips()));
}

void WalkingWorkerView::SetWalkingPath(const std::string& path) {
    _path = &EngineExtensions::InstantiateFromResources<AnimationPathObject>(Object().Parent(), path);
    // This builds the walker, so a path must be set before he is sent to work.
    ForceStop();
}

void WalkingWorkerView::ForceStop() {
    _stopping.Clear();
    Object().SetLocalScale(glm::vec3(1));
    _walker.emplace(*_path, AnimationWalkerData{&Object(), *skeletonAnimation, _speed, true});
    Play(RestingClips());
}

void WalkingWorkerView::SetActivated(bool isWorking) {
    // A stop may still be waiting for the end of his round; left alone, it would lay him to rest
    // in the middle of new work.
    _stopping.Clear();
    if (!isWorking) return _stopping.Run(StopWalkingAnimationAsync());
    // The walker uses the same skeleton, so the resting clips have to let go of it first.
    StopClips();
    SetFlippedX(false); // his way turns him
    _walker->Start();
}

Task<> WalkingWorkerView::StopWalkingAnimationAsync() {
    if (Walking()) co_await _walker->StopAsync();
    Play(RestingClips());
}

} // namespace Tallow
