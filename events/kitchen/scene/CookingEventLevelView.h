#pragma once
#include "data/config/packs/StartLevelPackagesData.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/interface/PointerEvents.h"
#include "platform/interface/Text.h"
#include "platform/motion/Skeleton.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// The teapot has filled the cup of the step that was just won.
struct CupFilledEvent {};

enum class LevelViewState { Finished, JustFinished, Active, Blocked };

struct CookingEventLevelData {
    int level = 0;
    std::vector<StartLevelPackageData> startLevelPackageDatas;
    IOpenWindowCommand* openWindowCommand = nullptr;
    std::string title;
    /// The step, from 1.
    int levelNum = 0;
    LevelViewState state = LevelViewState::Blocked;
    LevelInfoData levelInfoData;
    std::shared_ptr<const Sprite> sprite;
    std::shared_ptr<Material> material;
};

/// A cup in the kitchen: one step of the event. A tap on the one that is next opens its start window; the one
/// that was just won locks the kitchen while the teapot fills it.
class CookingEventLevelView : public Component, public IClickHandler {
public:
    void Load(CookingEventLevelData data);
    LevelViewState State() const { return _levelData.state; }
    void LockClick() { _isLocked = true; }
    void UnlockClick() { _isLocked = false; }

    void OnPointerClick(const PointerEvent&) override;

private:
    void SetView();
    void SetFinished(bool isAnimated);
    void OpenWindow();
    void OnSceneLoaded();
    Task<> Fill();
    Task<> Pour();
    Task<> FadeOut(float from, float to, float seconds);

    Field<Handle<Text>> levelNum{this, "Number"};
    Field<Handle<SpriteRenderer>> cupSpriteRenderer{this, "Cup"};
    Field<Handle<SceneObject>> borderObj{this, "Border"}, checkmarkObj{this, "Checkmark"},
        teaObj{this, "Tea"};
    // Each begins with the clip that it plays.
    Field<Handle<Skeleton>> cupSkeletonAnimation{this, "Steam"}, teapotSkeletonAnimation{this, "Teapot"};
    CookingEventLevelData _levelData;
    bool _isLocked = false;
    Subscription _sceneLoads;
};

} // namespace Tallow
