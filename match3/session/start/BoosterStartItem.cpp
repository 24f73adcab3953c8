/*
 * Keeps one booster's button in step with its stock, its timer and the player's taps. SetData
 * starts it afresh and usually leaves a routine running, Ticking or SelectAfterDelay, which ends
 * in Select. IsEnabled already answers yes while such a selection is pending, so a quick start
 * doesn't lose the booster. Settle stops the routines and must precede any new state, or an old
 * one would still call Select. OnUpdate looks for purchases made elsewhere and runs the timer of
 * an infinite booster.
 */
#include "match3/session/start/BoosterStartItem.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/localization/LocalizationContainer.h"
#include "match3/session/start/StartWindowsData.h"
#include "platform/core/Waits.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(BoosterStartItem);

using LocalizationExtensions::Localize;

void RefuseWithTooltip(TooltipController& tooltips, SceneObject& item, const std::string& text) {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::TabLocked);
    const RectTransform& rectangle = RectTransform::Of(item);
    // The middle of the upper edge if the pivot is centred across: a height of 100 with a pivot of
    // 0.5 gives 50 above it.
    const glm::vec3 top = item.LocalToWorld({0, rectangle.Size().y * (1 - rectangle.Pivot().y), 0});
    tooltips.Show(StartLevelWindowTooltip{{top, text}}, TooltipRoot::Interface, true);
}

void BoosterStartItem::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _button->Clicked() += Bind(this, &BoosterStartItem::OnTap);
}

void BoosterStartItem::SetData(const BoosterStartItemData& data) {
    _data = data;
    _isEnabled = _packageUpdated = false;
    // Reads _data for the count, so it has to follow the assignment.
    Settle();
    // No routine is started here, so the item stays unselected until a tap or an infinite
    // purchase.
    if (data.IsUnlockedOnThisLevel && !data.IsLocked) {
        EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::UnlockSound);
        return _stateAnimator->Play("Unlocking");
    }
    _stateAnimator->Play(data.IsInfinite ? "Select" : data.IsLocked ? "Locked" : "Unlocked");
    if (data.IsBought)
        Tasks().Run(Ticking());
    else if (!data.IsLocked)
        Tasks().Run(SelectAfterDelay(data.IsSelected));
}

void BoosterStartItem::OnWindowFocus(bool isFocused, int countPackages) {
    // The flag is cleared only when focus returns; losing focus leaves it for later.
    if (!isFocused || !std::exchange(_packageUpdated, false)) return;
    _data.CountPackages = countPackages;
    Settle();
    Tasks().Run(Ticking());
}

void BoosterStartItem::Settle() {
    StopRoutines();
    // The routine that would have cleared this has just been stopped.
    _isAboutToBeSelected = false;
    _tickEffect->SetActive(false);
    ShowCount(_data.CountPackages, _data.CountPackages != 0);
}

// The two arguments are separate because Ticking begins at 0 yet must show a number, not the plus.
void BoosterStartItem::ShowCount(int count, bool hasAny) {
    _infiniteRoot->SetActive(_data.IsInfinite);
    _countBackground->Object().SetActive(!_data.IsInfinite);
    _countBackground->SetSprite(FindSprite(hasAny ? "quantity_blue" : "quantity_green"));
    _plus->SetActive(!hasAny);
    _countLabel->Object().SetActive(hasAny);
    _countLabel->SetValue(std::to_string(count));
}

Task<> BoosterStartItem::Ticking() {
    constexpr double Beat = 0.4;
    _isAboutToBeSelected = true;
    ShowCount(0, true);
    // Three packages show 0, then 1, 2 and 3 at steps of 0.4 seconds, and are selected after one
    // more, 1.6 in all. An infinite booster skips the count.
    for (int count = 1; count <= _data.CountPackages && !_data.IsInfinite; ++count) {
        co_await Seconds(Beat);
        ShowCount(count, true);
        _tickAnimation->Play(*_tickClip);
        // The effect plays on being switched on, so one that is still on must go off first to play
        // again.
        _tickEffect->SetActive(false);
        _tickEffect->SetActive(true);
    }
    co_await Seconds(Beat);
    Select(true);
}

Task<> BoosterStartItem::SelectAfterDelay(bool isSelected) {
    _isAboutToBeSelected = isSelected;
    co_await Seconds(0.3);
    Select(isSelected);
}

void BoosterStartItem::Select(bool isSelected) {
    _isAboutToBeSelected = false;
    if (_data.IsUnlockedOnThisLevel && _isEnabled) return; // the lesson needs it on the board
    // Asks the animator rather than _isEnabled, because SetData plays "Select" for an infinite
    // booster while _isEnabled is still false. Comparing with that would play it twice.
    const bool wasShown = _stateAnimator->State() == "Select";
    _isEnabled = isSelected || _data.IsInfinite;
    if (_isEnabled != wasShown) _stateAnimator->Play(_isEnabled ? "Select" : "Unselect");
    if (isSelected)
        Analytics->LogBoosterSelectEvent(Tallow::PackageType(_data.Index));
    else
        Analytics->LogBoosterDeselectEvent(Tallow::PackageType(_data.Index));
}

void BoosterStartItem::OnTap() {
    // The order matters: a locked booster is refused even with an empty stock, and an infinite one
    // never leads to the shop.
    if (_data.IsLocked)
        return RefuseWithTooltip(*Tooltips, Object(),
                                 Format(Localize("booster_locked_tooltip_key"), _data.UnlockLevel));
    if (_data.IsInfinite)
        return RefuseWithTooltip(*Tooltips, Object(), Localize("infinite_booster_tooltip_key"));
    if (_data.CountPackages == 0)
        return OpenWindowCommand->Execute<BuyBoosterWindowModel>(
            {_data.Index, _icon->Sprite(), Bind(this, &BoosterStartItem::OnPackageBought)});
    // Drops a pending selection. As _isEnabled is still false during that delay, a tap then
    // selects at once.
    Settle();
    if (!_isEnabled)
        EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::SelectBoosterItem);
    Select(!_isEnabled);
}

void BoosterStartItem::TakeOverPurchases() {
    // While a purchase awaits its count-up, or that is running, the label must not jump ahead to
    // the final number.
    if (_packageUpdated || _isAboutToBeSelected) return;
    BoosterData& owned = UserData->boostersData;
    // Only a rise is taken over, so charging the booster at the start of a level doesn't change
    // the label.
    if (const int count = owned.GetCountPackages(_data.Index); count > _data.CountPackages) {
        _data.CountPackages = count;
        ShowCount(count, true);
    }
    if (_data.IsInfinite || !owned.IsBoosterInfinite(_data.Index)) return;
    // Set before Settle, whose ShowCount uses it to switch from the number to the timer.
    _data.IsInfinite = true;
    Settle();
    Select(true);
}

void BoosterStartItem::OnUpdate() {
    TakeOverPurchases();
    if (!_data.IsInfinite) return;
    const int left = UserData->boostersData.GetBoosterTimer(_data.Index) - ServerTime::ToUnixTimeSeconds();
    if (left < 1) {
        // With IsBought cleared too, SetData doesn't count up the old purchase again.
        _data.IsInfinite = _data.IsBought = false;
        return SetData(_data);
    }
    // 3725 seconds left show as 01:02:05, and 125 as 02:05, without the hours.
    const int hours = left / 3600 % 24, minutes = left / 60 % 60, seconds = left % 60;
    _timerLabel->SetValue(hours == 0 ? Format("{0:00}:{1:00}", minutes, seconds)
                                     : Format("{0:00}:{1:00}:{2:00}", hours, minutes, seconds));
}

} // namespace Tallow
