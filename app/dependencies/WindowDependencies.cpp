/*
 * Registers the game's windows, together with the screen objects and the input they work beside,
 * in groups for different scopes. MakeWindowModelsFactory builds the table of window models, and
 * BuildWindows gives it to the container along with the commands that open and close windows and
 * show popups. The functions after it cover single scenes: the fade screens, the town's extras and
 * the input objects. None of them resolves anything; they only add registrations.
 */
#include "app/dependencies/WindowDependencies.h"

#include "devtools/checkpoints/CheckpointsWindow.h"
#include "economy/bank/BankWindow.h"
#include "economy/coupons/CumulativeOfferWindows.h"
#include "economy/discount/FirstDiscountWindow.h"
#include "economy/vault/CashVaultWindows.h"
#include "economy/windows/BundleWindows.h"
#include "economy/windows/DiscardOfferWindow.h"
#include "economy/windows/OfferWindow.h"
#include "events/announcements/AnnouncementEventWindow.h"
#include "events/group/rating/RatingWindowModels.h"
#include "events/group/windows/BoosterEventWindows.h"
#include "events/group/windows/WinnersEventIntroWindow.h"
#include "events/kitchen/CookingEventWindows.h"
#include "match3/session/bonuses/BuyBonusWindows.h"
#include "match3/session/leaving/ExitWindow.h"
#include "match3/session/leaving/GameFailedWindow.h"
#include "match3/session/leaving/PurchaseMovesWindow.h"
#include "match3/session/offers/BonusSelectWindow.h"
#include "match3/session/offers/BoosterOfferWindows.h"
#include "match3/session/offers/BuyBoosterWindow.h"
#include "match3/session/start/StartGameWindow.h"
#include "platform/interface/EventSystem.h"
#include "toolkit/fx/FXBuffer.h"
#include "toolkit/fx/NightRenderer.h"
#include "toolkit/input/BasicInputGesters.h"
#include "toolkit/input/InputSystem.h"
#include "town/account/SaveProgressWindow.h"
#include "town/account/prompt/ForceFbConfirmWindow.h"
#include "town/account/prompt/ForceFbWindow.h"
#include "town/achievements/AchievementDoneWindow.h"
#include "town/amulets/windows/AmuletWindows.h"
#include "town/boosters/UnlockedBoosterWindow.h"
#include "town/gifts/daily/DailyBonusWindow.h"
#include "town/gifts/letter/UpdateLetterWindow.h"
#include "town/gifts/rating/RateUsWindows.h"
#include "town/gifts/treasure/TreasureWindows.h"
#include "town/help/HelpWindow.h"
#include "town/settings/ConfirmRemoveWindow.h"
#include "town/settings/SettingsWindow.h"
#include "town/windows/buildings/HomeWindows.h"
#include "town/windows/buildings/NewBuildingWindow.h"
#include "town/windows/buildings/NewDecorationWindow.h"
#include "town/windows/buildings/UnlockAreaWindow.h"
#include "town/windows/friends/FriendsWindows.h"
#include "town/windows/lives/AddLifesWindow.h"
#include "town/windows/lives/NotEnoughMoneyWindow.h"
#include "town/windows/start/StartEventLevelWindow.h"
#include "town/windows/start/StartLevelWindowModel.h"
#include "town/windows/system/EnableNotificationWindow.h"
#include "town/windows/system/LocalizationWindow.h"
#include "town/windows/system/MessageBoxWindow.h"
#include "town/windows/system/NoConnectionWindow.h"
#include "town/windows/system/NoticeWindows.h"
#include "town/windows/system/SyncWindow.h"
#include "town/windows/system/TermOfUseWindow.h"
#include "town/windows/system/UpdateAppWindow.h"
#include "town/windows/system/UserNameWindow.h"
#include "town/workers/windows/BonusGeneratorWindow.h"
#include "town/workers/windows/SupportWorkerWindow.h"
#include "ui/loading/FadeScreenView.h"
#include "ui/screens/Screens.h"
#include "ui/windows/CloseWindowCommand.h"
#include "ui/windows/OpenWindowCommand.h"
#include "ui/windows/ShowPopupCommand.h"
#include "ui/windows/WindowViewsContainer.h"
#include "ui/windows/WindowsWarmUp.h"
#include "ui/windows/WorldRenderSwitcher.h"

