/*
 * Keeps the town's decorations by key, both their views and the data of those that are available,
 * and swaps a view when its skin changes. Showing a decoration makes it available, may move the
 * camera and open the panel for choosing a skin, then lets it appear while the girl rejoices.
 * Tooltips are the other way to the panel. Init comes first, as it empties both maps and loads the
 * camera settings. Methods that wait look up the panel and the views anew, because these may
 * change meanwhile.
 */
#include "town/map/decorations/DecorationController.h"

#include "data/resources/DecorSkinsContainer.h"
#include "data/story/LevelEventsGetter.h"
#include "data/story/ParserManager.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/CommonExtensions.h"
#include "platform/scene/Template.h"
#include "town/map/InputPause.h"
#include "town/map/buildings/BuildingLevelViews.h"
#include "town/map/characters/PlayCharacterAnimationCommand.h"
#include "town/map/decorations/LoadingArrow.h"
#include "ui/hud/HudEvents.h"

namespace Tallow {

static constexpr int SkinsTutorial = 1;

DecorationController::DecorationController() : Characters(this), Animations(this) {}

void DecorationController::Init() {
    _views.clear();
    _available.clear();
    _cameraMoveSettings = FromAsset<CameraMoveSettings>("Map/CameraMoveSettings.json");
    // The condition may be asked after this controller has gone; the handle then makes it false.
    InputSystem->CloseObjectsWhile([self = Handle(this)] { return self && self->IsDecorPanelShowing(); });
}

void DecorationController::RegisterView(BaseDecorationView& view) {
    // A new skin has the same key, so its view takes the place of the old one, and GetView gives
    // the new from then on.
    _views[view.Data().GetKey()] = &view;
    view.SetActive(IsAvailable(view.Data()));
}

BaseDecorationView& DecorationController::GetView(const DecorationData& data) const {
    if (auto view = _views.ValueOr(data.GetKey(), nullptr)) return *view;
    throw NotFoundError("There is no decoration on the map to show it! (" + data.GetKey() + ")");
}

bool DecorationController::HasSkins(const DecorationData& data) const {
    return DecorSkinsContainer::Instance()->GetDecorSkinsByKey(data.GetKey()) != nullptr;
}

bool DecorationController::HasSomethingToDress() const {
    return std::ranges::any_of(_available, [this](const auto& entry) { return HasSkins(entry.second); });
}

BaseBuildingLevelView& DecorationController::StageOf(const DecorationData& data) const {
    return Buildings->GetBuilding(data.BuildingType).GetLevel();
}

void DecorationController::OnDecorationAvailable(const DecorationData& data) {
    _available[data.GetKey()] = data;
    GetView(data).SetActive(true);
    GetView(data).UpdateData(data);
    InvokeDecorationAvailable(data);
}

// Skin 0 is the template with the plain key, skin 2 the one with "_2" after it. The new view must
// be registered by the time Instantiate returns, because OnDecorInstantiated looks it up.
void DecorationController::InstantiateSkin(const DecorationData& data, int skinIndex,
                                           BaseBuildingLevelView& stage) {
    const std::string key = skinIndex == 0 ? data.GetKey() : Format("{0}_{1}", data.GetKey(), skinIndex);
    Instantiate("Map/Decorations/" + key, &stage.GetDecorationViewRootByIndex(data.Index));
    OnDecorInstantiated(data, &stage);
}

// Call it only for data with skins, since the list is used without a check. A saved skin that
// isn't in the list gives way to skin 0.
void DecorationController::InstantiateSavedSkin(const DecorationData& data, BaseBuildingLevelView& stage) {
    const int skin = UserData->decorationSkinsData.GetSkin(data.GetKey());
    const bool isKnown = DecorSkinsContainer::Instance()->GetDecorSkinsByKey(data.GetKey())->contains(skin);
    InstantiateSkin(data, isKnown ? skin : 0, stage);
}

void DecorationController::PrepareDecorationsForBuildingUpdate(BuildingType type,
                                                               BaseBuildingLevelView& stage) {
    for (const auto& [key, data] : _available)
        if (data.BuildingType == type && HasSkins(data)) InstantiateSavedSkin(data, stage);
}

void DecorationController::OnDecorInstantiated(const DecorationData& data, BaseBuildingLevelView* stage) {
    _lastInstantiatedDecor = data;
    BaseDecorationView& view = GetView(data);
    (stage ? *stage : StageOf(data)).UpdateShaderLevelUpObjects(data.GetKey(), view.LevelObjects());
    // The callback takes the data by copy, because it outlives this call. A tap hides the tooltips
    // without bringing back the HUD, as the panel is about to come.
    if (auto* tooltip = view.DecorItemTooltip())
        tooltip->Init(data.Index, Cameras->WorldCamera(), [this, data] {
            Audio->Execute<PlayEffectCommand>("purchase");
            ShowDecorPanel(data, false, DecorPanelSource::Tooltip);
            HideDecorationTooltips(false);
        });
}

void DecorationController::ChangeSkinImmediate(const DecorationData& data, int skinIndex, bool needsFlash,
                                               bool animatesOnShow) {
    // Taken before the new skin is made; afterwards GetView would give the new view, and that
    // would be destroyed instead.
    SceneObject& old = GetView(data).Object();
    InstantiateSkin(data, skinIndex, StageOf(data));
    old.Destroy();
    GetView(data).SetActive(true);
    if (needsFlash) StartDecorFlash(data);
    if (animatesOnShow) GetView(data).AnimateOnShow();
}

Task<> DecorationController::ShowDecorationAsync(DecorationData data) {
    // This isn't a coroutine itself, so listeners hear of the decoration before the task is made.
    OnShowDecoration.Raise(data);
    return ShowDecorationAwaitable(data);
}

Task<> DecorationController::ShowDecorationAwaitable(DecorationData data) {
    _available[data.GetKey()] = data;
    // Puts the default skin in place first, so that the view exists for the camera, the flash and
    // the panel.
    if (HasSkins(data)) InstantiateSkin(data, 0, StageOf(data));
    InputSystem->SetMovementActive(false);
    try {
        if (UserData->decorationSkinsData.IsTutorialDone(SkinsTutorial))
            co_await TryMoveCameraToDecoration(data);
        co_await Appear(data, HasSkins(data));
    } catch (...) {
        // Movement is given back here only when something throws; a normal end doesn't do it. The
        // input system may have gone during the waits.
        if (InputSystem) InputSystem->SetMovementActive(true);
        throw;
    }
}

Task<> DecorationController::ShowHomeDecorationAwaitable(DecorationData data) {
    const Subscription pause = PauseInput(*InputSystem);
    _available[data.GetKey()] = data;
    const glm::vec2 girl = Characters->Get(CharacterType::Girl).CameraPosition();
    // Midway between the decoration and the girl, then 100 to the right: from (300, 100) and (100,
    // 50) it makes (300, 75).
    const glm::vec2 target = (glm::vec2(GetView(data).Object().Position()) + girl) / 2.f + glm::vec2(100, 0);
    const UpgradeSettings settings = data.UpgradeSettings.value_or(UpgradeSettings{"Middle"});
    co_await MoveCamera(target, CommonExtensions::ToEnum<CameraZoom>(settings.zoomMagnitude),
                        settings.zoomTime);
    co_await Appear(data, false);
}

Task<> DecorationController::Appear(DecorationData data, bool isChosen) {
    co_await RealMilliseconds(280);
    if (isChosen) {
        Animations->ExecuteAsync<SkeletonClipPlayer>(CharacterType::Girl,
                                                     MapCharacterAnimationType::ChooseDecor);
        co_await ShowDecorPanelAndWaitClosed(data);
    }
    // Looked up after the panel has closed, since another skin chosen there would have replaced
    // the view. The effect isn't awaited; the task ends with the girl's clip.
    GetView(data).AppearWithEffectAsync();
    Audio->Execute<PlayEffectCommand>("decoration_appear");
    co_await Animations->ExecuteAwaitable<SingleTimeSkeletonClipPlayer>(CharacterType::Girl,
                                                                        MapCharacterAnimationType::Happy);
}

Task<> DecorationController::TryMoveCameraToDecoration(DecorationData data, bool threshold) {
    if (!threshold) co_return;
    glm::vec2 target = data.CameraPosition.ToVector2();
    // A zero position counts as not set, and the view's own place is taken.
    if (target == glm::vec2(0)) target = GetView(data).Object().Position();
    const glm::vec2 way = target - glm::vec2(Camera->Position());
    const float near = _cameraMoveSettings.Threshold;
    // Near enough, the camera stays. The vertical limit is narrower by the aspect: with a
    // threshold of 160 and an aspect of 1.6 it is 100, so a way of (0, 120) still moves the
    // camera.
    if (glm::length(way) <= near && std::abs(way.y) <= near / Cameras->WorldCamera().Aspect() &&
        Camera->Zoom() - float(CameraZoom::Middle) <= _cameraMoveSettings.CameraZoomThreshold)
        co_return;
    // Begins after the checks, so that input isn't interrupted where there is no move. It is held
    // until the camera has arrived.
    const Subscription pause = PauseInput(*InputSystem);
    co_await MoveCamera(target, CameraZoom::Middle, 0);
}

// Gives true if it has moved the camera to this level's decoration event; false before the
// tutorial is done or without such an event.
Task<bool> DecorationController::CheckCameraReset() {
    if (!UserData->decorationSkinsData.IsTutorialDone(SkinsTutorial)) co_return false;
    const auto events = DIContainerShell::Container().Resolve<LevelEventsGetter>();
    const auto data = events->HasEventOnThisLevel(LevelEventType::Decoration);
    if (!data) co_return false;

    const auto parsed = ParserManager::DeserializeData(*data, LevelEventType::Decoration);
    const auto& decoration = dynamic_cast<const DecorationLevelEventData&>(*parsed);
    glm::vec2 target = decoration.CameraDecorPosition.ToVector2();
    // StageOf reads nothing but the building type, so data with that alone will do.
    if (target == glm::vec2(0))
        target = StageOf({decoration.BuildingType}).GetDecorationViewRootByIndex(decoration.Index).Position();
    co_await MoveCamera(target, CameraZoom::Middle, 0.01f);
    co_return true;
}

Task<> DecorationController::MoveCamera(glm::vec2 target, CameraZoom zoom, float zoomTime) {
    co_await Camera->MoveToAwaitable(target, zoom, CameraSpeed::Medium, false, zoomTime);
}

// Asked for at each use instead of being kept, since the panel goes with the town; callers must
// expect null.
IChooseDecorPanel* DecorationController::Panel() {
    return DIContainerShell::Container().TryResolve<IChooseDecorPanel>().value_or(nullptr).Get();
}

bool DecorationController::IsDecorPanelShowing() const {
    // Tooltips count as well, so the condition given in Init holds from their appearance on,
    // before there is a panel.
    return _isTooltipsShowing || (Panel() && Panel()->IsShowing());
}

bool DecorationController::IsDecorPanelAvailable() const { return Panel() && Panel()->IsAvailable(); }

void DecorationController::ShowDecorPanel(DecorationData data, bool hidesHud, DecorPanelSource source) {
    // Clears the configured position in this copy, so the camera goes to where the view stands.
    data.CameraPosition = {};
    if (Panel()) _tasks.Run(OpenPanel(data, hidesHud, source));
}

Task<> DecorationController::OpenPanel(DecorationData data, bool hidesHud, DecorPanelSource source) {
    co_await TryMoveCameraToDecoration(data);
    if (!Panel()) co_return; // the town was left
    if (hidesHud)
        EventsBus::Publish(ShowHudEvent{.Value = false, .NeedWallet = true});
    else
        EventsBus::Publish(ShowWalletEvent{.Visible = true});
    StartDecorFlash(data);
    // The flash begun above lasts until the panel calls back on hiding.
    Panel()->Show(data, false, source, Bind(this, &DecorationController::StopFlash));
}

Task<> DecorationController::ShowDecorPanelAndWaitClosed(DecorationData data) {
    if (!Panel()) co_return; // the town was left
    StartDecorFlash(data);
    const IChooseDecorPanel::HideCallback onHide = Bind(this, &DecorationController::StopFlash);
    co_await Panel()->ShowAndWaitClosed(data, onHide);
}

void DecorationController::ShowDecorationTooltips(bool hidesHud) {
    EventsBus::Publish(ShowDecorationTooltipsEvent{false, !hidesHud});
    // The flag outlives the tooltips when one of them is tapped, and falls when the panel
    // announces itself.
    _panelShown = EventsBus::Listen<ShowChooseDecorPanelEvent>([this] { _isTooltipsShowing = false; });
    if (hidesHud) EventsBus::Publish(ShowHudEvent{.Value = false});
    _isTooltipsShowing = true;
    int inView = 0;
    for (const auto& [key, view] : _views)
        if (auto* tooltip = view ? view->DecorItemTooltip() : nullptr) {
            tooltip->Show();
            inView += tooltip->IsVisible();
        }
    // With two or more in view there is a choice already. Otherwise the camera goes to the
    // decoration that was instantiated last, if there is one.
    if (inView > 1 || !_lastInstantiatedDecor) return;
    _lastInstantiatedDecor->CameraPosition = {};
    _tasks.Run(TryMoveCameraToDecoration(*_lastInstantiatedDecor));
}

void DecorationController::HideDecorationTooltips(bool showsHud) {
    EventsBus::Publish(ShowDecorationTooltipsEvent{true, !showsHud});
    // On the way to the panel the town stays closed to taps until that has slid in.
    if (showsHud) {
        _panelShown.End();
        _isTooltipsShowing = false;
        EventsBus::Publish(ShowHudEvent{.Value = true});
    }
    for (const auto& [key, view] : _views)
        if (auto* tooltip = view ? view->DecorItemTooltip() : nullptr) tooltip->Hide();
}

// The arrow stays until the returned Subscription ends, so the caller has to keep that. By then
// the arrow may have gone, hence the check.
Subscription DecorationController::ShowLoadingArrow(glm::vec2 position) {
    Audio->Execute<PlayEffectCommand>("loading_arrow");
    const Handle<LoadingArrow> arrow = DIContainerShell::Container().Resolve<LoadingArrow>().Get();
    arrow->Show(Cameras->WorldCamera().WorldToViewport({position, 0}));
    return Subscription([arrow] {
        if (arrow) arrow->Hide();
    });
}

} // namespace Tallow
