/*
 * Enters the levels in turn from 1 and takes a picture of each board, in one run of the game. It
 * stops at the first level number that has no goals.
 */
#include "data/progress/LevelProvider.h"
#include "data/state/sections/BonusData.h"
#include "engine/level/LevelProvider.h"
#include "tests/driver/LevelDeeds.h"
#include "tests/gallery/Gallery.h"

using namespace Tallow;

/// Each in the colours of the building whose bonus it offers.
GALLERY_PAGE(All) {
    Start(1);
    for (int level = 1; The<ILevelProvider>().GoalsData.contains(ILevelProvider::KeyOf(level)); ++level) {
        const auto board = QuillEngine::GetLevelMetadata(The<ILevelProvider>().GetLevelData({level}), {});
        const auto building =
            BonusDataHelper::ConvertBonusTypeToBuildingType(QuillEngine::BonusType(board.BuildingType));
        LevelDeeds::Enter(*this, {.Level = level, .Building = building.value()});
        AwaitBoard();
        PlayFor(0.5);
        // Three digits keep the names in level order: 7 becomes "007".
        Shoot(Format("{0:000}", level));
    }
}
