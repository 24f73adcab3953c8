/*
 * Readies a building's stage for display, hides what its decorations replace, and plays the clips
 * of stages that have their own. Init must come before decorations are used, since it injects
 * their controller and records the building type. PrepareForUpdate and OnUpdateEnd enclose a
 * transition, switching the baked meshes off and on again.
 */
#include "town/map/buildings/BuildingLevelViews.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "platform/scene/Method.h"
#include "toolkit/sprites/SpriteBakers.h"

namespace Tallow {

REGISTER_COMPONENT(BaseBuildingLevelView);
REGISTER_COMPONENT(TimelineBuildingLevelView);
REGISTER_METHOD(TimelineBuildingLevelView, OnTimelineStart);
REGISTER_METHOD(TimelineBuildingLevelView, OnTimelineSaluteStart);
REGISTER_METHOD(TimelineBuildingLevelView, OnTimelineBuildingDone);
REGISTER_METHOD(TimelineBuildingLevelView, OnTimelineHidingDone);

void BaseBuildingLevelView::Init(IBuildingView& buildingView, BuildingType type) {
    DIContainerShell::BuildUp(*this);
    _buildingType = type;
    _buildingView = &buildingView;
    MoveObjects();
    for (auto* dependent : Object().GetAllInChildren<BaseBuildingTypeDependent>())
        dependent->InitBuildingType(type);
    // Decorations available already are handled here; those that come later arrive through the
    // subscription below.
    for (auto* root : Object().GetAllInChildren<DecorationRoot>()) {
        const DecorationData decoration{type, root->Index};
        if (Decorations->IsAvailable(decoration)) UpdateDecorationDependencies(decoration);
    }
    // Init may run again on the same stage, and this check keeps it at one subscription.
    if (!_decorations)
        _decorations = Decorations->OnDecorationBecameAvailable.Subscribe(
            Bind(this, &BaseBuildingLevelView::UpdateDecorationDependencies));
}

void BaseBuildingLevelView::PrepareForUpdate() {
    // The baked meshes go off before the movers run, so that the pieces are drawn singly while
    // they change.
    for (auto* baker : Object().GetAllInChildren<RuntimeSpriteGroupBaker>()) baker->SwitchToBakedMesh(false);
    MoveObjects();
}

void BaseBuildingLevelView::OnUpdateEnd() {
    for (auto* baker : Object().GetAllInChildren<RuntimeSpriteGroupBaker>()) baker->SwitchToBakedMesh(true);
}

void BaseBuildingLevelView::MoveObjects() {
    for (auto* mover : Object().GetAllInChildren<BaseObjectMover>()) mover->Move();
}

void BaseBuildingLevelView::OnClick(glm::vec2 mousePosition) {
    // Until Init there is no building view, and taps are dropped.
    if (_buildingView) _buildingView->OnClick(mousePosition);
}

LevelUpObjects BaseBuildingLevelView::LevelObjects() const {
    LevelUpObjects shown;
    auto take = [&](const LevelUpObjects& objects) {
        // Objects that a decoration has replaced are inactive, so they drop out here along with
        // empty handles.
        for (const auto& object : objects)
            if (object && object->Object().IsActiveInHierarchy()) shown.push_back(object);
    };
    for (const auto& [name, objects] : _decorationLevelUpObjects) take(objects);
    take(_levelUpObjects);
    return shown;
}

void BaseBuildingLevelView::UpdateShaderLevelUpObjects(const std::string& decorName, LevelUpObjects objects) {
    for (const auto& object : objects) object->Init(); // before it flashes in another material
    // A second call for the same decoration replaces its former list instead of adding to it.
    _decorationLevelUpObjects[decorName] = std::move(objects);
}

void BaseBuildingLevelView::UpdateDecorationsBeforeBuilding() {
    Decorations->PrepareDecorationsForBuildingUpdate(_buildingType, *this);
}

SceneObject& BaseBuildingLevelView::GetDecorationViewRootByIndex(int index) const {
    for (auto* root : Object().GetAllInChildren<DecorationRoot>())
        if (root->Index == index) return root->Object();
    throw NotFoundError(Format("No decoration root with index {0}", index));
}

void BaseBuildingLevelView::UpdateDecorationDependencies(const DecorationData& decoration) {
    // The controller's event carries decorations of other buildings too, which are none of this
    // stage's concern.
    if (decoration.BuildingType != _buildingType) return;
    for (auto* root : Object().GetAllInChildren<DecorationRoot>())
        if (root->Index == decoration.Index)
            for (SceneObject* replaced : *root->Replaces) replaced->SetActive(false);
}

void TimelineBuildingLevelView::PlayBuildTimeline(Delegate<void()> onSaluteStart,
                                                  Delegate<void()> onBuildingDone) {
    // The callbacks are in place before the task starts, because the clip may signal as soon as it
    // plays.
    _onTimelineSaluteStart = std::move(onSaluteStart);
    _onTimelineBuildingDone = std::move(onBuildingDone);
    Tasks().Run(Play(_showTimeline, &TimelineBuildingLevelView::OnTimelineBuildingDone));
}

void TimelineBuildingLevelView::PlayHideTimeline(Delegate<void()> onHidingDone) {
    _onTimelineHidingDone = std::move(onHidingDone);
    Tasks().Run(Play(_hideTimeline, &TimelineBuildingLevelView::OnTimelineHidingDone));
}

Task<> TimelineBuildingLevelView::Play(std::shared_ptr<const Clip> timeline,
                                       void (TimelineBuildingLevelView::*lastSignal)()) {
    // Held by a handle, as the player can vanish with its stage during the wait; the last signal
    // is then not sent.
    const Handle<ClipPlayer> player = &Object().Add<ClipPlayer>();
    if (timeline) player->Play(std::move(timeline));
    while (player && player->IsPlaying()) co_await NextFrame();
    // If the clip has sent this signal itself, the callback was already exchanged for an empty
    // one, so it isn't called twice. Without a clip, this call is what brings the callback.
    if (player) (this->*lastSignal)();
}

BaseBuildingLevelView& BuildingLevelViewFactory::Build(BuildingType type, int level) {
    // A Well at level 3 comes from "Map/Buildings/Well/Levels/Level_3".
    return EngineExtensions::InstantiateSavePosition<BaseBuildingLevelView>(
        &Roots->GetRoot(type), Format("Map/Buildings/{0}/Levels/Level_{1}", EnumName(type), level));
}

} // namespace Tallow
