/*
 * Checks the game's real wiring of services against small scenes made for the test. The fixture
 * adds the folder of those scenes and sets the builders before a scene is loaded. One test opens
 * the scope of each main scene and looks for faults in the container, the other follows a change
 * of language through to a formatted time.
 */
#include "app/dependencies/SceneDependencies.h"
#include "framework/helpers/TimeExtensions.h"
#include "framework/localization/LocalizationService.h"
#include "framework/logging/ReportSources.h"
#include "framework/scenes/SceneLoader.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;

namespace {

struct DependenciesTest : SceneTest {
    DependenciesTest() {
        auto folders = _folders;
        // The folder lies beside the last of the known ones: with "/game/assets" last, it is
        // "/game/tests/app/assets". It goes in front of the others.
        folders.insert(folders.begin(),
                       folders.back().parent_path() / "tests/app/assets"); // small scenes
        Files::SetAssetFolders(folders);
        SetDependenciesBuilders();
    }
    ~DependenciesTest() override {
        Scenes::Clear();
        DIContainerShell::Clear();
    }
};

} // namespace

TEST_F(DependenciesTest, EverythingThatIsRegisteredCanBeHad) {
    Scenes::Load("Welcome");
    Step(3);
    DIContainerShell::Container().Resolve<ILocalizationService>()->Initialize(); // scenes show texts
    for (SceneType scene : {SceneType::Map, SceneType::CookingEvent, SceneType::Match3}) {
        AppScope().Run(SceneLoader::Instance()->LoadSceneAsync(scene, nullptr));
        Step(4);
        auto& container = DIContainerShell::Container();
        ASSERT_TRUE(container.IsScopeOpen(int(scene)));
        EXPECT_THAT(container.FindFaults(), testing::IsEmpty());
        // Each scope is closed before the next scene opens its own.
        container.ClearScope(int(scene));
    }
}

TEST_F(DependenciesTest, TheWiredGameSpeaksThePlayersLanguage) {
    Scenes::Load("Welcome");
    Step(3);
    auto service = DIContainerShell::Container().Resolve<ILocalizationService>();
    service->Initialize();
    service->SetupAfterInitAppData();
    service->UpdateLanguage(LocalizationLanguage::DE);
    // 90000 seconds are one day and one hour, and the German text has "T" for the day.
    EXPECT_EQ(TimeExtensions::ToEventTimerString(90000), "1T 01h");
    EXPECT_EQ(DIContainerShell::Container().Resolve<IReportedState>("dump")->ReportedState().is_object(),
              true);
}
