#pragma once

#include "data/BoardTypes.h"
#include "data/WorkerInfo.h"
#include "platform/core/Delegate.h"

/// What the windows of workers, amulets and bonuses are opened with, in the town and in a level.
namespace Tallow {

struct SupportWorkerWindowModelData {
    /// None: the worker's own support building.
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    Tallow::WorkerInfo WorkerInfo;
    /// He is hired from inside a level.
    bool IsGameSession = false;
    Delegate<void()> OnHide, HireCallback;
    std::string Source;
    /// The window presents his building: a new one, or with `IsUpdate` a new stage.
    bool BuildMode = false;
    std::string OkButtonText;
    bool CloseButtonDisabled = false, IsUpdate = false;
};

/// The terms of an amulet that is offered after a lost attempt.
struct AdvantageOfferModelData {
    bool Active = false;
    int Price = 0;
    bool Sale = false;
};

struct ActivateAmuletWindowModelData {
    BuildingType Type = BuildingType::None;
    AdvantageOfferModelData OfferData;
    bool DisableCloseButton = false;
    /// The player has tapped the amulet.
    bool ManualCall = false;
    /// After a purchase; the second also when an offer is closed.
    Delegate<void()> ActivateCallback, OfferAction;
    std::string Source;
};

struct BonusSelectModelData {
    Tallow::BonusType BonusType{};
    Delegate<void()> OnBuyAction;
};

} // namespace Tallow
