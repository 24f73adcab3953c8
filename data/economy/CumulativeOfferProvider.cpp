/*
 * Drives the coupon book by its saved status. Visits of the town wake it, a hard level activates
 * it, wins fill it, and StartTimeLimit begins the sale. A tick each second also checks whether the
 * sale is over, so it can end between visits. After a purchase or an expiry, FallAsleep starts the
 * round again.
 */
#include "data/economy/CumulativeOfferProvider.h"

#include "data/config/DataHolder.h"
#include "data/economy/PackageContents.h"
#include "framework/core/ServerTime.h"

namespace Tallow {

CumulativeOfferProvider::CumulativeOfferProvider() : FillingOfferProvider(PackageContents::CouponsProduct) {}

void CumulativeOfferProvider::OnInjected() {
    // The base subscribes to the purchases here; without this call OnBought would never run.
    FillingOfferProvider::OnInjected();
    _ticks = Timers->OnSecondTick.Subscribe([this] { ExpireIfOver(); });
}

CumulativeOfferConfig CumulativeOfferProvider::Config() {
    if (const auto config = DataHolder::Instance().TryGetData<CumulativeOfferConfig>()) return *config;
    throw NotFoundError("Can't get data from cumulativeOfferConfig.json");
}

int CumulativeOfferProvider::TimeLeft() const {
    return Saved().OfferTimeLimit() - ServerTime::ToUnixTimeSeconds();
}

bool CumulativeOfferProvider::CanEventWorkOnLevel() const {
    const LevelType type = LevelInfo->Info().LevelType;
    return (type == LevelType::Hard || type == LevelType::SuperHard) && !IsKitchenLevel() &&
           !StoryEnd->IsReached();
}

bool CumulativeOfferProvider::OfferInProgress() const {
    return Status() == CumulativeOfferStatus::InProgress && CanEventWorkOnLevel();
}

int CumulativeOfferProvider::CouponsAtStake() const {
    if (!OfferInProgress()) return 0;
    // OfferInProgress has let only Hard and SuperHard through, so whatever isn't Hard is
    // SuperHard.
    return LevelInfo->Info().LevelType == LevelType::Hard ? 1 : 2;
}

bool CumulativeOfferProvider::CanActivate() const {
    return Status() == CumulativeOfferStatus::ReadyToActivate &&
           UserData->playerData.GetLevel() >= Config().level && CanEventWorkOnLevel();
}

bool CumulativeOfferProvider::IsNew() const {
    const bool isUnseen = Status() == CumulativeOfferStatus::InProgress && !Saved().AlreadyAppeared();
    // A stuck book isn't announced, and a waiting one counts as new only on a level where it could
    // start.
    return (isUnseen && !IsStuck()) || (CanActivate() && !Saved().IntroWindowOpened());
}

void CumulativeOfferProvider::UpdateCumulativeOfferParams() {
    // This leaves the status at Expired, not Sleep, so a sale that ends here isn't woken in the
    // same call.
    ExpireIfOver();
    if (Status() == CumulativeOfferStatus::Sleep &&
        Saved().NextEventFireTime() <= ServerTime::ToUnixTimeSeconds())
        Saved().SetCumulativeOfferStatus(CumulativeOfferStatus::ReadyToActivate);
}

void CumulativeOfferProvider::TryToActivateEvent() {
    if (!CanActivate()) return;
    Saved().SetCumulativeOfferStatus(CumulativeOfferStatus::InProgress);
    CanShowReceivedCoins = true;
}

void CumulativeOfferProvider::UpdateCouponsCount() {
    if (OfferInProgress()) AddCoupons(CouponsAtStake());
}

void CumulativeOfferProvider::AddCoupons(int count) {
    CumulativeOfferData& book = Saved();
    // A full book takes no more coupons. The last sum isn't cut: 9 of 10 and a win worth 2 make
    // 11, hence the comparisons by order and not by equality.
    if (book.CurrentCouponsCount() >= CouponsCount()) return;
    book.SetCurrentCouponsCount(book.CurrentCouponsCount() + count);
    if (book.CurrentCouponsCount() < CouponsCount()) return;
    book.SetIntroWindowOpened(false);
    book.SetCumulativeOfferStatus(CumulativeOfferStatus::ReadyToComplete);
}

void CumulativeOfferProvider::StartTimeLimit() {
    Saved().SetOfferTimeLimit(ServerTime::In(TimeLimit()));
    Saved().SetCumulativeOfferStatus(CumulativeOfferStatus::Complete);
}

void CumulativeOfferProvider::ExpireIfOver() {
    // Runs at every tick; once the status is Expired the first check ends it, so the change is
    // saved only once.
    if (Status() != CumulativeOfferStatus::Complete || TimeLeft() > 0) return;
    Saved().SetIntroWindowOpened(false);
    Saved().SetCumulativeOfferStatus(CumulativeOfferStatus::Expired);
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

void CumulativeOfferProvider::FallAsleep() {
    Saved().ResetValues(ServerTime::In(EventInterval()));
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

} // namespace Tallow
