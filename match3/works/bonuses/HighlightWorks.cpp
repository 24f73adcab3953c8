/*
 * Starts and ends the aiming of a bonus, in works that are done within Start. HighlightBonusWork
 * first narrows the cells for a lesson, then either withdraws the bonus or shades the board around
 * what is left and activates the bonus. RemoveHighlightBonusWork takes the shade away, hands on
 * the result and locks or unlocks the board by it.
 */
#include "match3/works/bonuses/HighlightWorks.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/TutorialsData.h"
#include "data/progress/AppModel.h"
#include "match3/board/HighlightShapeCommand.h"
#include "match3/board/slots/BaseSlotView.h"

namespace Tallow {

void HighlightBonusWork::Start() {
    _isDone = true;
    // Must come before the check for an empty list, since a lesson can strike out the last cell.
    // It edits the shared list in place, so whoever else holds it sees fewer cells too.
    NarrowForLesson();
    if (_indexes->empty()) {
        BonusesProvider->ShowCancelAnimation();
        GameController->WithdrawBonus();
        return;
    }
    ShapeMask mask{};
    for (Index2D index : *_indexes) mask[size_t(index.x)][size_t(index.y)] = 1;
    CommandsExecuter::Execute<HighlightShapeCommand>(
        HighlightShapeData{GetFXObjectType(), {ShapeType::Shadow, mask, &_gameField.Transform()}});
    TutorialController->OnBonusHighlight.Raise();
    BonusesProvider->Activate(_bonusType);
}

void HighlightBonusWork::NarrowForLesson() {
    if (IsLessonDue(6, 8))
        std::erase_if(*_indexes, [this](Index2D index) {
            // Cells without a coloured chip stay in the list; just chips known to have a colour
            // other than red are struck out.
            auto* chip = dynamic_cast<BaseColoredSlotView*>(SlotAt(index));
            return chip && chip->Color() != SlotColor::Red;
        });
    else if (IsLessonDue(12, 12))
        std::erase_if(*_indexes, [](Index2D index) { return index.x != 3 && index.x != 9; });
}

bool HighlightBonusWork::IsLessonDue(int tutorialId, int level) const {
    if (AppModel::Level != level || std::ranges::count(UserDataContainer->finishedTutorialIds, tutorialId))
        return false;
    auto tutorials = DataHolder::Instance().TryGetData<TutorialsData>();
    return std::ranges::any_of(tutorials->Tutorials, [&](const TutorialData& lesson) {
        return lesson.Id == tutorialId && lesson.TriggerType == TriggerType::StartLevel &&
               lesson.TriggerId == level;
    });
}

FXObjectType HighlightBonusWork::GetFXObjectType() const {
    if (_gameField.IsTutorialActive) return FXObjectType::None;
    switch (_bonusType) {
    case QuillEngine::BonusType::Hammer: return FXObjectType::Match3BonusHammerUI;
    case QuillEngine::BonusType::Sledgehammer: return FXObjectType::Match3BonusSledgehammerUI;
    default: return FXObjectType::Match3BonusUI;
    }
}

void RemoveHighlightBonusWork::Start() {
    CommandsExecuter::Execute<RemoveHighlightingCommand>();
    BonusesProvider->SetBonusResult(_result);
    _result == QuillEngine::BonusResult::Applied ? _gameField.Lock() : _gameField.Unlock();
    _isDone = true;
}

void CancelBonusWork::Start() {
    BonusesProvider->ShowCancelAnimation();
    _isDone = true;
}

} // namespace Tallow