namespace Tallow {

/// A line for each row of the catalogue that can be opened.
static std::shared_ptr<WindowModelsFactory> MakeWindowModelsFactory() {
    // The factory is filled completely before it is returned, so whoever receives it sees the
    // whole table. Each row passes nothing but the model's type, so whatever the factory uses to
    // tell windows apart has to come from the type itself. A new window model needs its header
    // included above and a row here.
    auto windows = std::make_shared<WindowModelsFactory>();
    // The rows follow the alphabetical order of the class names, which makes a missing or doubled
    // one easy to spot. By that order UnlockAreaWindowModel stands before
    // UnlockedBoosterWindowModel, because a capital A sorts before a small e.
    windows->Register<AchievementsDoneWindowModel>();
    windows->Register<ActivateAmuletWindowModel>();
    windows->Register<AddLifesWindowModel>();
    windows->Register<AnnouncementEventWindowModel>();
    windows->Register<AskWindowModel>();
    windows->Register<BankWindowModel>();
    windows->Register<BonusGeneratorWindowModel>();
    windows->Register<BonusSelectWindowModel>();
    windows->Register<BoosterEventInfoWindowModel>();
    windows->Register<BoosterEventIntroWindowModel>();
    windows->Register<BoosterEventRatingWindowModel>();
    windows->Register<BoosterOfferWindowModel>();
    windows->Register<BoosterSelectWindowModel>();
    windows->Register<BuyBonusOfferWindowModel>();
    windows->Register<BuyBonusWindowModel>();
    windows->Register<BuyBoosterWindowModel>();
    windows->Register<CashVaultInfoWindowModel>();
    windows->Register<CashVaultIntroWindowModel>();
    windows->Register<CheckpointsWindowModel>();
    // This name ends in WindowDataModel and not in WindowModel as most rows do, so a text search
    // for WindowModel passes over it.
    windows->Register<ConfirmRemoveWindowDataModel>();
    windows->Register<CookingEventFinishWindowModel>();
    windows->Register<CookingEventInfoWindowModel>();
    windows->Register<CookingEventIntroWindowModel>();
    windows->Register<CumulativeOfferInfoWindowModel>();
    windows->Register<CumulativeOfferIntroWindowModel>();
    windows->Register<DailyBonusWindowModel>();
    windows->Register<DiscardOfferWindowModel>();
    windows->Register<EnableNotificationWindowModel>();
    windows->Register<ExitWindowModel>();
    // The two Fake models have rows of their own beside BoosterEventRatingWindowModel and
    // WinnersEventRatingWindowModel, so to the factory they are separate windows and not variants
    // of those.
    windows->Register<FakeBoosterEventRatingWindowModel>();
    windows->Register<FakeWinnersEventRatingWindowModel>();
    windows->Register<FirstDiscountWindowModel>();
    windows->Register<ForceFbConfirmWindowModel>();
    windows->Register<ForceFbWindowModel>();
    windows->Register<HalloweenBundleOfferWindowModel>();
    windows->Register<HelpWindowModel>();
    windows->Register<HomeWindowModel>();
    windows->Register<LocalizationWindowModel>();
    windows->Register<M3FailedWindowModel>();
    windows->Register<MessageBoxWindowModel>();
    windows->Register<NewBuildingWindowModel>();
    windows->Register<NewDecorationWindowModel>();
    windows->Register<NoConnectionWindowModel>();
    windows->Register<NotEnoughMoneyWindowModel>();
    windows->Register<OfferAmuletWindowModel>();
    windows->Register<OfferWindowModel>();
    windows->Register<OneTimeStartBundleWindowModel>();
    windows->Register<PurchaseMovesWindowModel>();
    windows->Register<RateUsEstimateWindowModel>();
    // Another name outside the pattern: Reward stands between Window and Model.
    windows->Register<RateUsWindowRewardModel>();
    windows->Register<ReinstallAppWindowModel>();
    windows->Register<SaveProgressWindowModel>();
    windows->Register<SendWindowModel>();
    windows->Register<SettingsWindowModel>();
    windows->Register<SoonWindowModel>();
    windows->Register<StartBundleOfferWindowModel>();
    // This and the next two are easily confused but are separate models. The header
    // StartGameWindow.h lies under match3, while StartEventLevelWindow.h and
    // StartLevelWindowModel.h lie under town.
    windows->Register<StartEventLevelWindowModel>();
    windows->Register<StartGameWindowModel>();
    windows->Register<StartLevelWindowModel>();
    windows->Register<SupportWorkerWindowModel>();
    windows->Register<SyncWindowModel>();
    windows->Register<TermOfUseWindowModel>();
    windows->Register<TreasureReadyWindowModel>();
    windows->Register<TreasureWindowModel>();
    windows->Register<UnlockAreaWindowModel>();
    windows->Register<UnlockedBoosterWindowModel>();
    windows->Register<UpdateAppWindowModel>();
    windows->Register<UpdateLetterWindowModel>();
    windows->Register<UpgradeHouseWindowModel>();
    windows->Register<UserBannedWindowModel>();
    windows->Register<UserNameWindowModel>();
    windows->Register<WinnersEventIntroWindowModel>();
    windows->Register<WinnersEventRatingWindowModel>();
    return windows;
}

void BuildWindows(Container& container) {
    // Passes the function itself and not its result, leaving the call to the container. As the
    // factory is a singleton, all who resolve it work from the same table.
    container.RegisterSingleton<WindowModelsFactory>(MakeWindowModelsFactory);
    container.RegisterSingleton<WindowViewsContainer>();
    // Despite the leading I, this and the next two commands are registered as the named type
    // itself, with no separate implementation given. IBasicInputGesters below is different: there
    // the interface is paired with MobileBasicInputGesters.
    container.RegisterSingleton<IOpenWindowCommand>();
    container.RegisterSingleton<ICloseWindowCommand>();
    container.RegisterSingleton<IShowPopupCommand>();
    container.RegisterLazyTemplateObject<IBasicInputGesters, MobileBasicInputGesters>(
        "MobileBasicInputGesters", "MobileBasicInputGesters", std::numeric_limits<int>::max());
}

// The welcome scene has its screen objects under ScreenSpaceUIWelcome, so its fade screen needs a
// path of its own. The template, FadeScreen, is the one that BuildSceneWindows uses too.
void BuildWelcomeWindows(Container& container) {
    container.RegisterLazyTemplateObject<FadeScreenView>("ScreenSpaceUIWelcome/FadeScreenView", "FadeScreen",
                                                         0);
}

// Match3DependenciesBuilder calls this directly, while the town reaches it through
// BuildTownWindows. A town builder that also called it directly would register the same three
// entries twice.
void BuildSceneWindows(Container& container) {
    container.RegisterLazyTemplateObject<FadeScreenView>("ScreenSpaceUI/FadeScreenView", "FadeScreen", 0);
    container.RegisterLazyTemplateObject<WorldRenderSwitcher>("ScreenSpaceUI/WorldRenderSwitcher",
                                                              "WorldRenderSwitcher", 0);
    container.RegisterSingleton<FXBuffer>();
}

void BuildTownWindows(Container& container) {
    BuildSceneWindows(container);
    container.RegisterLazyTemplateObject<NightRenderer>("ScreenSpaceUI/NightRenderer", "Map/UI/NightRenderer",
                                                        0);
    // The level registers Match3WindowsWarmUpContainer under this same interface, so code that
    // asks for IWindowsWarmUpContainer gets the one that belongs to the scene it runs in.
    container.RegisterSingleton<IWindowsWarmUpContainer, MapWindowsWarmUpContainer>();
    container.RegisterSingleton<ScreensProvider>();
}

// ICustomInput is answered with MobileInput, so callers need not name the platform's class.
// InputSystem and EventSystem are registered by scene path, so a scene whose builder calls this
// has to contain objects named CustomInputSystem and EventSystem.
void BuildWorldInput(Container& container) {
    container.RegisterType<ICustomInput, MobileInput>();
    container.RegisterSingleton<InputRaycaster>();
    container.RegisterSceneObject<InputSystem>("CustomInputSystem");
    container.RegisterSceneObject<EventSystem>("EventSystem");
}

} // namespace Tallow
