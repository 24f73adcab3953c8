#pragma once
#include "match3/session/GameController.h"
#include "match3/session/hud/BonusesProvider.h"
#include "match3/session/tutorial/TutorialController.h"
#include "match3/works/IFieldWork.h"
#include "toolkit/fx/FXObjects.h"

namespace Tallow {

/// A bonus was chosen: all is shaded but its button and the cells that it can take.
class HighlightBonusWork : public BaseFieldWork {
public:
    HighlightBonusWork(IGameWorkedGameFieldView& field, const QuillEngine::HighlightBonusCommand& command)
        : BaseFieldWork(field), _bonusType(command.BonusType), _indexes(command.Indexes) {}
    void Start() override;

private:
    /// Two lessons leave fewer cells to choose from.
    void NarrowForLesson();
    bool IsLessonDue(int tutorialId, int level) const;
    FXObjectType GetFXObjectType() const;

    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
    Dependency<Tallow::GameController> GameController{this};
    Dependency<Tallow::TutorialController> TutorialController{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    QuillEngine::BonusType _bonusType;
    std::shared_ptr<std::vector<Index2D>> _indexes; // the engine's own list
};

/// The aiming is over. After a bonus was applied, the board is locked until the work of that bonus frees it.
class RemoveHighlightBonusWork : public BaseFieldWork {
public:
    RemoveHighlightBonusWork(IGameWorkedGameFieldView& field,
                             const QuillEngine::RemoveHighlightBonusCommand& command)
        : BaseFieldWork(field), _result(command.Result) {}
    void Start() override;

private:
    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
    QuillEngine::BonusResult _result;
};

/// The board has nothing for the bonus that was asked for.
class CancelBonusWork : public BaseFieldWork {
public:
    CancelBonusWork(IGameWorkedGameFieldView& field, const QuillEngine::BonusCancelCommand&)
        : BaseFieldWork(field) {}
    void Start() override;

private:
    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
};

} // namespace Tallow
