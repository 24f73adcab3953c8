/*
 * Plays the end of a day and the next morning as one chain of awaited steps: the talk and the walk
 * home, a candle night if the day has one, the night, the gift, daybreak and perhaps a bigger
 * home. The handles and _isNight note what is standing at the moment, so that OnFailed can clear
 * it away wherever the chain broke. Both ways go through EndCandleNight.
 */
#include "town/events/shows/NewDayEventProcessor.h"

#include "data/config/DataHolder.h"
#include "framework/core/TaskUtils.h"
#include "town/awards/MapAwards.h"
#include "town/map/buildings/BuildingViews.h"
#include "town/map/night/NightController.h"

namespace Tallow {

void NewDayEventProcessor::OnInit(const DataFields& fields) {
    // Days count from 1 and the list from 0, so "3" reads entry 2. A day outside the list throws
    // here, before anything is shown.
    _evening = DataHolder::Instance().TryGetData<NewDayDialoguesData>()->Datas.at(size_t(fields.Int(0) - 1));
    if (_evening.IsCandleNight) _neighbours = &Instantiate("Map/CandleNight/Neighbours");
}

Task<> NewDayEventProcessor::ExecuteView() {
    Log().Info("ExecuteView");
    co_await SayGoodNight();
    Log().Info("OnCharacterSaidGoodNightAsync");
    if (_evening.IsCandleNight) co_await HoldCandleNight();
    // Set before the command, so that a failure halfway into the night still makes OnFailed bring
    // the day back.
    _isNight = true;
    co_await CommandsExecuter::ExecuteAwaitable<RenderNightCommand>({});
    EndCandleNight();
    co_await GiveTheGift();
    co_await LetDayBreak();
    Girl().Show();
    if (HomeLevels->CanUpgradeHome()) co_await UpgradeHome();
    Log().Info(Format("CanUpgradeHome: {0}", HomeLevels->CanUpgradeHome()));
}

Task<> NewDayEventProcessor::MoveCharacterAsync(glm::vec3 place) {
    Log().Info("MoveCharacterAsync");
    return MoveGirl({place});
}

void NewDayEventProcessor::OnFailed() {
    EndCandleNight();
    if (_morning) _morning->Object().Destroy();
    // OnFailed can't await, so the day is only started here. A default stop token can never ask
    // for a stop, so none reaches the command through it.
    if (_isNight) CommandsExecuter::ExecuteAsync<RenderDayCommand>(std::stop_token(), Tasks());
}

HomeBuilding& NewDayEventProcessor::Home() const {
    return Buildings->GetBuilding<HomeBuilding>(BuildingType::Home);
}

Task<> NewDayEventProcessor::SayGoodNight() {
    co_await Camera->MoveToAwaitable(Girl().CameraPosition(), CameraZoom::Middle, CameraSpeed::Medium);
    Girl().Show();
    co_await SayAt(Girl().Position(), _evening.DialoguesOnPlace);

    Log().Info("OnNewDayDialogueEndAsync");
    const glm::vec3 doorstep = Home().WorkingPosition().Position;
    co_await MoveCharacterAsync(doorstep);
    co_await SayAt(doorstep, _evening.DialoguesNearHome);
}

Task<> NewDayEventProcessor::HoldCandleNight() {
    _candleNight = &Screens->Get<CandleNightScreen>();
    co_await _candleNight->WatchAwaitable();
}

void NewDayEventProcessor::EndCandleNight() {
    if (_candleNight) _candleNight->Object().Destroy();
    if (_neighbours) _neighbours->Destroy();
}

Task<> NewDayEventProcessor::GiveTheGift() {
    // The callback holds a copy of this completion that shares its state, so Set there ends the
    // wait below. It holds the tracker by its own reference too, and needs nothing of this
    // processor.
    const Completion<> taken;
    NewDayAwardData gift = Days->GetNewDayAward(currentLevel);
    gift.Callback = [tracker = Reference<NewDayTracker>(Tracker), taken] {
        taken.Set();
        tracker->OnGiftTaken();
    };
    const auto award = MapAwardsFactory::Build<NewDayMapAward>(gift);
    award->SetSource(Format("newday_{0}", Days->GetDayFromLevel(currentLevel)));
    co_await award->ShowAsync();
    // The award having been shown is not enough: the morning waits until the gift is taken.
    co_await taken;
}

Task<> NewDayEventProcessor::LetDayBreak() {
    Log().Info("OnNewDayStartedAsync");
    co_await Seconds(1);
    co_await CommandsExecuter::ExecuteAwaitable<RenderDayCommand>({});
    // Cleared only when the day is back; if the command above fails, OnFailed tries the day once
    // more.
    _isNight = false;
    _morning = &Screens->Get<NewDayScreen>();
    // A touch anywhere cuts the showing short; either way the screen is then hidden before the
    // chain goes on.
    co_await FirstOf(_morning->ShowAwaitable(), TaskUtils::FromEvent(Gestures->OnPointerDown));
    co_await _morning->HideAwaitable();
}

Task<> NewDayEventProcessor::UpgradeHome() {
    const std::vector<DialogueData> wish{{.Data = "upgrade_home_key", .Time = 5}},
        joy{{.Data = "upgrade_home_finished_key", .Time = 6}};
    // Read before the window opens, so the view belongs to the level the home has at this point,
    // even if the window raises it.
    const UpgradeSettings view = HomeUpgrades->GetHomeUpgradeData(HomeLevels->HomeLevel());

    const glm::vec3 doorstep = Home().WorkingPosition().Position;
    co_await MoveCharacterAsync(doorstep);
    co_await SayAt(doorstep, wish);
    co_await OpenWindowCommand->ExecuteAndWaitClosed<UpgradeHouseWindowModel>();
    co_await Builder->UpdateBuildingViewAwaitable(
        BuildingType::Home, CommonExtensions::ToEnum<CameraZoom>(view.zoomMagnitude), view.zoomTime);

    Log().Info("OnHomeUpgradedAsync");
    Analytics->LogMainBuildingLevelUpEvent(Progression->GetLastLevelAttempts());
    const glm::vec3 lawn = Home().MainCharacterPosition();
    co_await MoveCharacterAsync(lawn);
    Log().Info("PlayCharacterAnimation");
    // Not awaited, so she cheers while she says the lines below.
    Animations->ExecuteAsync<SingleTimeSkeletonClipPlayer>(CharacterType::Girl,
                                                           MapCharacterAnimationType::Happy);
    co_await SayAt(lawn, joy);
}

} // namespace Tallow
