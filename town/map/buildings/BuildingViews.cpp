/*
 * Keeps one lasting view per building while the stages below it are swapped by SetLevel, and
 * answers questions about places from the current stage. Init must come first: SetLevel passes the
 * building type on to the stage, and OnClick needs the injected selecter. A tap goes from the
 * stage to this view and on to the selecter.
 */
#include "town/map/buildings/BuildingViews.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "town/map/buildings/BuildingLevelViews.h"
#include "town/map/buildings/BuildingSelecter.h"

namespace Tallow {

REGISTER_COMPONENT(BaseBuildingView);
REGISTER_COMPONENT(HomeBuilding);
REGISTER_COMPONENT(SupportBuilding);

BaseBuildingView::BaseBuildingView() : Selecter(this) {}

void BaseBuildingView::Init(BuildingType type) {
    DIContainerShell::BuildUp(*this);
    _buildingType = type;
}

glm::vec3 BaseBuildingView::CameraPosition() const {
    // Before the first stage is set, the view's own camera root stands in; the character positions
    // below fall back to the object's own position.
    return _levelView ? _levelView->CameraPosition() : _cameraRoot->Position();
}

FlippablePosition BaseBuildingView::WorkingPosition() const {
    return _levelView ? _levelView->CharacterWorkingPosition() : FlippablePosition{Object().Position()};
}

FlippablePosition BaseBuildingView::NewStagePosition() const {
    return _levelView ? _levelView->NewStagePosition() : FlippablePosition{Object().Position()};
}

FlippablePosition BaseBuildingView::AmuletDialoguePosition() const {
    return _levelView ? _levelView->AmuletDialoguePosition() : FlippablePosition{Object().Position()};
}

SceneObject* BaseBuildingView::SalutePosition() const {
    // Null as long as there is no stage, so callers have to check.
    return _levelView ? &_levelView->SalutePosition() : nullptr;
}

// Unlike the positions, this has no fallback and throws through GetLevel when there is no stage.
SceneObject& BaseBuildingView::WorkerRoot() const { return GetLevel().WorkerRoot(); }

BaseBuildingLevelView& BaseBuildingView::GetLevel() const {
    if (!_levelView) throw InvalidOperationError(EnumName(_buildingType) + " shows no stage");
    return *_levelView;
}

void BaseBuildingView::SetLevel(BaseBuildingLevelView& levelView) {
    // The same stage may be passed again; it must not be destroyed just before it is initialised
    // anew.
    if (_levelView && _levelView.Get() != &levelView) _levelView->Dispose();
    _levelView = &levelView;
    levelView.Init(*this, _buildingType);
}

void BaseBuildingView::OnUpdateViewStart() {
    if (_levelView) _levelView->PrepareForUpdate();
}

void BaseBuildingView::OnClick(glm::vec2 mousePosition) {
    Selecter->OnBuildingClicked(_buildingType, mousePosition);
}

SceneObject& SupportBuilding::TimerRoot() const {
    return _levelView ? _levelView->TimerRoot() : **_timerRoot;
}

IBuildingView& BuildingViewsFactory::Build(BuildingType type, SceneObject* root) {
    // The type's name serves as both folder and template: Mill gives "Map/Buildings/Mill/Mill".
    auto& view = EngineExtensions::InstantiateFromResources<BaseBuildingView>(
        root, Format("Map/Buildings/{0}/{0}", EnumName(type)));
    // The view is returned with its type and dependencies, but still without a stage.
    view.Init(type);
    return view;
}

} // namespace Tallow
