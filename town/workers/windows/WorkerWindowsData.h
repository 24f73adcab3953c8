#pragma once
#include "data/WorkerInfo.h"
#include "framework/timers/TimerData.h"
#include "ui/controls/BuyButton.h"

namespace Tallow {

struct Sprite;

enum class BonusGeneratorOfferState { None, ActiveOne, ActiveSale, NonActiveOne, NonActiveSale };

struct BonusGeneratorWindowModelData {
    Tallow::WorkerInfo WorkerInfo;
    bool WorkerActive = false;
    BonusGeneratorOfferState OfferState = BonusGeneratorOfferState::None;
    int OfferPrice = 0;
    bool CloseButtonDisabled = false;
    /// Once he is hired and at work; when the window is left without a hire; whenever it has hidden.
    Delegate<void()> HireCallback, CloseCallback, OnHide;
    std::string OkButtonText;
};

struct BonusOfferData {
    bool Active = false, Sale = false;
    int OldPrice = 0;
};

/// What the windows of both kinds of workers show.
struct WorkerWindowViewData {
    std::string Title, DescriptionText, OkButtonText;
    BuyButtonData TemporalHireData, EternalHireData;
    std::shared_ptr<const Sprite> BannerSprite;
    Tallow::WorkerInfo WorkerInfo;
    Tallow::TimerData TimerData;
    BonusOfferData OfferData;
    bool ShowTimer = false, CloseButtonDisabled = false;
    /// He is a gift.
    bool Free = false;
    Delegate<void()> HireCallback;
};

struct SupportWorkerWindowViewData : WorkerWindowViewData {
    std::string Source;
    bool IsGameSession = false, BuildMode = false;
    /// The gift hasn't been taken yet, and OK does that.
    bool OkHires = false;
};

struct BonusGeneratorWindowViewData : WorkerWindowViewData {
    std::shared_ptr<const Sprite> BonusSprite;
    Delegate<void()> CloseCallback;
};

} // namespace Tallow
