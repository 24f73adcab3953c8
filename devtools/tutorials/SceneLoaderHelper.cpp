/*
 * Moves the game between scenes for test scripts by starting a load or pressing a button, then
 * waiting for a scene event or a fixed span before handing back control.
 */
#include "devtools/tutorials/SceneLoaderHelper.h"

#include "match3/session/Match3Initer.h"
#include "platform/core/GameRun.h"
#include "platform/core/Waits.h"
#include "platform/scene/Scenes.h"
#include "toolkit/controls/CustomButton.h"

namespace Tallow {

static constexpr double SceneSeconds = 10, LevelSeconds = 5;

// The flag is cleared once the loader exists, so only a scene load reported after that moment ends
// the second wait; the welcome scene's own earlier report doesn't count.
static Task<> LoadWelcomeScene() {
    bool isLoaded = false;
    const Subscription loaded = Scenes::Loaded.Subscribe([&](Scene&, LoadMode) { isLoaded = true; });
    Scenes::Load(EnumName(SceneType::Welcome));
    co_await Until([] { return SceneLoader::Exists(); });
    isLoaded = false;
    co_await Until([&] { return isLoaded; });
}

static void PressPlay() {
    SceneObject* menu = Scenes::FindNamed("WelcomeMenu");
    if (SceneObject* play = menu ? menu->Find("Buttons/Play") : nullptr)
        play->Get<CustomButton>()->Clicked().Raise();
}

Task<> SceneLoaderHelper::LoadMap() {
    static bool hasRun = false;
    // The flag is set before the first wait, so a second call made while the first still waits
    // returns at once, without waiting for the map.
    if (std::exchange(hasRun, true)) co_return;
    GameRun::AtEnd([] { hasRun = false; });
    if (Scenes::Active().Name() != EnumName(SceneType::Welcome)) co_await LoadWelcomeScene();
    co_await Seconds(SceneSeconds);
    if (SceneLoader::Exists() && SceneLoader::Instance()->CurrentSceneType != SceneType::Map) PressPlay();
    co_await Seconds(SceneSeconds);
}

Task<> SceneLoaderHelper::LoadScene(DiContainer& diContainer, int level, int scope) {
    if (scope != AnyScope) diContainer.Match3Progression->SetScope(GameScope(scope));
    diContainer.UserDataContainer->ClearData(false);
    diContainer.LoadSceneCommandsContainer->Get<LoadMatch3SceneWithBannerCommand, BuildingType>()
        ->ExecuteAsyncWithData(
            BuildingType::Gardenbed,
            std::make_shared<Match3Initer>(LevelStart{.Level = level, .Building = BuildingType::Gardenbed}));
    // The command's own result isn't awaited; the level simply gets these five seconds to come up.
    co_await Seconds(LevelSeconds);
}

} // namespace Tallow
