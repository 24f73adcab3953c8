/*
 * Turns the engine's descriptions of chips into views and puts them on the board. AddSlotView does
 * this for all the works here: it creates and sets up the view, then enters it in SlotViews or,
 * when it is new, queues it in the generator of its cell. A queued chip is inactive until it has
 * been taken with GetSlot and switched on. Works that replace a chip collect the old one first,
 * because a taken cell is refused.
 */
#include "match3/works/moves/AddSlotWorks.h"

#include "match3/board/AnimatorNames.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameFieldExtension.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/cells/CellProcessors.h"
#include "match3/board/motion/EffectsManager.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

#include <deque>

namespace Tallow {
namespace {

/// Hands out its hidden chips in the order in which they came.
class SlotGenerator : public ISlotGenerator {
public:
    void Add(ISlotView& view) override {
        view.Transform().SetActive(false);
        _views.emplace_back(&view);
    }
    ISlotView& GetSlot() override {
        if (_views.empty()) throw InvalidOperationError("No new chip waits here");
        Handle<ISlotView> view = _views.front();
        _views.pop_front();
        return *view;
    }

private:
    std::deque<Handle<ISlotView>> _views;
};

} // namespace

ISlotView* BaseAddSlotWork::AddSlotView(const QuillEngine::CreatableSlot& slot, bool isNew) {
    // New chips pass this check, as they go to the generator and not into the cell, which may well
    // be taken.
    if (!isNew && SlotAt(slot.Position)) {
        QLog::LoggerOf<"BaseAddSlotWork">().Warn(
            Format("Can't create slot at {0}: index is busy", slot.Position.ToString()));
        return nullptr;
    }
    ISlotView& view = ViewSlotFactory->CreateSlotView(slot);
    view.SetCreationIndex(slot.CreationIndex);
    GameFieldExtension::InitView(_gameField, view, slot.Position);
    FieldExtentions::ToCorrectPosition(view.Transform(), slot.Position);
    if (auto* numbered = dynamic_cast<IAdditionalData*>(&view); numbered && slot.AdditionalData > 0)
        numbered->SetAdditionalData(slot.AdditionalData);
    // Ice is counted apart from the chip's own layers: with LayersCount 3 and IceLayers 1, the
    // chip gets layer 2 and the ice layer 1.
    view.SetLayer(slot.LayersCount - slot.IceLayers);
    if (auto* iced = dynamic_cast<IIced*>(&view); iced && slot.IceLayers > 0)
        iced->SetIceLayer(slot.IceLayers);

    if (isNew) {
        auto& generator = _gameField.SlotGenerators()[slot.Position];
        // Made for the first new chip of this cell; later ones join the same queue.
        if (!generator) generator = std::make_shared<SlotGenerator>();
        generator->Add(view);
    } else {
        _gameField.SlotViews()[slot.Position] = &view;
    }
    return &view;
}

void BaseAddSlotWork::AddSlotViewWithAppear(const QuillEngine::CreatableSlot& slot,
                                            std::function<void(ISlotView&)> onAppeared) {
    // Must come before AddSlotView, which returns null for a taken cell, while Appear needs a
    // view.
    DestroySlot(slot.Position);
    ISlotView* view = AddSlotView(slot);
    PlayFieldSound(AudioClipNames::BoosterAppear);
    view->Appear(std::move(onAppeared));
}

void AddSlotWork::Start() {
    AddSlotView(_command->Slot, _command->IsNew);
    _isDone = true;
}

void AddSlotsWork::Start() {
    for (const auto& slot : _command->Slots) {
        ISlotView* view = AddSlotView(slot);
        // Comes before the check of IsActive, so that a chip hidden by its cell isn't triggered.
        HideCoveredSlot(_gameField, slot.Position);
        // A refused chip gives null here too, so the loop just goes on to the next one.
        auto* chip = dynamic_cast<BaseSlotView*>(view);
        if (chip && chip->IsHideUnderCells() && chip->Transform().IsActive() &&
            slot.SlotType != SlotType::Rainbow)
            chip->SetTrigger(AnimatorTriggerTypes::Activation);
    }
    _isDone = true;
}

void ChangeSlotWork::Start() {
    CollectSlot(_command->Slot.Position);
    AddSlotViewWithAppear(_command->Slot);
    _isDone = true;
}

Task<> PutBoostersWork::PutBoosters() {
    co_await Seconds(GameM3Settings::ApplyAdvantageDelay);
    PlayFieldSound(AudioClipNames::BoosterAppear);
    for (const auto& slot : _command->Slots) {
        CollectSlot(slot.Position);
        auto* booster = dynamic_cast<BaseSlotView*>(AddSlotView(slot));
        if (!booster) continue;
        booster->Appear({});
        booster->PlayState(AnimatorStatesType::BonusAppear); // in place of how it appears in play
        LevelStatsProvider->OnPutBooster(slot.SlotType);
        EffectsManager::PlayEffect(EffectsType::SuperSlotAppearAtStart, booster->Transform().Position());
    }
}

} // namespace Tallow
