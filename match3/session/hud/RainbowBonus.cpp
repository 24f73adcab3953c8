/*
 * Turns the trails of blasts into the filling of a bottle, and a full bottle into throw commands
 * for the board. Init decides whether the level has the meter and subscribes to the events.
 * Arriving trails add up in _growValue, which ApplyBatch moves into _currentValue once the count
 * of flying trails is down to 0. A throw needs both a value of at least Total and the animator's
 * word that the cork is in. OnUpdate waits for these and for the board, then Throw takes off whole
 * Totals.
 */
#include "match3/session/hud/RainbowBonus.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/TutorialsData.h"
#include "data/progress/AppModel.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "match3/board/FieldSound.h"
#include "match3/board/motion/RainbowGameTweenManager.h"
#include "platform/core/Clock.h"
#include "platform/core/QLog/LogManager.h"
#include "ui/windows/IWindowModel.h"
#include "ui/windows/WindowCatalogue.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

namespace RainbowAnimatorTriggers {
constexpr const char *Idle = "Idle", *Fill = "Fill", *Full = "Full";
}

/// Stands in the state in which the cork is in the bottle.
class ThrowTriggerBehaviour : public StateBehaviour {
public:
    void OnEntered(Animator&) const override { EventsBus::Publish(RainbowThrowEvent{}); }
};

REGISTER_STATE_BEHAVIOUR(ThrowTriggerBehaviour);
REGISTER_COMPONENT(RainbowBonus);

void RainbowBonus::Init(int packagesCount, bool isPlayerMode) {
    DIContainerShell::BuildUp(*this);
    if (auto data = DataHolder::Instance().TryGetData<RainbowData>()) _data = *data;
    // Filling divides by Total, and Throw subtracts it until too little is left, so the meter
    // needs a Total above 0.
    bool isShown = _data.Total > 0 && PrepareLevel();
    RainbowGameTweenManager::Instance()->SetRainbowActive(isShown);
    Object().SetActive(isShown);
    if (!isShown) return;

    rainbowMesh->OwnMaterial().SetFloat("_Filling", 0);
    // Read before the payment flag is reset, since that flag raises the multiplier. A level
    // without the meter has returned by now and leaves the flag alone.
    _bonusMultiply = GetMultiplier(packagesCount);
    Loyalty->ResetPaymentLoyalty();
    if (isPlayerMode) return;
    _events.push_back(EventsBus::Listen<CrossRemovedStarted>(Bind(this, &RainbowBonus::OnTrailStarted)));
    _events.push_back(EventsBus::Listen<CrossRemovedCompleted>(Bind(this, &RainbowBonus::OnTrailArrived)));
    _events.push_back(EventsBus::Listen<OpenWindowEvent>(Bind(this, &RainbowBonus::OnWindowOpened)));
    _events.push_back(EventsBus::Listen<RainbowThrowEvent>([this] { _isCorkInBottle = true; }));
}

bool RainbowBonus::PrepareLevel() {
    // This scope has the meter on each level and never teaches it, as the tutorial flags stay
    // false.
    if (Progression->Scope() == GameScope::CookingEvent) return true;
    auto tutorials = DataHolder::Instance().TryGetData<TutorialsData>();
    int first = tutorials->RainbowStartLevel;
    // Teaching needs the Simple scope, exactly the first level and an unfinished tutorial. The
    // first trail then fills the bottle whatever it is worth.
    _isTutorialLevel = _isFillOnMax = Progression->Scope() == GameScope::Simple && AppModel::Level == first &&
                                      !std::ranges::count(UserDataContainer->finishedTutorialIds, first);
    if (_isTutorialLevel) _throwIndex = tutorials->RainbowThrowIndex;
    return AppModel::Level >= first;
}

