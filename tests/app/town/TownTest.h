#pragma once
#include "platform/core/FrameLoop.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/WholeTown.h"

namespace Tallow {

/// Plays in the real town.
struct TownTest : PlayTest {
    static constexpr glm::vec2 Middle{640, 360}; // of the screen
    static inline const DecorationData Weathercock{BuildingType::PoultryYard, 1};

    static CameraMovementController& Eye() { return The<CameraMovementController>(); }
    /// The name of its template: "Level_1".
    static std::string StageShown(BuildingType type) { return WholeTown::StageOf(type).Object().Name(); }

    /// What the weathercock wears: "poultryyard_decoration_1_2".
    static std::string SkinShown() {
        return The<DecorationController>().GetView(Weathercock).Object().Name();
    }

    /// Templates are read once for all tests: each takes numbers of its own.
    void UseWellStage(int stage, std::string_view text) {
        UseAsset(Format("templates/Map/Buildings/Well/Levels/Level_{0}.json", stage), text);
    }

    /// A finger that travels so many pixels in each frame, and is lifted in full swing.
    void Fling(glm::vec2 step) {
        Touch::Press(Middle);
        PlayFrame();
        for (float frame = 1; frame <= 4; ++frame) {
            Touch::Move(Middle + step * frame);
            PlayFrame();
        }
        Touch::Release();
    }
};

} // namespace Tallow
