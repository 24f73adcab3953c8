/*
 * Ties each window's model class to its opening data and its name at compile time, with nothing
 * but declarations. The opening command takes the type of its argument from `Data`; the factory
 * files makers under `Name`, and `IWindowModel::Is` compares it with the name of the running
 * object's class. A new window therefore needs a row here and a `Register` call in the factory,
 * which refuses to compile if the model doesn't take the row's data.
 */
#pragma once
#include <string_view>

/// All windows of the game, for those who open them or tell them apart: they need the row and the opening
/// record, never the model. `app/dependencies/WindowDependencies.cpp` says how each model is made.
namespace Tallow {

// Declared but not defined, so that opening or registering a model without a row fails to compile.
// A second row for the same model fails too, as it would define the specialization twice.
template <class Model>
struct WindowOf;

/// A row: the model, and what it is opened with.
#define WINDOW(Model, OpeningData)                                                                           \
    class Model;                                                                                             \
    template <>                                                                                              \
    struct WindowOf<Model> {                                                                                 \
        using Data = OpeningData;                                                                            \
        static constexpr std::string_view Name = #Model;                                                     \
    }

// An enum class without a stated base is an `int`, so this declaration is enough to pass it by
// value. The definition elsewhere must keep that base.
enum class ConnectionType;

// Messages
WINDOW(MessageBoxWindowModel, struct MessageBoxWindowModelData);
WINDOW(NoConnectionWindowModel, ConnectionType);
// `void` means that there is no data: such a window is opened as `Execute<SoonWindowModel>()`, and
// the overloads that take data drop out.
WINDOW(SoonWindowModel, void);
// The word `struct` inside a row also declares the type in this namespace, which saves an include.
// It stays incomplete here, so whoever opens the window must include its definition.
WINDOW(EnableNotificationWindowModel, struct EnableNotificationWindowModelData);
WINDOW(UpdateAppWindowModel, bool);
WINDOW(UpdateLetterWindowModel, struct UpdateLetterData);
WINDOW(UserBannedWindowModel, void);
WINDOW(RateUsWindowRewardModel, struct RateUsWindowModelData);
WINDOW(RateUsEstimateWindowModel, struct RateUsEstimateModelData);

// Settings and account
WINDOW(SettingsWindowModel, void);
WINDOW(LocalizationWindowModel, void);
WINDOW(UserNameWindowModel, void);
WINDOW(TermOfUseWindowModel, void);
WINDOW(HelpWindowModel, struct HelpSystemWindowModelData);
WINDOW(ConfirmRemoveWindowDataModel, void);
WINDOW(ReinstallAppWindowModel, void);
WINDOW(ResetProfileWindowModel, struct ResetProfileWindowModelData);
WINDOW(SyncWindowModel, struct SyncWindowData);
WINDOW(SaveProgressWindowModel, struct SaveProgressWindowModelData);
WINDOW(ForceFbWindowModel, struct ForceWindowModelData);
WINDOW(ForceFbConfirmWindowModel, void);
// A plain value works like a record: `Execute<AskWindowModel>(3)` hands 3 to the model's `SetData`
// before `Init`. The call without an argument compiles as well, but then `SetData` isn't called.
WINDOW(AskWindowModel, int);
WINDOW(SendWindowModel, int);

// A level
WINDOW(StartLevelWindowModel, struct StartLevelWindowModelData);
WINDOW(BuyBoosterWindowModel, struct BuyBoosterWindowModelData);
WINDOW(UnlockedBoosterWindowModel, struct UnlockedBoosterWindowModelData);
WINDOW(StartGameWindowModel, struct StartGameWindowModelData);
WINDOW(BuyBonusWindowModel, struct BuyBonusWindowModelData);
// Shares its record with the row above. Rows may do so, because windows are told apart by name and
// not by data.
WINDOW(BuyBonusOfferWindowModel, struct BuyBonusWindowModelData);
WINDOW(PurchaseMovesWindowModel, struct PurchaseMovesModelData);
WINDOW(ExitWindowModel, struct ExitWindowModelData);
WINDOW(M3FailedWindowModel, void);

// The town
WINDOW(HomeWindowModel, int);
WINDOW(UpgradeHouseWindowModel, void);
WINDOW(NewBuildingWindowModel, struct NewBuildingData);
WINDOW(NewDecorationWindowModel, struct NewDecorationWindowModelData);
WINDOW(UnlockAreaWindowModel, struct UnlockAreaWindowData);
WINDOW(AchievementsDoneWindowModel, struct AchievementDoneWindowModelData);
WINDOW(SupportWorkerWindowModel, struct SupportWorkerWindowModelData);
WINDOW(BonusGeneratorWindowModel, struct BonusGeneratorWindowModelData);
WINDOW(ActivateAmuletWindowModel, struct ActivateAmuletWindowModelData);
// Opened with the same record as `ActivateAmuletWindowModel`, yet `IsWorkerWindow` doesn't count
// it, since that asks for the exact name.
WINDOW(OfferAmuletWindowModel, struct ActivateAmuletWindowModelData);
WINDOW(DailyBonusWindowModel, struct DailyBonusWindowModelData);
WINDOW(TreasureWindowModel, struct TreasureWindowModelData);
WINDOW(TreasureReadyWindowModel, void);

// Gold, lives and offers
WINDOW(BankWindowModel, struct BankWindowData);
WINDOW(AddLifesWindowModel, void);
WINDOW(NotEnoughMoneyWindowModel, void);
WINDOW(FirstDiscountWindowModel, struct FirstDiscountWindowModelData);
// This record serves four rows, each of which needs its own registration: a maker for one doesn't
// make the others.
WINDOW(OfferWindowModel, struct OfferWindowModelData);
WINDOW(StartBundleOfferWindowModel, struct OfferWindowModelData);
WINDOW(OneTimeStartBundleWindowModel, struct OfferWindowModelData);
WINDOW(HalloweenBundleOfferWindowModel, struct OfferWindowModelData);
WINDOW(DiscardOfferWindowModel, struct DiscardOfferWindowModelData);
WINDOW(BoosterOfferWindowModel, struct BoosterOfferWindowModelData);
WINDOW(BoosterSelectWindowModel, struct BoosterSelectWindowModelData);
WINDOW(BonusSelectWindowModel, struct BonusSelectModelData);
WINDOW(CumulativeOfferIntroWindowModel, void);
WINDOW(CumulativeOfferInfoWindowModel, void);
WINDOW(CashVaultIntroWindowModel, void);
WINDOW(CashVaultInfoWindowModel, void);

// Events
WINDOW(AnnouncementEventWindowModel, struct AnnouncementEventModelViewData);
WINDOW(BoosterEventIntroWindowModel, void);
WINDOW(BoosterEventInfoWindowModel, void);
WINDOW(BoosterEventRatingWindowModel, struct GroupEventsRatingWindowModelData);
WINDOW(WinnersEventIntroWindowModel, void);
WINDOW(WinnersEventRatingWindowModel, struct GroupEventsRatingWindowModelData);
WINDOW(CookingEventIntroWindowModel, void);
WINDOW(CookingEventInfoWindowModel, void);
WINDOW(CookingEventFinishWindowModel, void);
WINDOW(StartEventLevelWindowModel, struct StartEventLevelWindowModelData);

// For developers
WINDOW(CheckpointsWindowModel, void);
// Takes the record of the real rating window but has a name of its own, so
// `Is<BoosterEventRatingWindowModel>()` is false for it.
WINDOW(FakeBoosterEventRatingWindowModel, struct GroupEventsRatingWindowModelData);
WINDOW(FakeWinnersEventRatingWindowModel, struct GroupEventsRatingWindowModelData);

} // namespace Tallow
