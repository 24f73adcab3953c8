/*
 * Shows a whole honeycomb as one sprite on one cell, and flies it to the goal panel when that cell
 * is destroyed. SetHoney sets a sprite only for a known size, and HasComb reads that sprite, so
 * cells without one skip the flight.
 */
#include "match3/board/cells/HoneyCellView.h"

#include "engine/level/Honeycombs.h"
#include "framework/container/DIContainerShell.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/motion/GameTweenManager.h"
#include "match3/session/hud/GoalsView.h"
#include "platform/core/Text.h"

namespace Tallow {

REGISTER_COMPONENT(HoneyCellView);

void HoneyCellView::SetHoney(int width, int height) {
    if (!std::ranges::count(QuillEngine::HoneycombSizes, Index2D{width, height})) return;
    _renderer->SetSprite(FindSprite(Format("honey{0}_{1}", width, height)));
    SceneObject& comb = _renderer->Object();
    // Half the offset of the last cell: width 2 and height 3 would give half of IndexToWorld({1,
    // 2}).
    glm::vec2 middle = GameFieldHelper::IndexToWorld({width - 1, height - 1}) / 2.f;
    comb.SetLocalPosition({middle, comb.LocalPosition().z});
}

Task<> HoneyCellView::Destroy(RemoveSource source) {
    if (HasComb()) co_await FlyToGoal();
    co_await BaseCellView::Destroy(source);
}

Task<> HoneyCellView::FlyToGoal() {
    // Integer division: a width of 9 would give column 4, and an even width the left one of the
    // middle pair.
    constexpr int MiddleColumn = (GameM3Settings::Width - 1) / 2;
    // Has to come before the dependencies are used below.
    DIContainerShell::BuildUp(*this);
    int column = GameFieldHelper::WorldToIndex(Transform().Parent()->LocalPosition()).x;
    glm::vec3 from = CamerasContainer->WorldToUI(_renderer->Object().Position());
    // Without a goal position the flight ends where it began.
    glm::vec3 to = GoalsView->GetGoalPosition(GameMode::CollectHoney, int(CellType::Honey)).value_or(from);

    PlayFieldSound(AudioClipNames::HoneyAppear);
    GoalsView->Lock();
    co_await GameTweenManager::Instance()->RemoveHoney(from, to, column - MiddleColumn, *_renderer.Value,
                                                       FieldSizeController->ReversedRatio());
    GoalsView->Unlock();
    PlayFieldSound(AudioClipNames::HoneyFly);
    GoalsView->OnHoneyCollected();
}

} // namespace Tallow
