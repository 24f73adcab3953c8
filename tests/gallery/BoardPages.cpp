/*
 * Photographs the levels one after another, from 1 up, and films one move that the automatic
 * player picks on level 3. The game is started once; after that the Levels page enters each board
 * through LevelDeeds, waits for it and takes its picture.
 */
#include "data/progress/LevelProvider.h"
#include "data/state/UserDataContainer.h"
#include "data/state/sections/BonusData.h"
#include "engine/level/LevelProvider.h"
#include "engine/rules/AutoPlayer.h"
#include "tests/driver/LevelDeeds.h"
#include "tests/gallery/Gallery.h"

namespace Tallow {

/// Each level in the colours of the building whose bonus it offers.
GALLERY_PAGE(Levels) {
    Start(1);
    // The first number without goals ends the walk, so levels behind a gap would get no picture.
    for (int level = 1; The<ILevelProvider>().GoalsData.contains(ILevelProvider::KeyOf(level)); ++level) {
        const auto board = QuillEngine::GetLevelMetadata(The<ILevelProvider>().GetLevelData({level}), {});
        const auto building =
            BonusDataHelper::ConvertBonusTypeToBuildingType(QuillEngine::BonusType(board.BuildingType));
        Player().playerData.SetProperty(GamePropertyNames::Level, level); // the board shows it
        LevelDeeds::Enter(*this, {.Level = level, .Building = building.value()});
        AwaitBoard();
        PlayFor(0.5);
        Shoot(Format("{0:000}", level));
    }
}

GALLERY_PAGE(Move) {
    Start(3);
    PlayFor(2);
    Play(QuillEngine::AutoPlayer(Board()).Choose().value());
    Film("", 1.5);
}

} // namespace Tallow
