/*
 * Runs the common course of a used bonus: Start schedules the unlocking, lets the derived work
 * begin in Init and then tells the tutorial. Process drives the child works that StartTriggered
 * has collected.
 */
#include "match3/works/bonuses/BaseBonusWork.h"

#include "match3/board/BoardGeometry.h"
#include "match3/works/CompositeWorks.h"
#include "match3/works/WorksFactory.h"
#include "platform/scene/Template.h"

namespace Tallow {

void BaseBonusWork::Start() {
    _gameField.OnUserAction();
    _gameField.PlaybackTasks().Run(SetBonusActive()); // first: the locks go even if the show fails
    Init();
    TutorialController->OnUsedBonus.Raise();
}

Task<> BaseBonusWork::SetBonusActive() {
    auto self = shared_from_this();
    co_await RealMilliseconds(500);
    _gameField.Unlock();
    BonusesProvider->Deactivate();
}

void BaseBonusWork::Process() {
    size_t before = _works.size();
    ProcessWorks(_works);
    // A shorter list means that children ended; several ending in one call give a single
    // OnWorkClosed.
    if (_works.size() < before) OnWorkClosed();
}

bool BaseBonusWork::StartTriggered(const QuillEngine::TriggerByIndex& waypoint) {
    auto command = _gameField.GetCommandProvider()->TryGetCommand(waypoint.TriggerId);
    if (!command) return false;
    if (auto work = WorksFactory::CreateWorkForCommand(*command, _gameField))
        _works.push_back(std::move(work));
    // Tells only that a command was found; it is true even if the factory could make no work for
    // it.
    return true;
}

SceneObject& BaseBonusWork::CreateFigure(const std::string& name, Index2D index, bool isMirrored) {
    SceneObject& figure = Instantiate("Match3/Bonuses/" + name, &_gameField.Transform());
    figure.SetLocalPosition(GameFieldHelper::IndexToWorld(index));
    if (isMirrored) figure.SetLocalScale({-1, 1, 1});
    return figure;
}

} // namespace Tallow
