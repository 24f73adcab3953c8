#pragma once
#include "data/config/settings/CameraMoveSettings.h"
#include "data/state/UserDataContainer.h"
#include "data/town/BuildingsContainer.h"
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "town/map/camera/CameraMovementController.h"
#include "town/map/decorations/DecorationViews.h"
#include "town/map/decorations/IChooseDecorPanel.h"

namespace Tallow {

class IPlayCharacterAnimationCommand;
class MapCharactersContainer;

/// Knows the town's decorations, which of them are available, and does all that shows one. A plain decoration
/// is part of its building's stages and only switched on; one with skins is made from the template of its
/// skin. Asking for a decoration that has no view is an error.
class DecorationController : public IDependent, public Trackable {
public:
    DecorationController();

    Event<const DecorationData&> OnDecorationBecameAvailable, OnShowDecoration;

    void Init();
    /// A view that wakes takes the place of the one before, and is shown only if it is available.
    void RegisterView(BaseDecorationView& view);
    BaseDecorationView& GetView(const DecorationData& data) const;
    bool IsAvailable(const DecorationData& data) const { return _available.contains(data.GetKey()); }
    bool HasSkins(const DecorationData& data) const;
    /// Whether any that is available has skins.
    bool HasSomethingToDress() const;

    // Without a show
    void OnDecorationAvailable(const DecorationData& data);
    void InvokeDecorationAvailable(const DecorationData& data) { OnDecorationBecameAvailable.Raise(data); }
    /// Puts a decoration into a stage, in the skin that the player has chosen.
    void InstantiateSavedSkin(const DecorationData& data, BaseBuildingLevelView& stage);
    /// The same for all of a building's that are available.
    void PrepareDecorationsForBuildingUpdate(BuildingType type, BaseBuildingLevelView& stage);
    /// Makes a new view a part of its stage, by default the one that is shown, and lets its bubble answer.
    void OnDecorInstantiated(const DecorationData& data, BaseBuildingLevelView* stage = nullptr);

    // With a show
    /// The story's: one with skins lets the player choose first. It leaves dragging off.
    Task<> ShowDecorationAsync(DecorationData data);
    Task<> ShowDecorationAwaitable(DecorationData data);
    /// An achievement's award.
    Task<> ShowHomeDecorationAwaitable(DecorationData data);

    // The camera
    /// Only when it is too far away, or too high up; with `threshold` false never.
    Task<> TryMoveCameraToDecoration(DecorationData data, bool threshold = true);
    /// At the start of a visit: whether it has brought the camera to the decoration that this level shows.
    Task<bool> CheckCameraReset();

    // Skins
    void ChangeSkinImmediate(const DecorationData& data, int skinIndex, bool needsFlash, bool animatesOnShow);
    void ShowDecorPanel(DecorationData data, bool hidesHud, DecorPanelSource source);
    Task<> ShowDecorPanelAndWaitClosed(DecorationData data);
    /// The panel or the bubbles: the town's objects take no touch then.
    bool IsDecorPanelShowing() const;
    bool IsDecorPanelAvailable() const;
    void ShowDecorationTooltips(bool hidesHud);
    void HideDecorationTooltips(bool showsHud);
    /// The arrow stays for as long as the result is held.
    [[nodiscard]] Subscription ShowLoadingArrow(glm::vec2 position);
    void StartDecorFlash(const DecorationData& data) { GetView(data).StartFlash(); }
    void StopFlash(const DecorationData& data) { GetView(data).StopFlash(); }

private:
    static IChooseDecorPanel* Panel();
    BaseBuildingLevelView& StageOf(const DecorationData& data) const;
    void InstantiateSkin(const DecorationData& data, int skinIndex, BaseBuildingLevelView& stage);
    Task<> Appear(DecorationData data, bool isChosen);
    Task<> OpenPanel(DecorationData data, bool hidesHud, DecorPanelSource source);
    Task<> MoveCamera(glm::vec2 target, CameraZoom zoom, float zoomTime);

    Dependency<MapCharactersContainer> Characters;
    Dependency<IPlayCharacterAnimationCommand> Animations;
    Dependency<BuildingsContainer> Buildings{this};
    Dependency<CameraMovementController> Camera{this};
    Dependency<ICamerasContainer> Cameras{this};
    Dependency<Tallow::InputSystem> InputSystem{this};
    Dependency<IAudioCommandsExecuter> Audio{this};
    Dependency<UserDataContainer> UserData{this};

    OrderedMap<std::string, Handle<BaseDecorationView>> _views; // by key
    OrderedMap<std::string, DecorationData> _available;
    CameraMoveSettings _cameraMoveSettings;
    std::optional<DecorationData> _lastInstantiatedDecor;
    bool _isTooltipsShowing = false;
    Subscription _panelShown;
    TaskScope _tasks;
};

} // namespace Tallow
