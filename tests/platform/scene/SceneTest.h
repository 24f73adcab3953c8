#pragma once
#include "platform/core/Clock.h"
#include "platform/core/Files.h"
#include "platform/core/FrameLoop.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Tallow {

/// Begins with an empty stage and the assets beside the tests. An error that a test doesn't take from
/// `Errors` fails it.
class SceneTest : public testing::Test {
protected:
    explicit SceneTest(const char* assets = "tests/platform/scene/assets") {
        Clock::UseSteps();
        Scenes::Clear();
        _folders = Files::AssetFolders();
        Files::SetAssetFolders({_folders.back().parent_path() / assets});
        _sink = SetErrorSink([this](const std::exception_ptr& error, std::string_view where) {
            Errors.push_back(std::string(where) + ": " + ErrorInfo(error).Message);
        });
    }
    ~SceneTest() {
        Scenes::Clear();
        SetErrorSink(std::move(_sink));
        Files::SetAssetFolders(std::move(_folders));
        EXPECT_THAT(Errors, testing::IsEmpty());
    }
    static void Step(int frames = 1) {
        while (frames-- > 0) FrameLoop::Step(1 / 60.0);
    }
    std::vector<std::string> TakeErrors() { return std::exchange(Errors, {}); }

    std::vector<std::string> Errors;
    std::vector<std::filesystem::path> _folders; // the game's own assets

private:
    ErrorSink _sink;
};

/// Writes down what happens to it, as "name event".
class Witness : public Component {
public:
    static inline std::vector<std::string> Log;
    static std::vector<std::string> TakeLog() { return std::exchange(Log, {}); }

    Field<bool> IsShy{this, "IsShy"}; // switches its object off when created
    Field<bool> IsBroken{this, "IsBroken"};

    void OnCreated() override {
        Note("created");
        if (IsShy) Object().SetActive(false);
        if (IsBroken) throw Exception("Broken");
    }
    void OnEnabled() override { Note("enabled"); }
    void OnStarted() override { Note("started"); }
    void OnUpdate() override { Note("update"); }
    void OnLateUpdate() override { Note("late update"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }
    void OnFocus(bool hasFocus) override { Note(hasFocus ? "focused" : "left"); }

private:
    void Note(const char* event) { Log.push_back(Object().Name() + " " + event); }
};

} // namespace Tallow
