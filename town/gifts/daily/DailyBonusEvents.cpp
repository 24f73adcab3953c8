/*
 * Brings the daily bonus into a visit to the town. At the start the controller queues either the
 * introduction or today's present, and a processor plays it later. The introduction activates the
 * bonus before its first step, so one that breaks off after that isn't offered again. Both
 * processors open the window through one helper, which lasts until the window is closed.
 */
#include "town/gifts/daily/DailyBonusEvents.h"

#include "data/config/DataHolder.h"
#include "framework/container/DIContainerShell.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "town/gifts/daily/DailyBonusWindow.h"
#include "town/windows/system/EnableNotificationWindow.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

static bool IsWindowOpen() { return WindowsController::IsOpened<DailyBonusWindowModel>(); }

static Task<> ShowDailyBonusWindow(IOpenWindowCommand& windows, std::string source) {
    // A window that is open already isn't opened twice; the caller still waits until it closes.
    if (IsWindowOpen())
        co_return co_await WhileSceneLasts([] { return !IsWindowOpen(); }); // by a tap on the owl
    EventsBus::Publish(DailyBonusSquirrelAction{true});
    const DailyBonusWindowModelData data{source};
    co_await windows.ExecuteAndWaitClosed<DailyBonusWindowModel>(data);
    co_await RealMilliseconds(200);
}

void DailyBonusMapController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void DailyBonusMapController::OnStart() {
    DailyBonusTree& tree = Objects->Get(DailyBonusMapObjectType::Owl);
    _clicks = tree.OnOwlClick.Subscribe([this] { OnOwlClick(); });
    if (Bonus->IsCanActivated()) {
        EventsBus::Publish(DailyBonusSquirrelAction{false});
        EventsBus::Publish(InsertIntoQueueEvent{0,
                                                {.Type = LevelEventType::ActivateDailyBonus,
                                                 .SortingLayer = SortableQueueLayers::ActivateDailyBonus}});
    } else if (Bonus->IsAcivated()) {
        // IsCanGetReward looks for a new day first, so yesterday's present doesn't stand in the
        // way of today's.
        if (Bonus->IsCanGetReward())
            EventsBus::Publish(InsertIntoQueueEvent{0,
                                                    {.Type = LevelEventType::ShowDailyBonusWindow,
                                                     .SortingLayer = SortableQueueLayers::ShowDailyBonus}});
        // Show hides the owl and Idle brings her back, so Idle must come second.
        tree.Show();
        tree.Idle();
        tree.CompleteActivation();
    }
}

void DailyBonusMapController::OnOwlClick() {
    if (Bonus->IsAcivated()) Windows->Execute<DailyBonusWindowModel>({"manual"});
}

Task<> DailyBonusEventProcessor::ExecuteView() {
    // Without a config this throws before Activate, and the introduction stays on offer.
    const auto config = DataHolder::Instance().TryGetData<DailyBonusConfig>();
    if (!config) throw NotFoundError("not found DailyBonus config");
    const InitSequenceConfig& sequence = config->SequenceConfig;
    const FlippablePosition place{Tree().CharacterPosition()};

    Bonus->Activate();
    Tree().Show();
    Tree().PreActivate();
    co_await Camera->MoveToAwaitable({sequence.Position.x, sequence.Position.y}, CameraZoom::Middle,
                                     CameraSpeed::Medium, false);
    co_await GirlMover->SetPositionAwaitable(CharacterType::Girl, place);
    co_await SayAt(place.Position, sequence.SequenceFirstDialogues);
    co_await AwaitTap();

    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::OwlAppear);
    co_await Tree().ActivateAwaitable();
    // The coming-out plays once; this puts her into the looping idle state before she is talked
    // about.
    Tree().Idle();
    co_await SayAt(place.Position, sequence.SequenceSecondsDialogues);
    co_await ShowDailyBonusWindow(*Windows, "auto_start");

    if (!Notifications->IsNotificationEnabled()) {
        co_await SayAt(place.Position, sequence.EnableNotificationsDialogues);
        co_await Windows->ExecuteAndWaitClosed<EnableNotificationWindowModel>();
    }
    // Comes last, so that taps on the owl open no window during the dialogues.
    Tree().CompleteActivation();
}

Task<> DailyBonusEventProcessor::AwaitTap() {
    // Shared with the callback, which may outlive this coroutine if the introduction is broken
    // off.
    const auto isTapped = std::make_shared<bool>(false);
    Tree().SetInteractable();
    Pointers->Point(DailyBonusTree::PointerTarget, [isTapped] { *isTapped = true; });
    co_await Until([&] { return *isTapped; });
}

// Idle also ends a shaking that was under way. Completion lets taps through, though OnOwlClick
// ignores them while the bonus isn't active.
void DailyBonusEventProcessor::SettleOwl() {
    Tree().Idle();
    Tree().CompleteActivation();
}

Task<> DailyBonusWindowEventProcessor::ExecuteView() {
    co_await ShowDailyBonusWindow(*Windows, "auto_session");
    if (Notifications->IsTimeToAsk() && Visit->TryInvite())
        co_await ShowEnableNotificationWindow(*Notifications, *Windows);
}

} // namespace Tallow
