/*
 * Moves chips along belts and pushes boxes out of a generator. ConveyorWork rewrites SlotViews at
 * once, lets the tweens catch up and ends after a fixed time. GenerateBoxWork does the reverse:
 * its boxes slide first and join the layers of their new cells on arrival, and it ends when the
 * last MoveBox has.
 */
#include "match3/works/obstacles/MachineWorks.h"

#include "engine/rules/Geometry.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/cells/CellProcessors.h"
#include "match3/board/cells/ConveyorMover.h"
#include "match3/board/cells/MachineCellViews.h"
#include "match3/board/motion/GameTweenManager.h"

namespace Tallow {

Task<> ConveyorWork::Move() {
    for (const auto& contour : _command->ConveyorData) MoveConveyor(contour);
    PlayFieldSound(AudioClipNames::ConveyorMove);
    // Gets the same time as the wait below, so that belts and chips move for equally long.
    CommandsExecuter::Execute<MoveConveyorCommand>(GameM3Settings::ConveyorTime);
    co_await Seconds(GameM3Settings::ConveyorTime);
}

void ConveyorWork::MoveConveyor(const std::vector<QuillEngine::ConveyorData>& contour) {
    auto& slots = _gameField.SlotViews();
    auto& tweens = *GameTweenManager::Instance();
    // All leave before the first arrives: a ring has no free cell.
    std::vector<Handle<ISlotView>> carried;
    // Empty places are carried as null, which keeps carried[i] in line with contour[i].
    for (const auto& step : contour) carried.push_back(std::exchange(slots[step.From], nullptr));
    for (size_t i = 0; i < contour.size(); ++i) {
        auto [from, to, isBoundary] = contour[i];
        // Nothing to bring: the target keeps the null left by the loop above, if it is itself a
        // start in this contour.
        if (!carried[i]) continue;
        slots[to] = carried[i];
        // A chip that jumps from the belt's end to its start also gets half a cell along the belt
        // at both ends.
        if (isBoundary)
            tweens.ConveyorBoundaryTween(carried[i]->Transform(), FieldExtentions::RestOf(to),
                                         GetBonusForDirection(from), GetBonusForDirection(to));
        else
            tweens.ConveyorTween(carried[i]->Transform(), FieldExtentions::RestOf(to));
    }
}

glm::vec3 ConveyorWork::GetBonusForDirection(Index2D index) const {
    auto* belt = LayerAt<ConveyorCellView>(index);
    // Without a belt the offset is zero.
    return belt ? GameFieldHelper::StepTo(ToDirection(belt->Direction())) / 2.f : glm::vec3(0);
}

Task<> GenerateBoxWork::Generate() {
    // The boxes already in the row and the new one share this list, so they slide together and are
    // awaited together.
    std::vector<Task<>> moves;
    for (auto [from, to] : _command->SwapBoxPositions)
        if (ICellView* box = CellAt(from)->TryGetChild(true)) moves.push_back(MoveBox(box, from, to));

    PlayFieldSound(AudioClipNames::BoxGenerated);
    if (auto* generator = LayerAt<BoxGeneratorCellView>(_command->GeneratorIndex)) generator->Play();
    ICellView& box = ViewCellFactory->CreateCellView(_command->Box);
    box.SetParent(CellAt(_command->GeneratorIndex)->Transform());
    moves.push_back(MoveBox(&box, _command->GeneratorIndex, _command->BoxIndex));
    // Only the new box is reported; the pushed ones merely change cells.
    GoalsView->OnCreatedCell(CellType::Box);
    co_await AllOf(std::move(moves));
}

Task<> GenerateBoxWork::MoveBox(Handle<ICellView> box, Index2D from, Index2D to) {
    constexpr glm::vec3 InFront{0, 0, -2}; // of the chip that it will cover, also of one in the row below
    box->Transform().SetLocalPosition(InFront);
    // The box still hangs on its old cell, so its goal is a local offset: a step of (1, 0, 0) ends
    // at (1, 0, -2), still in front.
    glm::vec3 step = GameFieldHelper::IndexToWorld(to) - GameFieldHelper::IndexToWorld(from);
    Tween slide = GameTweenManager::Instance()->BoxTween(box->Transform(), InFront + step);
    co_await slide.Over();
    // The chip below is hidden only after the box has joined the cell, so it remains visible
    // during the slide.
    CellAt(to)->AddChild(*box, CompositeCellPositionState::Front, true);
    HideCoveredSlot(_gameField, to);
}

} // namespace Tallow
