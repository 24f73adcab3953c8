#pragma once
#include "platform/graphics/Window.h"
#include "tests/platform/scene/SceneTest.h"

namespace Tallow {

inline void PrintTo(const Color32& color, std::ostream* out) { *out << Color(color).ToString(); }

/// A scene test that draws, into a window that nobody sees, with the game's own assets beside the tests'.
class GraphicsTest : public SceneTest {
protected:
    GraphicsTest() {
        std::vector<std::filesystem::path> folders = _folders;
        folders.insert(folders.begin(), folders.back().parent_path() / "tests/platform/graphics/assets");
        Files::SetAssetFolders(folders);
        Window::Open({.size = {1920, 1080}});
    }
    ~GraphicsTest() { Window::Close(); }

    /// Beside the built program, to be looked at.
    void Save(const Picture& picture, const char* name) const {
        picture.Save(_folders.front().parent_path() / (std::string(name) + ".png"));
    }
};

} // namespace Tallow
