/*
 * Runs a rating window from its opening to its close, and finishes an ended event on the way. Show
 * starts one task for the character and one that fetches the ranking and hands the view its
 * callbacks. One of these starts Finish, which settles the place with the server, shows the award
 * and publishes the outcome. `_isFinishing` decides who publishes: Hide after a plain close,
 * Finish otherwise.
 */
#include "events/group/rating/BaseGroupEventRatingWindowModel.h"

#include "events/EventCountdown.h"
#include "framework/events/EventAwaiter.h"
#include "server/api/ConnectionReachability.h"
#include "server/api/ReportFailure.h"
#include "server/api/ServerRequestConveyorDecorator.h"
#include "town/windows/system/SystemWindowsData.h"
#include "ui/awards/AwardEvents.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

void BaseGroupEventRatingWindowModel::Show() {
    Log().Info("Show");
    WindowModelBase::Show();
    if (!_view) return;
    // He has a scope of his own, so that he can be stopped and started again while the list is
    // still loading.
    _cheering.Run(ShowCharacter());
    Tasks().Run(ShowList());
}

void BaseGroupEventRatingWindowModel::Hide() {
    Log().Info("Hide");
    WindowModelBase::Hide();
    // His task ends before he is hidden, so that it can't bring him back.
    _cheering.Clear();
    HideCharacter();
    // A finish closes the window before its outcome is known, so it publishes later by itself.
    if (!_isFinishing) EventsBus::Publish(FinishGroupEventEvent{EventType, false});
}

Task<> BaseGroupEventRatingWindowModel::ShowList() {
    GroupEventRatingWindowViewData data = co_await Fetch();
    for (RatingWindowItemData& item : data.Items)
        if (item.IsMy) item.Name = UserDataContainer->playerData.PlayerName();
    data.Climb = _climb;
    data.ShowCharacter = [this] { _cheering.Run(ShowCharacter()); };
    data.HideCharacter = [this] {
        _cheering.Clear();
        HideCharacter();
    };
    _view->Init(std::move(data), [this] { FinishEvent(); });
}

Task<GroupEventRatingWindowViewData> BaseGroupEventRatingWindowModel::Fetch() {
    const BaseGroupEventsDataProvider& event = Server().BaseGroupEventsProvider();
    GroupEventRatingWindowViewData data;
    // Offline the list stays empty, but the end is still filled in below if the current event is
    // known.
    if (ConnectionReachability::InternetConnectionOn()) {
        co_await Server().GetData(false);
        Log().Info("Init eventData: " + ToJson(Server().Data()));
        for (const auto& [id, score] : Server().Ranking()) {
            // Read inside the loop, so an empty ranking never touches `last`.
            const LastEventData& group = *Server().Data()->last;
            const std::string uid = group.fbIds.ValueOr(id, "");
            data.Items.push_back({.IsMy = id == Server().UserId(),
                                  .Name = group.names.ValueOr(id, ""),
                                  .Uid = uid,
                                  .PictureUrl = event.EventUserData().GetPicturePath(uid),
                                  .Score = score,
                                  .BoosterType = BoosterType()});
        }
    }
    if (event.Events().contains(event.CurrentEventId())) data.End = EndOfCurrent(event);
    co_return data;
}

void BaseGroupEventRatingWindowModel::FinishEvent() {
    // Set before the task starts, since Finish leads to Hide, which would otherwise publish a
    // false of its own. The shared pointer keeps the model alive until Finish is over, well after
    // the window has closed.
    _isFinishing = true;
    _view->Tasks().Run(Finish(shared_from_this())); // the view lasts as long as the town
}

