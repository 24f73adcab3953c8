/*
 * Holds two controllers that follow a level over the event bus. One clears the free amulets and
 * workers after a win outside the kitchen. The other counts the removed chips that a booster event
 * asks for, shows a rising point for each, and keeps the count once the level is won. Both have
 * their dependencies filled in OnInitialize, before OnStart subscribes.
 */
#include "match3/session/LevelEventControllers.h"

#include "data/progress/AppModel.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "match3/session/EventPictures.h"
#include "match3/session/LevelEvents.h"
#include "match3/works/removals/CrossRemoveSubWork.h"
#include "match3/works/removals/RainbowRemoveSubWorks.h"
#include "platform/core/Waits.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/scene/Template.h"

namespace Tallow {

/// A point that rises from the board, and removes itself.
class AddBooster : public Component {
public:
    void Show(SlotType chip) {
        image->SetSprite(EventPictures::Chip(chip));
        Tasks().Run(Remove());
    }

private:
    Task<> Remove() {
        co_await Seconds(*removeTime);
        Object().Destroy();
    }

    Field<Handle<SpriteRenderer>> image{this, "Image"};
    Field<float> removeTime{this, "RemoveTime", 1.f};
};
REGISTER_COMPONENT(AddBooster);

void FreeContentGameController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void FreeContentGameController::OnStart() {
    _win = EventsBus::Listen<LevelWonEvent>([this] {
        if (AppModel::ObjectsType == BuildingType::Kitchen) return;
        FreeAmulets->Clear();
        FreeWorkers->Clear();
    });
}

void BoosterEventM3Controller::OnInitialize() { DIContainerShell::BuildUp(*this); }

void BoosterEventM3Controller::OnStart() {
    // Count reads this flag to tell removals during play from those that follow the win.
    _removals.push_back(EventsBus::Listen<LevelWonEvent>([this] { _isWon = true; }));
    // The blast of a special chip is named after it.
    _removals.push_back(EventsBus::Listen<CrossBoosterRemoved>(
        [this](const CrossBoosterRemoved& e) { Count(EnumFrom<SlotType>(EnumName(e.source)), e.index); }));
    _removals.push_back(
        EventsBus::Listen<BoosterRemoved>([this](const BoosterRemoved& e) { Count(e.type, e.index); }));
}

// `chip` is empty when a blast's name matches no SlotType, and such a blast is passed over.
// Nothing is counted or shown either while the event isn't running, or for a chip other than its
// current booster.
void BoosterEventM3Controller::Count(std::optional<SlotType> chip, const glm::vec3& position) {
    if (!BoosterEvent->IsEventStarted() || !chip || chip != BoosterEvent->CurrentBoosterType()) return;
    SceneObject& point = Instantiate("Match3/UI/AddBooster");
    point.SetPosition(position);
    point.Get<AddBooster>()->Show(*chip);
    BoosterEvent->IncrementTempCount();
    // Before the win a removal raises only the temporary count. Afterwards each further one also
    // keeps the count and saves at once, so 2 late blasts save twice.
    if (!_isWon) return;
    BoosterEvent->KeepTempCount(); // the board still shows the winning move
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

} // namespace Tallow
