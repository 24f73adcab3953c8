/*
 * Loads or makes the authored assets kind by kind, and fails for each one that throws or logs a
 * warning or an error. AssetsIn gathers the paths, TryAll hands them one by one to the reader a
 * test supplies and then looks through the log. Failures are added without stopping, so the walk
 * goes on to the next asset.
 */
#include "data/config/LocalizationsLoader.h"
#include "platform/core/Clock.h"
#include "platform/core/FromAsset.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Sprite.h"
#include "platform/motion/Animator.h"
#include "platform/motion/ClipPlayer.h"
#include "platform/motion/Rig.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "tests/framework/LogLines.h"

#include <gtest/gtest.h>

#include <set>

namespace Tallow {
namespace {

/// The paths of all assets in a folder, without their ending.
std::set<std::string> AssetsIn(const std::string& kind) {
    // A path that stands in several asset folders is kept once. For the kind "templates", the file
    // templates/town/well.json is listed as town/well.
    std::set<std::string> paths;
    for (const auto& assets : Files::AssetFolders()) {
        auto folder = assets / kind;
        // An asset folder need not have every kind, and the iterator would throw on a folder that
        // doesn't exist.
        if (!std::filesystem::exists(folder)) continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.path().extension() == ".json")
                paths.insert(entry.path().lexically_relative(folder).replace_extension().string());
    }
    return paths;
}

/// Makes everything that is authored and lists all that is wrong with it, in one run.
class AssetsTest : public testing::Test {
protected:
    // The scenes are cleared here and again at the end, so that nothing made by one test is still
    // there in the next.
    AssetsTest() {
        Clock::UseSteps();
        Scenes::Clear();
        LocalizationsLoader tables;
        LocalizationContainer::Init(tables, LocalizationLanguage::EN);
    }
    ~AssetsTest() { Scenes::Clear(); }

    /// Calls for every asset in a folder; whatever it throws or warns of is noted.
    static void TryAll(const std::string& kind, const std::function<void(const std::string&)>& read) {
        for (const std::string& path : AssetsIn(kind)) {
            // Drops what was logged before, or it would be blamed on this asset.
            LogLines::Take();
            try {
                read(path);
            } catch (const Exception& error) {
                // Other types of exception aren't caught here and would end the walk.
                ADD_FAILURE() << error.Message();
            }
            for (const std::string& line : LogLines::Take())
                if (line.starts_with("WARN") || line.starts_with("ERROR"))
                    ADD_FAILURE() << kind << "/" << path << ": " << line;
        }
    }

    /// Clips name what they change; whatever isn't there gets a warning.
    static void TryClips(SceneObject& copy) {
        // Each run is made and dropped at once. Nothing is played: the warnings it logs while
        // being made are all that is wanted, and TryAll finds them.
        for (Animator* animator : copy.GetAllInChildren<Animator>())
            if (animator->Controller())
                for (const auto& state : animator->Controller()->States)
                    ClipRun(animator->Object(), state.Clip);
        for (ClipPlayer* player : copy.GetAllInChildren<ClipPlayer>())
            if (player->GetClip()) ClipRun(player->Object(), player->GetClip());
    }
};

TEST_F(AssetsTest, EveryTextCanBeRead) {
    // The empty kind stands for the asset folders themselves, so this reads every JSON file below
    // them. The listed paths have lost their ending, which is put back here.
    TryAll("", [](const std::string& path) { FromAsset<JsonValue>(path + ".json"); });
}

TEST_F(AssetsTest, EveryTemplateCanBeMade) {
    // Under an inactive parent nothing starts to live: only the texts are tried.
    SceneObject& shelf = SceneObject::Create("shelf");
    shelf.SetActive(false);
    TryAll("templates", [&](const std::string& path) {
        SceneObject& copy = Instantiate(path, &shelf);
        if (!Template::Load(path).IsAbstract()) TryClips(copy);
        copy.DestroyNow();
    });
}

TEST_F(AssetsTest, EverySceneCanBeMade) {
    TryAll("scenes", [](const std::string& name) { Scenes::Check(name); });
}

TEST_F(AssetsTest, EveryMaterialCanBeRead) {
    TryAll("materials", [](const std::string& name) { Material::Load(name); });
}

TEST_F(AssetsTest, EveryAnimationCanBeRead) {
    TryAll("clips", [](const std::string& path) { Clip::Load(path); });
    TryAll("animators", [](const std::string& path) { AnimatorController::Load(path); });
    TryAll("rigs", [](const std::string& path) {
        // The initialiser keeps the rig alive for the whole loop; its skins are held by reference
        // while they are walked.
        for (auto rig = Rig::Load(path); const std::string& skin : rig->Skins())
            for (size_t picture = 0; picture < rig->Pictures().size(); ++picture) {
                // A skin may leave a picture without a sprite, so an empty name passes. With 2
                // skins and 5 pictures, ten names are looked at.
                const std::string& sprite = rig->Dressed(int(picture), skin);
                EXPECT_TRUE(sprite.empty() || FindSprite(sprite))
                    << path << ", skin " << skin << ": " << sprite;
            }
    });
}

} // namespace
} // namespace Tallow
