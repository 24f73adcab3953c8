/*
 * Heats stoves and lets them throw cookies onto the board. StoveStepWork only sets a state.
 * StoveActivateWork runs Fire, which plays the glove if it was used, awaits the stove's throw in
 * Heat, then runs one Throw per cookie side by side and releases board and bonuses after the last.
 * The locks are set by a second task alongside.
 */
#include "match3/works/obstacles/StoveWorks.h"

#include "match3/board/AnimatorNames.h"
#include "match3/board/FieldSound.h"
#include "match3/board/cells/StoveCellView.h"
#include "match3/board/motion/RainbowGameTweenManager.h"

namespace Tallow {

void StoveStepWork::Start() {
    if (auto* stove = LayerAt<StoveCellView>(_index)) stove->ToState(_step);
    _isDone = true;
}

void StoveActivateWork::Start() {
    auto* stove = LayerAt<StoveCellView>(_command->Index);
    // A step skips a missing stove, but here all that follows needs one.
    if (!stove) throw NotFoundError("There is no stove at " + _command->Index.ToString());
    Run(Fire(*stove));
    TutorialController->OnUsedBonus.Raise();
}

Task<> StoveActivateWork::Fire(StoveCellView& stove) {
    Task<> locking = SetBonusActive(); // ends with the work: no lock comes after that
    // Read before Heat sets the state to 0: with the glove, a stove at 2 goes to 0 for the throw
    // and back to 2.
    int heat = stove.State();
    if (_command->BonusUsed) co_await UseGlove(stove);
    co_await Heat(stove);
    if (_command->BonusUsed) stove.ToState(heat); // the glove uses up none of it

    PlayFieldSound(AudioClipNames::CookiesThrow);
    std::vector<Task<>> cookies;
    // The size before the push is the cookie's number, so the first starts from position 0 and the
    // second from 1.
    for (const auto& cookie : _command->Slots)
        cookies.push_back(Throw(stove.GetCookiePosition(cookies.size()), cookie));
    co_await AllOf(std::move(cookies));
    _command->BonusUsed ? BonusesProvider->Deactivate() : BonusesProvider->Unlock();
    _gameField.Unlock();
}

/// After a moment, so that the end of the glove's aiming doesn't lift the locks again.
Task<> StoveActivateWork::SetBonusActive() {
    co_await RealMilliseconds(150);
    _gameField.Lock();
    BonusesProvider->Lock();
}

Task<> StoveActivateWork::UseGlove(StoveCellView& stove) {
    _gameField.Unlock();
    PlayFieldSound(AudioClipNames::OvengloveUsed);
    SceneObject& glove = Instantiate("Match3/Bonuses/Mitten", &_gameField.Transform());
    glove.SetPosition(stove.Transform().Position());
    SkeletonPlayer player(glove.GetInChildren<Skeleton>());
    co_await player.Play("animation");
    glove.Destroy();
}

Task<> StoveActivateWork::Heat(StoveCellView& stove) {
    stove.ToState(0);
    co_await stove.Wait();
    Completion<> thrown;
    // Subscribed before Reset, so that a throw raised at once isn't missed. The subscription lives
    // until this task ends, just after the throw.
    Subscription listening = stove.OnThrow.Subscribe([thrown] { thrown.Set(); });
    stove.Reset();
    _gameField.OnUserAction();
    co_await thrown;
}

Task<> StoveActivateWork::Throw(glm::vec3 from, const QuillEngine::CreatableSlot& cookie) {
    Index2D index = cookie.Position;
    Completion<> landed;
    // The flight is drawn in UI coordinates, so both ends are converted from the world. Its
    // callback ends the wait below.
    RainbowGameTweenManager::Instance()->CookieThrow(
        CamerasContainer->WorldToUI(from), CamerasContainer->WorldToUI(CellAt(index)->Transform().Position()),
        [landed] { landed.Set(); });
    co_await landed;
    // The order matters: the old chip is counted while it still exists, then destroyed, and only
    // then does the cookie take the place. An empty place simply gets the cookie.
    if (ISlotView* old = SlotAt(index)) CountForGoals(*old, index);
    DestroySlot(index);
    AddSlotView(cookie)->SetTrigger(AnimatorTriggerTypes::Land);
}

} // namespace Tallow
