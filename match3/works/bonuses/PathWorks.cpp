/*
 * Carries out the bonuses that change cells along a list of waypoints. Rooster and tractor send a
 * figure over the board through InitSequence, whose tween calls back for the waypoints reached and
 * then ends the work. The hammer does without that tween: Strike plays its clip and then starts
 * its waypoints together. Open windows pause both the tween and Process. Tractor and hammer also
 * refresh the moves in Close, before the base closes.
 */
#include "match3/works/bonuses/PathWorks.h"

#include "framework/events/EventsBus.h"
#include "match3/board/AnimatorNames.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/SkeletonPlayer.h"
#include "match3/board/cells/CellProcessors.h"
#include "match3/board/motion/GameTweenManager.h"
#include "platform/motion/Animator.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

REGISTER_COMPONENT(DelayComponent);

BaseDestroyByPathWork::BaseDestroyByPathWork(IGameWorkedGameFieldView& field, QuillEngine::BonusType type,
                                             Waypoints waypoints)
    : BaseBonusWork(field), BonusType(type), _commandsByPath(std::move(waypoints)) {
    _windows.push_back(EventsBus::Listen<OpenWindowEvent>([this] { SetPaused(true); }));
    _windows.push_back(EventsBus::Listen<CloseWindowEvent>([this] { SetPaused(false); }));
    _windows.push_back(EventsBus::Listen<CloseWindowEventWithoutHud>([this] { SetPaused(false); }));
}

void BaseDestroyByPathWork::SetPaused(bool isPaused) {
    _paused = isPaused;
    isPaused ? _sequence.Pause() : _sequence.Resume();
}

void BaseDestroyByPathWork::Process() {
    // The tween doesn't run from here, so SetPaused stops it on its own; this holds back the
    // base's part of the work too.
    if (!_paused) BaseBonusWork::Process();
}

void BaseDestroyByPathWork::InitSequence(float timePerCell) {
    // An empty path ends the work at once; front and back below need at least one waypoint.
    _isDone = _commandsByPath.empty();
    if (_isDone) return;
    std::vector<glm::vec3> path;
    for (const auto& waypoint : _commandsByPath)
        path.push_back(GameFieldHelper::IndexToWorld(waypoint.Index));
    // Measured straight from the first waypoint to the last, however many lie between: ends eight
    // cells apart take eight times timePerCell, and a single waypoint takes no time.
    float seconds = glm::distance(path.front(), path.back()) / GameM3Settings::CellSize * timePerCell;
    SceneObject& figure = CreateFigure(EnumName(BonusType), _commandsByPath.front().Index);

    // The figure may walk on for a moment when the level has been left.
    auto reach = [this, alive = weak_from_this()](int index) {
        // The lock keeps the work alive while its waypoint starts; once the work is gone, the
        // callback does nothing.
        if (auto self = alive.lock()) StartTriggered(_commandsByPath[size_t(index)]);
    };
    auto hide = [&figure] { figure.Get<Animator>()->SetTrigger(AnimatorTriggerTypes::Hide); };
    auto finish = [this, alive = weak_from_this()] {
        if (!alive.expired()) _isDone = true;
    };
    _sequence =
        GameTweenManager::Instance()->MoveByPath(figure, BonusType, seconds, path, reach, hide, finish);
}

void RoosterDestroyWork::Init() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CockUsed);
    InitSequence(GameM3Settings::RoosterMoveTimePerCell);
}

void TractorDestroyWork::Init() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::TractorUsed);
    InitSequence(GameM3Settings::TractorMoveTimePerCell);
}

void TractorDestroyWork::OnWorkClosed() { UpdateGround(_gameField, CellType::Wheat); }

void TractorDestroyWork::Close() {
    GoalsView->RefreshMoves();
    BaseDestroyByPathWork::Close();
}

HammerDestroyWork::HammerDestroyWork(IGameWorkedGameFieldView& field,
                                     const QuillEngine::HammerBonusCommand& command)
    : BaseDestroyByPathWork(
          field, command.IsSledge ? QuillEngine::BonusType::Sledgehammer : QuillEngine::BonusType::Hammer,
          command.CommandsByPath),
      _index(command.Index) {}

Task<> HammerDestroyWork::Strike() {
    constexpr int FirstColumnWithoutRoom = 10; // to swing from the right
    // Column 9 still gives false here, column 10 and those after it true.
    SceneObject& hammer = CreateFigure(EnumName(BonusType), _index, _index.x >= FirstColumnWithoutRoom);
    SkeletonPlayer player(hammer.GetInChildren<Skeleton>());
    // The position goes in by value, so the effect doesn't need the hammer, which is destroyed
    // further down.
    Task<> blow = PlayEffect(hammer.Get<DelayComponent>()->Delay, hammer.Position());
    co_await player.Play("01");
    hammer.Destroy();
    for (const auto& waypoint : _commandsByPath) StartTriggered(waypoint);
    // Keeps the strike from ending before the effect has come, even if Delay outlasts the clip.
    co_await blow;
}

Task<> HammerDestroyWork::PlayEffect(float delay, glm::vec3 position) {
    co_await Seconds(delay);
    bool isSledge = BonusType == QuillEngine::BonusType::Sledgehammer;
    EffectsManager::PlayEffect(isSledge ? EffectsType::Sledgehammer : EffectsType::Shovel, position);
}

void HammerDestroyWork::OnWorkClosed() {
    if (GoalsView->Container().contains(GameMode::FillField)) UpdateGround(_gameField, CellType::Wheat);
}

void HammerDestroyWork::Close() {
    GoalsView->RefreshMoves();
    BaseDestroyByPathWork::Close();
}

} // namespace Tallow