Task<> BaseGroupEventRatingWindowModel::Finish(std::shared_ptr<IWindowModel> self) {
    co_await CloseInfo();
    // Read once: a connection lost during the finish doesn't bring up the window about it.
    const bool isOnline = ConnectionReachability::InternetConnectionOn();
    bool isFinished = false;
    if (isOnline) isFinished = co_await TryToFinish();
    // TryToFinish closes the window itself before the award. This call serves the other ways:
    // offline, a town yet to be chosen, an event settled before, a failure.
    Close();
    if (!isOnline) OpenWindowCommand->Execute<NoConnectionWindowModel>(ConnectionType::internet);
    EventsBus::Publish(FinishGroupEventEvent{EventType, isFinished});
}

Task<> BaseGroupEventRatingWindowModel::CloseInfo() {
    const auto top = WindowsController::Current()->GetTopWindow();
    // Closes the info window only if it is on top; any other window there is left alone.
    if (top && top->Is<BoosterEventInfoWindowModel>()) co_await ICloseWindowCommand().ExecuteAwaitable();
}

Task<bool> BaseGroupEventRatingWindowModel::TryToFinish() {
    // Put together first, so that a failure is reported with the event as it was when the finish
    // began.
    const std::string log = GetLog();
    Log().Info(log);
    try {
        const Prizes prizes = GetPrizes(); // before the upload, which may bring another configuration
        if (co_await IsTownOutdated()) {
            Log().Info("The award waits until he has chosen his town");
            co_return false;
        }
        const std::optional<int> place = co_await Settle(prizes);
        // Settled before: nothing is left to give or show, but the event counts as finished.
        if (!place) co_return true;
        Log().Info(Format("my place is {0}", *place));
        const Handle<EventAwardBoxView> box = co_await _view->Shake(*place);
        Close();
        if (const auto data = RatingAwardData::Of(prizes.Rules, prizes.PedestalId, *place)) {
            RatingAward award;
            award.SetData(*data);
            award.SetAwardBoxView(box);
            // Begins to listen before the screen is shown, so that a hide during ShowAsync isn't
            // missed.
            Task<> hidden = EventAwaiter<AwardScreenHideEvent>().Await();
            co_await award.ShowAsync();
            co_await hidden;
            Log().Info("AwardScreenHide");
        }
        // Reached with or without an award; the handle tells whether there is still a box to
        // remove.
        if (box) box->DestroyBox();
        co_return true;
    } catch (const NotFoundAccessTokenException&) {
        ReportFailure(Log(), "Failed to finish event: " + log + ", NotFoundAccessTokenException: ");
        AccessTokenReseter->ResetToken();
    } catch (...) {
        ReportFailure(Log(), "Failed to finish event : " + log + ", Exception: ");
    }
    co_return false;
}

Task<bool> BaseGroupEventRatingWindowModel::IsTownOutdated() {
    constexpr double Patience = 5500; // milliseconds: by then the copy is read, or that has failed
    // Whichever is first ends the wait. The state is then read either way, and only Asking holds
    // up the finish.
    co_await FirstOf(Synchronization->Upload(), RealMilliseconds(Patience));
    co_return Account->State() == AccountState::Asking;
}

Task<std::optional<int>> BaseGroupEventRatingWindowModel::Settle(Prizes prizes) {
    // The prizes are captured by copy, because this method returns the task without awaiting it
    // and its own parameter would be gone. A place without a prize gives nothing.
    return Server().FinishEvent([prizes](int place) {
        if (const auto data = RatingAwardData::Of(prizes.Rules, prizes.PedestalId, place))
            MapAwardsFactory::Build<RatingAward>(*data)->Give();
    });
}

std::string BaseGroupEventRatingWindowModel::GetLog() const {
    const BaseGroupEventsDataProvider& event = Server().BaseGroupEventsProvider();
    // An unknown event yields empty times, so the log can be written regardless.
    const BaseServerEventData times = event.Events().ValueOr(event.CurrentEventId(), {});
    return Format("FinishEvent CurrentEventId: {0},start: {1}, end: {2}, InternetConnectionOn: {3}",
                  event.CurrentEventId(), ToJson(times.start), ToJson(times.end),
                  ConnectionReachability::InternetConnectionOn());
}

} // namespace Tallow