float RainbowBonus::GetMultiplier(int packagesCount) const {
    constexpr float LastLevelMultiply = 0.5f, BonusByPackage = 0.1f;
    // The sources don't add up; the first that applies wins. Loyalty gives 1.5, then comes the
    // configured range with both its ends, and only after that do packages count: three of them
    // give 1.3.
    if (Loyalty->PaymentLoyalty() || Loyalty->AttemptsLoyalty() || Loyalty->RetentionLoyalty())
        return 1 + LastLevelMultiply;
    if (AppModel::Level >= _data.Auto.FromLevel && AppModel::Level <= _data.Auto.ToLevel) {
        Log().Info(Format("apply auto bonus = {0}", _data.Auto.Bonus));
        return 1 + _data.Auto.Bonus;
    }
    float multiply = 1 + BonusByPackage * float(packagesCount);
    if (packagesCount > 0)
        Log().Info(Format("_bonusMultiply = {0}, _packagesCount = {1}", multiply, packagesCount));
    return multiply;
}

void RainbowBonus::OnTrailStarted() {
    // This count falls again as trails arrive, while _growCount keeps the size of the batch for
    // ApplyBatch.
    ++_currentGrowCount;
    ++_growCount;
}

void RainbowBonus::OnTrailArrived(const CrossRemovedCompleted& e) {
    const int* worth = _data.BonusesData.TryGet(e.SourceType);
    if (!worth) return;
    if (_growValue == 0) animator->SetTrigger(RainbowAnimatorTriggers::Fill);
    // The flag is cleared as it is read, so one trail alone fills to Total. Otherwise a worth of 4
    // at a multiplier of 1.5 adds 6.
    _growValue =
        std::exchange(_isFillOnMax, false) ? _data.Total : _growValue + _bonusMultiply * float(*worth);
    if (--_currentGrowCount <= 0) ApplyBatch();
}

void RainbowBonus::ApplyBatch() {
    // A batch of two or more is raised as a whole: a sum of 12 with a Bonus of 2 and a multiplier
    // of 1.5 becomes 36.
    if (_growCount >= 2) _growValue *= _data.Bonus * _bonusMultiply;
    // Tests the value from before this batch. A bottle that was full already isn't reported
    // through OnFull again, but its surplus still grows.
    if (_currentValue < _data.Total) AnimateFill();
    _currentValue += std::exchange(_growValue, 0);
    _currentGrowCount = _growCount = 0;
    _isReadyToThrow = _currentValue >= _data.Total;
}

void RainbowBonus::AnimateFill() {
    if (Filling() >= 1) {
        PlayFieldSound(AudioClipNames::RainbowFilled);
        OnFull.Raise();
        // The last throw may not have opened it again yet; now it never must, or the cork would not come.
        _timeToIdle.reset();
        animator->ResetTrigger(RainbowAnimatorTriggers::Idle);
        animator->SetTrigger(RainbowAnimatorTriggers::Full);
    }
    _fill.Kill();
    _fill = Tween::MaterialFloat(rainbowMesh->OwnMaterial(), "_Filling", std::min(Filling(), 1.f),
                                 _data.FillingTime);
}

void RainbowBonus::OnUpdate() {
    if (IsReady() && !_isTutorialLevel && GameController->IsBoardAtRest()) Throw();
    if (!_timeToIdle || Clock::Time() <= *_timeToIdle) return;
    _timeToIdle.reset();
    animator->SetTrigger(RainbowAnimatorTriggers::Idle);
}

void RainbowBonus::Throw() {
    if (!Object().IsActive()) return;
    // The next throw has to wait for the cork again. With the tutorial flag gone, OnUpdate may
    // start it by itself.
    _isReadyToThrow = _isCorkInBottle = _isTutorialLevel = false;
    int thrown = 0;
    // With a Total of 100, a value of 250 sends two commands and leaves 50. Only the first command
    // carries _throwIndex, which is empty from then on.
    for (; _currentValue >= _data.Total; _currentValue -= _data.Total, ++thrown)
        GameController->SendCommand(
            QuillEngine::Requests::ThrowRainbowCommand{std::exchange(_throwIndex, {})});
    // One rainbow lets the bottle go idle as soon as the clock moves on; three put that off by 2.
    if (thrown > 0) _timeToIdle = Clock::Time() + (thrown - 1);
    AnimateFill();
}

/// Whoever thinks of buying moves shall see what he would lose; any other window dims the bottle, too.
void RainbowBonus::OnWindowOpened(const OpenWindowEvent& e) {
    Object().Get<Canvas>()->SetOverridesSorting(e.WindowModel->Is<PurchaseMovesWindowModel>());
}

} // namespace Tallow
