/*
 * Runs the town's play button: it draws the next level with its coupons, and a press opens the
 * start window after the steps that others have queued. Refresh redraws on new level data; showing
 * the HUD restarts the shine and the coupon animation. An arrow request remembers the level, so
 * that the press can log the end of the same tutorial step.
 */
#include "town/hud/OpenM3Button.h"

#include "framework/commands/WaitLateUpdateCommand.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/scene/Method.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {

REGISTER_COMPONENT(CumulativeCouponItem);
REGISTER_METHOD(CumulativeCouponItem, PlayShowCouponsSound);
REGISTER_COMPONENT(OpenM3Button);

void CumulativeCouponItem::Show(bool isOneTicket) {
    DIContainerShell::BuildUp(*this);
    _isOneTicket = isOneTicket;
    _canPlaySound = true;
    _animator->Play("CumulativeCouponPlayButtonAnimation");
}

void CumulativeCouponItem::PlayShowCouponsSound() {
    if (!std::exchange(_canPlaySound, false)) return;
    Audio->Execute<PlayEffectCommand>(_isOneTicket ? AudioClipNames::CumulativeOfferOneTicketAppear
                                                   : AudioClipNames::CumulativeOfferTwoTicketsAppear);
}

void OpenM3Button::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _arrow->SetActive(false);
    _button->AddListener([this] { Tasks().Run(Press()); });
    Pointers->AddPointerTarget(PointerTarget, *this);
    LevelInfo->InfoUpdated() += Bind(this, &OpenM3Button::Refresh);
    Hud->OnShowHUDEvent += Bind(this, &OpenM3Button::OnHudShown);
    _arrowRequests = EventsBus::Listen<ShowPlayBtnArrowEvent>(Bind(this, &OpenM3Button::ShowArrow));
}

void OpenM3Button::Refresh() {
    const LevelInfoData& info = LevelInfo->Info();
    _levelNumText->SetValue(Format("{0}", info.Level));
    // A LevelType of 0 takes background 1, as 1 does.
    _background->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(
        Format("play_button_map_bg_{0}", std::max(int(info.LevelType), 1))));
    _background->SetNativeSize();
    UpdateCumulativeOfferContent();
}

CumulativeCouponItem* OpenM3Button::Coupons() const {
    const int count = CouponOffer->CouponsAtStake();
    // One coupon picks the hard marker, two or more the super hard one.
    return count == 0 ? nullptr : (count == 1 ? _couponsHard : _couponsSuperHard).Value.Get();
}

void OpenM3Button::UpdateCumulativeOfferContent() {
    for (const auto& marker : {*_couponsHard, *_couponsSuperHard})
        marker->Object().SetActive(marker == Coupons());
}

void OpenM3Button::OnHudShown() {
    _shine->OwnMaterial().SetFloat("_StartTime", float(Clock::Time()));
    if (CumulativeCouponItem* coupons = Coupons()) coupons->Show(*_couponsHard == coupons);
}

void OpenM3Button::ShowArrow() {
    _currentLevel = LevelInfo->Info().Level;
    LogArrowStep("start");
    _arrow->SetActive(true);
}

void OpenM3Button::LogArrowStep(const std::string& reason) {
    constexpr int TutorialLevel = 31, TutorialStep = 57;
    // A press sets the level back to 0, so a later press without a new arrow logs no finish.
    if (_currentLevel == TutorialLevel) Analytics->LogTutorialEvent(TutorialStep, reason);
}

Task<> OpenM3Button::Press() {
    if (IsClickLocked() || std::exchange(_isPressing, true)) co_return;
    // Serves as a guard: its end frees the button on each way out from here, also when a step
    // throws. The handle is checked because the button may be destroyed during a wait.
    const Subscription pressing([button = Handle(this)] {
        if (button) button->_isPressing = false;
    });
    OnClickBeforeDelay_Event.Raise();
    // Goes by index, since a step that adds another can move the vector's storage and end its
    // iterators; the added one runs in this same press.
    for (size_t index = 0; index < _clickDelayers.size(); ++index) {
        const auto step = _clickDelayers[index]; // it may add another
        co_await step();
    }
    LogArrowStep("finish");
    _currentLevel = 0;
    // Cleared after all have run; if one throws, they stay for the next press.
    _clickDelayers.clear();
    _arrow->SetActive(false);
    Pointers->OnClick(PointerTarget);
    StartLevelWindowCommand->Open("manual", NoPackage);
}

Task<> OpenM3Button::Shake() {
    co_await CommandsExecuter::ExecuteAwaitable<WaitLateUpdateCommand>(Handle(&Object()), {});
    _animator->Play("ShakeAnimation");
}

} // namespace Tallow
