/*
 * Shows four bonuses in use: the broom, the racoon, the bees and the basket. Their coroutines line
 * up clips, pauses and removals, so that cells change at the fitting moment of the show. The broom
 * and the bees also start the commands filed for the cells they reach, while the racoon and the
 * basket remove chips directly.
 */
#include "match3/works/bonuses/HelperWorks.h"

#include "match3/board/FieldSound.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/SkeletonPlayer.h"
#include "match3/board/cells/CellProcessors.h"
#include "match3/board/motion/Flights.h"
#include "match3/board/motion/GameTweenManager.h"

namespace Tallow {

void BroomDestroyWork::Init() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::BroomUsed);
    SceneObject& broom = CreateFigure("Broom", _command->Index);
    Flights::DestroyAfter(broom, broom.GetInChildren<Skeleton>()->ClipDuration("sweep"));
    Run(RemoveAround());
}

Task<> BroomDestroyWork::RemoveAround() {
    co_await Seconds(GameM3Settings::BroomStartRemoveDelay);
    auto [x, y] = _command->Index;
    // From {3, 4} the order is {3, 5}, {4, 4}, {3, 3}, {2, 4}, with a pause after each; the centre
    // cell comes last, in RemovePig.
    for (Index2D neighbour : {Index2D{x, y + 1}, {x + 1, y}, {x, y - 1}, {x - 1, y}}) {
        RemoveInDirection(neighbour);
        co_await Seconds(GameM3Settings::BroomRemoveDelay);
    }
    RemovePig();
}

void BroomDestroyWork::RemoveInDirection(Index2D index) {
    // The two lookups are independent: a neighbour may have layers to lose, a command to start,
    // both or neither.
    if (const int* count = _command->RemovedChildCountByIndex.TryGet(index)) RemoveLayers(index, *count);
    const Waypoints& path = _command->CommandsByPath;
    if (auto waypoint = std::ranges::find(path, index, &QuillEngine::TriggerByIndex::Index);
        waypoint != path.end())
        StartTriggered(*waypoint);
}

void BroomDestroyWork::RemovePig() {
    RemoveLayers(_command->Index, _command->CenterRemovedChildCount);
    UpdateGround(_gameField, CellType::Dirt);
}

Task<> RacoonRemoveWork::Visit() {
    bool isRight = _index.x > GameM3Settings::Width / 2; // he stands on the side that has more room
    SceneObject& racoon = CreateFigure("Racoon", {_index.x + (isRight ? -1 : 1), _index.y}, isRight);
    SkeletonPlayer player(racoon.GetInChildren<Skeleton>());
    PlayFieldSound(AudioClipNames::RaccoonAppear);
    co_await player.Play("02_appear");
    TakeApple();
    co_await player.Play("03_throw");
    // Set before the leaving clip, so that the flag doesn't wait for the racoon to go; the figure
    // is destroyed after that clip.
    _isDone = true;
    co_await player.Play("04_disappear");
    racoon.Destroy();
}

void RacoonRemoveWork::TakeApple() {
    PlayFieldSound(AudioClipNames::RaccoonApple);
    RemoveLayers(_index, _cellsCount);
    // Counted first, because the goal needs the chip's view and DestroySlot takes it off the
    // board.
    if (ISlotView* apple = SlotAt(_index)) CountForGoals(*apple, _index);
    DestroySlot(_index);
}

void BeehiveWork::Init() {
    std::vector<Task<>> bees;
    for (int bee = 0; bee < int(_commandsByPath.size()); ++bee) bees.push_back(SendBee(bee));
    Run(AllOf(std::move(bees)));
}

Task<> BeehiveWork::SendBee(int bee) {
    const auto& waypoint = _commandsByPath[size_t(bee)];
    try {
        co_await Fly(bee, waypoint.Index);
    } catch (const std::exception&) { // its cell must change all the same
        ReportError(std::current_exception(), "A bee's flight");
    }
    // Reached after a failed flight too. The sound plays only if the waypoint had a command.
    if (StartTriggered(waypoint)) PlayFieldSound(AudioClipNames::BeeWaxDestroy);
}

Task<> BeehiveWork::Fly(int bee, Index2D target) {
    constexpr int MiddleColumn = 5;
    PlayFieldSound(Format("{0}_{1}", AudioClipNames::BeeFly, bee + 1).c_str());
    Completion<> landed;
    // The column is passed relative to the middle: 7 gives 2 and 3 gives -2, so the sign tells the
    // side.
    GameTweenManager::Instance()->MoveBee(CamerasContainer->WorldToUI(CellAt(target)->Transform().Position()),
                                          target.x - MiddleColumn, bee, [landed](int) { landed.Set(); });
    co_await landed;
}

void BasketBonusDestroyWork::Init() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::BusketUsed);
    for (const RemovedIndex& chip : _slots)
        if (ISlotView* slot = SlotAt(chip.Index)) RemoveSlot(*slot, chip.Index);
}

} // namespace Tallow
