#include "match3/works/removals/DestroyItemsWork.h"

#include "framework/container/DIContainerShell.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/cells/CellProcessors.h"
#include "match3/works/removals/CrossRemoveSubWork.h"
#include "match3/works/removals/ObstacleRemoveSubWorks.h"
#include "match3/works/removals/RainbowRemoveSubWorks.h"

namespace Tallow {

void DestroyItemsWork::Start() {
    _gameField.OnUserAction();
    Run(Play());
}

Task<> DestroyItemsWork::Play() {
    if (int before = _command->CommandsCount; before > 0)
        co_await Seconds(float(before) * GameM3Settings::CrossExplosionDelay);
    std::vector<Index2D> cells;
    for (auto* list : {&_command->AroundCellsToRemove, &_command->CellsToRemove})
        for (const RemovedIndex& layer : *list) cells.push_back(layer.Index);
    CellsUpdate update(_gameField, cells);

    auto subWork = _removeSubWork = MakeSubWork();
    DIContainerShell::BuildUp(*subWork);
    co_await subWork->Remove();
    update.Process();
    co_await subWork->Finish();
}

std::shared_ptr<BaseRemoveSubWork> DestroyItemsWork::MakeSubWork() {
    auto make = [this]<class T>(std::type_identity<T>) { return std::make_shared<T>(_gameField, *_command); };
    if (!_command->Source) return make(std::type_identity<DefaultRemoveSubWork>());
    switch (_command->Source->SourceType) {
    case RemoveSources::Petard:
    case RemoveSources::Bomb:
    case RemoveSources::Dynamite:
    case RemoveSources::Barrel: return make(std::type_identity<CrossRemoveSubWork>());
    case RemoveSources::Rainbow: return make(std::type_identity<RainbowRemoveSubWork>());
    case RemoveSources::RainbowCombine: return make(std::type_identity<RainbowCombineRemoveSubWork>());
    case RemoveSources::DropItem: return make(std::type_identity<BasketRemoveSubWork>());
    case RemoveSources::Pig: return make(std::type_identity<PigRemoveSubWork>());
    case RemoveSources::Mouse: return make(std::type_identity<MouseRemoveSubWork>());
    case RemoveSources::Snail: return make(std::type_identity<SnailRemoveSubWork>());
    case RemoveSources::Racoon: break; // has a command of its own
    }
    return make(std::type_identity<DefaultRemoveSubWork>());
}

std::string DestroyItemsWork::ToString() const {
    return BaseFieldWork::ToString() + ":" + (_removeSubWork ? _removeSubWork->ToString() : "");
}

} // namespace Tallow
