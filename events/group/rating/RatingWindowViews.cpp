/*
 * Draws a group's rating as a column of rows, plays the player's climb, counts down to the end and
 * lets the prize box out of the player's row. OnShow clears what an earlier showing left; Init
 * then brings the data, builds the rows and starts the animation and the countdown. The rows are
 * kept by place, counted from 1, and the animations find them that way, so that order must be
 * swapped along with what is on the screen. When time is up, OnTimeOver leads through Finish to
 * the delegate that Init was given.
 */
#include "events/group/rating/RatingWindowViews.h"

#include "events/EventCountdown.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/EngineExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/motion/Animator.h"
#include "server/api/ConnectionReachability.h"
#include "town/awards/screens/WinnersEventInfoScreenView.h"

namespace Tallow {

REGISTER_COMPONENT(BoosterEventRatingWindowView);
REGISTER_COMPONENT(WinnersEventRatingWindowView);

static constexpr float ItemHeight = 120, ElementsMoveTime = 1;
static constexpr int RowsInSight = 5; // and half of the next

void GroupEventRatingWindowView::OnAwake() {
    infoBtn->AddListener([this] { ShowInfo(); });
}

void GroupEventRatingWindowView::OnShow() {
    BaseWindowView::OnShow();
    for (const auto& row : std::exchange(_rows, {})) row->Object().Destroy();
    _myRow = nullptr;
    viewData = {};
    closeButton->Object().SetActive(true);
    infoBtn->Object().SetActive(true);
    timerText->SetValue("");
    const bool isOnline = ConnectionReachability::InternetConnectionOn();
    noInternet->SetActive(!isOnline);
    _spinner->SetActive(isOnline);
    // A climb cut short by hiding may have left the area disabled.
    scrollRect->SetEnabled(true);
    scrollRect->Stop();
    scrollRect->Content()->SetPosition({0, 0});
}

void GroupEventRatingWindowView::OnHide() {
    _showing.Clear();
    _countdown.End();
    // Dropped so that a closed window can't ask for the finish any more.
    _finish = {};
    Tween::KillAll(*scrollRect->Content());
    BaseWindowView::OnHide();
}

void GroupEventRatingWindowView::Init(GroupEventRatingWindowViewData data, Delegate<void()> finish) {
    viewData = std::move(data);
    _finish = std::move(finish);
    _spinner->SetActive(false);
    MakeRows();
    if (!_rows.empty()) noInternet->SetActive(false);

    const auto [to, from] = viewData.Climb;
    const auto isListed = [&](int place) { return MathUtils::IsBetween(place, 1, int(_rows.size())); };
    // The range checks come first because the place is then used as an index. The climb is played
    // only if the player's row really stands at its upper end; otherwise the window just goes to
    // that row.
    if (isListed(from) && isListed(to) && viewData.Items[size_t(to - 1)].IsMy)
        _showing.Run(ShowClimb(from, to));
    else if (_myRow)
        _showing.Run(ShowOwnRow(int(std::ranges::find(_rows, _myRow) - _rows.begin()) + 1));

    // Without an event the timer keeps the blank text from OnShow.
    if (!viewData.End) return;
    _countdown = CountDown(*TimerManager, **timerText, viewData.End, TimeLeft::Short,
                           Bind(this, &GroupEventRatingWindowView::OnTimeOver));
    if (viewData.End() <= ServerTime::UtcNow()) OnTimeOver();
}

void GroupEventRatingWindowView::MakeRows() {
    RectTransform& list = *scrollRect->Content();
    for (const RatingWindowItemData& item : viewData.Items) {
        GroupEventRatingItemView& row = (item.IsMy ? *itemMyPrefab : *itemPrefab).Instantiate(&list.Object());
        _rows.emplace_back(&row);
        // The row has just been added, so the size of the list is its place.
        row.SetData(item, int(_rows.size()));
        // Rows are placed by their middles: the first at -60, the second at -180.
        RectTransform::Of(row.Object()).SetPosition({0, -ItemHeight * (float(_rows.size()) - 0.5f)});
        if (item.IsMy) _myRow = &row;
    }
    list.SetHeight(ItemHeight * float(_rows.size()));
    if (_myRow) _myRow->Object().SetSiblingIndex(int(_rows.size())); // it passes above the others
}

// Trades two entries and redraws their numbers, stars and boxes. It moves nothing on the screen;
// the callers see to the positions. The swap must come first, since RowAt reads the new order.
void GroupEventRatingWindowView::SwapRows(int place, int other) {
    std::swap(_rows[size_t(place - 1)], _rows[size_t(other - 1)]);
    RowAt(place).UpdateData(place);
    RowAt(other).UpdateData(other);
}

Task<> GroupEventRatingWindowView::ShowOwnRow(int place) {
    if (place <= RowsInSight) co_return;
    co_await SnapToElement(place);
    co_await Pulse(place);
}

// The data already shows the result, so the old state is staged first. For a climb from 7 to 4,
// the player's row is put at 7 and the row from there at 4, and then both move back. The rows
// between them stay where they are.
Task<> GroupEventRatingWindowView::ShowClimb(int from, int to) {
    constexpr int Podium = 3;
    const glm::vec3 lower = RowAt(from).Object().LocalPosition();
    RowAt(from).Object().SetLocalPosition(RowAt(to).Object().LocalPosition());
    RowAt(to).Object().SetLocalPosition(lower);
    SwapRows(from, to);

    // For a climb into the first three places the list isn't scrolled to the old place first.
    if (to > Podium) {
        co_await SnapToElement(from);
        co_await Pulse(from);
    }
    co_await ChangePlaceWithAnimation(from, to);
}

Task<> GroupEventRatingWindowView::SnapToElement(int place) {
    co_await RealMilliseconds(300);
    const Tween scrolling = ScrollTo(place, 1.35f);
    co_await scrolling.Over();
}

// Puts the place fifth in sight, with half of the next row below it. The last row has no next one,
// so the list stops half a row earlier: of ten rows, place 8 gives 360, and place 10 gives 540
// instead of 600. Places up to 5 give 0.
Tween GroupEventRatingWindowView::ScrollTo(int place, float seconds) {
    const float halfRow = place == int(_rows.size()) ? 0.5f : 0;
    const float y = ItemHeight * std::max(float(place - RowsInSight) - halfRow, 0.f);
    RectTransform& list = *scrollRect->Content();
    return Tween::Value(list.Position().y, y, seconds, [&list](float now) { list.SetPosition({0, now}); })
        .SetEase(Ease::InOutQuad)
        .SetTarget(list);
}

// The row grows or shrinks and comes back, so the whole takes twice the given seconds.
static Tween SwellOfRow(SceneObject& row, float scale, float seconds) {
    return Tween::Scale(row, {scale, scale, 1}, seconds).SetLoops(2, true);
}

Task<> GroupEventRatingWindowView::Pulse(int place) {
    const Tween swell = SwellOfRow(RowAt(place).Object(), 1.1f, 0.33f);
    co_await swell.Over();
}

// Expects the staged state of ShowClimb, with the player's row still at the old place. Both rows
// move for one second, and each swell has two halves of half a second, so they end together. The
// order is swapped only then, which is when the new numbers appear.
Task<> GroupEventRatingWindowView::ChangePlaceWithAnimation(int from, int to) {
    co_await RealMilliseconds(700);
    scrollRect->SetEnabled(false);
    co_await Seconds(0.3);
    SceneObject &own = RowAt(from).Object(), &passed = RowAt(to).Object();
    ScrollTo(to, ElementsMoveTime); // in step with the row, which so stays in sight
    SwellOfRow(own, 1.15f, ElementsMoveTime / 2);
    SwellOfRow(passed, 0.85f, ElementsMoveTime / 2);
    Tween::LocalMove(passed, own.LocalPosition(), ElementsMoveTime).SetEase(Ease::InOutQuad);
    co_await Tween::LocalMove(own, passed.LocalPosition(), ElementsMoveTime).SetEase(Ease::InOutQuad).Over();
    SwapRows(from, to);
    scrollRect->SetEnabled(true);
}

void GroupEventRatingWindowView::OnTimeOver() {
    const bool isOnline = ConnectionReachability::InternetConnectionOn();
    Log().Info(Format("Tick Finish InternetConnectionOn: {0}", isOnline));
    _countdown.End();
    timerText->SetValue(LocalizationExtensions::Localize("finished_event"));
    // Offline, the window stays as it is and can still be closed, and no finish is asked for.
    if (!isOnline) return;
    LeftIconPanel->DestroyViewByType(IconType());
    closeButton->Object().SetActive(false);
    infoBtn->Object().SetActive(false);
    _showing.Run(Finish());
}

Task<> GroupEventRatingWindowView::Finish() {
    co_await RealMilliseconds(2000);
    // Emptied before the call, so the finish is asked for once even if the end is noticed twice.
    if (const auto finish = std::exchange(_finish, {})) finish();
}

Task<Handle<EventAwardBoxView>> GroupEventRatingWindowView::Shake(int place) {
    co_await RealMilliseconds(1000);
    // The box hangs on the window's parent, not on the window, so its goal is converted from the
    // window's space into the parent's.
    SceneObject& screen = *Object().Parent();
    const Handle<EventAwardBoxView> box = &ratingBoxPrefab->Instantiate(&screen);
    box->SetViewByPlace(place);
    // The new box takes the place of the one in the row, which is hidden so that there don't seem
    // to be two. Without an own row it starts where its template puts it.
    if (_myRow) {
        box->Object().SetPosition(_myRow->GetBoxPosition());
        _myRow->HideBox();
    }
    Animator* animator = box->Object().Get<Animator>();
    co_await EngineExtensions::PlayAwaitable(animator, "RatingBoxShakeAnimation");
    animator->Play("RatingBoxAnimation");
    // The flight lasts as long as the clip, and isn't awaited here.
    Tween::LocalMove(box->Object(), screen.WorldToLocal(Object().LocalToWorld({*_boxGoal, 0})),
                     animator->ClipLength("RatingBoxAnimation"))
        .SetEase(Ease::InOutQuad);
    co_return box;
}

void WinnersEventRatingWindowView::ShowInfo() {
    if (viewData.HideCharacter) viewData.HideCharacter();
    OnWindowFocus(false);
    auto& screen = Screens->Build<WinnersEventInfoScreenView>();
    screen.SetCallback([this] {
        // The window may have been closed while the info screen was up; then neither character nor
        // focus is given back.
        if (!Model() || !Model()->IsOnStack()) return;
        if (viewData.ShowCharacter) viewData.ShowCharacter();
        OnWindowFocus(true);
    });
    Tasks().Run(screen.ShowAsync());
}

} // namespace Tallow
