/*
 * Carries out a purchase that lets a level go on. StepNumber picks the offer from a stored
 * counter, and Buy turns its content into commands for the board, books the price and then starts
 * the synchronization. The analytics ask for the step number again on the way, so the counter must
 * not move until Buy is done.
 */
#include "match3/session/leaving/BuyGoalsContoller.h"

#include "data/config/DataHolder.h"
#include "framework/events/EventsBus.h"
#include "match3/session/LevelEvents.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

BuyGoalsContoller::BuyGoalsContoller() : _config(DataHolder::Instance().TryGetData<PaymentConfig>()) {
    // Fails on construction, so the other methods can use _config without a test.
    if (!_config) throw NotFoundError("Payment config not found");
}

int BuyGoalsContoller::StepNumber() {
    int& step = UserDataContainer->offers.CountShowPurchased;
    // Writes the 1 back into the stored user data, as step is a reference; asking for the number
    // can thus change it.
    if (_config->PurchasedMoves.IsResetSteps(step)) step = 1;
    return step;
}

void BuyGoalsContoller::Buy() {
    const MovedStep& step = Step();
    PutChips(step);
    for (const StepsContent& item : step.Content)
        if (item.Type == StepContentType::Moves) AddMoves(item.Count);
    GameController->SendCommand(QuillEngine::Requests::SetGeneratorCheatCommand{false});
    Pay(step.Price);
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CoinsSpendSound);
    Synchronization->StartSynchronization();
}

void BuyGoalsContoller::PutChips(const MovedStep& step) {
    QuillEngine::Requests::SetBoostersCommand command{.ExcludedIndexes =
                                                          TutorialController->GetActiveIndexes()};
    // All slots of the offer go out in one command; a Count of 3 adds three equal entries.
    for (const StepsContent& item : step.Content)
        if (item.Type == StepContentType::Slots)
            command.Data.insert(command.Data.end(), size_t(item.Count), {item.SlotType, std::nullopt});
    if (!command.Data.empty()) GameController->SendCommand(command);
}

void BuyGoalsContoller::AddMoves(int count) {
    EventsBus::Publish(OnMovesBoughtEvent{});
    GameController->SendCommand(QuillEngine::Requests::AddMovesCommand{count});
    // Taken before the new moves are added: at step 20 with 5 bought earlier it is 25, however
    // many are bought now.
    int movesBefore = Stats->CurrentStep() + Levels->PurchasedMoves;
    Levels->PurchasedMoves += count;
    Analytics->ExtraMovesPurchase(GoalsView->GetGoalsValues(), StepNumber(), movesBefore);
}

void BuyGoalsContoller::Pay(int price) {
    Levels->AddPurchaseMovesLevelCurrencyAmount(price);
    // The spending counter and the two events below follow only if SpendGold succeeds.
    if (!PlayerProfile->SpendGold(price, Format("moves_{0}", StepNumber()))) return;
    AnalyticsData& counters = UserDataContainer->analyticsData;
    counters.SetCurrencySpendExtraMoves(counters.CurrencySpendExtraMoves() + price);
    Analytics->SpendCurrency("moves", "popup buy moves", std::to_string(StepNumber()), price);
    Analytics->GetSteps(StepNumber(), price);
}

} // namespace Tallow
