/*
 * Joins the settings window to the stored settings, the audio, the notifications and the social
 * login. The view turns clicks into events, and the model answers them while it is subscribed,
 * which ends when the window is hidden or loses focus. ReadSettings gathers the current state into
 * viewData and DrawWindow puts it on the controls. Redraw does both after a change, so the view
 * never has to work out a state for itself.
 */
#include "town/settings/SettingsWindow.h"

#include "platform/system/NativeDialog.h"
#include "server/api/ConnectionReachability.h"
#include "toolkit/GameplaySettings.h"
#include "town/account/SaveProgressWindow.h"
#include "town/account/prompt/FbIconView.h"
#include "town/gifts/daily/DailyBonusService.h"
#include "town/help/HelpWindowData.h"
#include "town/windows/system/SystemWindowsData.h"

namespace Tallow {

REGISTER_COMPONENT(SettingsWindowView);

void SettingsWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    // Fills viewData before the window is shown, as OnShow draws from it at once.
    ReadSettings();
}

void SettingsWindowModel::ReadSettings() {
    using LocalizationExtensions::Localize;
    const bool notifies = Notifications->IsNotificationEnabled();

    // IsConnectedFb is true while the player is logged out, as DrawWindow shows the login button
    // by it and the logout button by its opposite. IsEnableNotificationToggle is likewise true
    // while notifications are off, and turns on the mark for that.
    viewData = {.NotificationToggleText = Localize(notifies ? "settings_notification_enabled_text"
                                                            : "settings_notification_disabled_text"),
                .FbLoginButtonText = Localize("settings_fb_login_toggle"),
                .FbLogoutButtonText = Localize("settings_fb_logout_toggle"),
                .IsConnectedFb = !FbDecorator->IsLoggedIn(),
                .IsEnableNotificationToggle = !notifies,
                .IsEnableSoundToggle = GameplaySettings::IsSoundOn(),
                .IsEnableMusicToggle = GameplaySettings::IsMusicOn(),
                .InteractableNotificationButton =
                    UserDataContainer->playerData.GetLevel() >= DailyBonusService::GetActivationLevel()};
}

void SettingsWindowModel::Redraw() {
    // The notification and login tasks get here after waiting, when the view may be gone.
    if (!windowView) return;
    ReadSettings();
    // DrawWindow reads the view's own viewData, so the fresh values have to be handed over first.
    windowView->SetData(viewData);
    windowView->DrawWindow();
}

void SettingsWindowModel::Show() {
    BaseWindowModelWithoutData::Show();
    Subscribe();
}

void SettingsWindowModel::OnFocus(bool value) {
    BaseWindowModelWithoutData::OnFocus(value);
    // While another window has the focus, clicks here go unanswered. On its return the settings
    // are read again, since they may have changed meanwhile.
    if (!value) return _subscriptions.clear();
    Subscribe();
    Redraw();
}

void SettingsWindowModel::Hide() {
    _subscriptions.clear();
    BaseWindowModelWithoutData::Hide();
}

void SettingsWindowModel::Subscribe() {
    // Show and OnFocus both subscribe, so the old handlers go first; otherwise one tap would be
    // answered twice, and a notification tap would start two switches.
    _subscriptions.clear();
    if (!windowView) return;
    const auto on = [this](auto& event, auto answer) { _subscriptions.push_back(event.Subscribe(answer)); };
    on(windowView->SoundToggleClick, Bind(this, &SettingsWindowModel::OnSoundToggleClick));
    on(windowView->MusicToggleClick, Bind(this, &SettingsWindowModel::OnMusicToggleClick));
    // Runs in the scope of the app rather than in this model's Tasks, because the switch should be
    // carried through even after the window closes.
    on(windowView->NotificationToggleClick, [this] { AppScope().Run(SwitchNotifications()); });
    on(windowView->LoginButtonClick, [this] { Tasks().Run(SignInOrOut(true)); });
    on(windowView->LogoutButtonClick, [this] { Tasks().Run(SignInOrOut(false)); });
    on(windowView->LanguageButtonClick, [this] { OpenWindowCommand->Execute<LocalizationWindowModel>(); });
    on(windowView->FeedBackButtonClick, [this] { OpenWindowCommand->Execute<HelpWindowModel>({}); });
    on(windowView->WriteForMeButtonClick, [this] {
        Analytics->SettingsAction("user_name");
        OpenWindowCommand->Execute<UserNameWindowModel>();
    });
    on(windowView->InfoButtonClick, [this] {
        Analytics->SettingsAction("open_info");
        OpenWindowCommand->Execute<TermOfUseWindowModel>();
    });
}

void SettingsWindowModel::OnSoundToggleClick(bool isOn) {
    // The choice is stored as well as applied, because ReadSettings takes the state of the switch
    // from GameplaySettings and not from the audio.
    GameplaySettings::SetIsSoundOn(isOn);
    Analytics->SettingsAction(isOn ? "sound_on" : "sound_off");
    Audio->Execute<SetSoundVolumeCommand>(isOn ? 1.f : 0.f);
}

void SettingsWindowModel::OnMusicToggleClick(bool isOn) {
    GameplaySettings::SetIsMusicOn(isOn);
    Analytics->SettingsAction(isOn ? "music_on" : "music_off");
    Audio->Execute<SetMusicVolumeCommand>(isOn ? 1.f : 0.f);
}

// Turns the notifications to the opposite of what they were at the tap, provided that the system
// allows them. The button doesn't change by itself: it shows the new state only through the Redraw
// at the end.
Task<> SettingsWindowModel::SwitchNotifications() {
    using LocalizationExtensions::Localize;
    // Further taps during the two seconds of waiting are dropped; they would otherwise each start
    // a switch of their own.
    if (_awaitsSystem) co_return;
    const auto self = shared_from_this(); // his tap counts, too, if he closes the window meanwhile
    // Read before the wait, so that the tap reverses the state the player saw, even if his answer
    // to the system changes it in between.
    const bool wasOn = Notifications->IsNotificationEnabled();
    if (!Notifications->InitForTheFirstTime()) {
        Notifications->Initialize();
        _awaitsSystem = true;
        co_await RealMilliseconds(2000); // it may be asking him
        _awaitsSystem = false;
    }
    // Without the system's permission the app's own setting stays as it is, and the player gets a
    // message in place of a switch.
    if (!Notifications->IsSystemNotificationEnabled()) {
        NativeDialog::Show(Localize("settings_notification_native_title"),
                           Localize("settings_notification_android_native_message"),
                           {{Localize("ok_message_alert_button")}});
        co_return;
    }
    Log().Info(wasOn ? "Press notification disable" : "Press notification enable");
    // Uses the remembered state, as do the log and the analytics, so all three agree on the
    // direction.
    wasOn ? Notifications->DisableNotifications() : Notifications->EnableNotifications();
    Analytics->SettingsAction(wasOn ? "notification_off" : "notification_on");
    Redraw();
}

Task<> SettingsWindowModel::SignInOrOut(bool signsIn) {
    // Logging out needs the connection too, so the check covers both directions.
    if (!ConnectionReachability::InternetConnectionOn())
        co_return OpenWindowCommand->Execute<NoConnectionWindowModel>(ConnectionType::internet);
    if (signsIn)
        co_await SocialService->LoginFb("settings", [] { FbIconView::Remove(); });
    else
        co_await SocialService->LogoutFb();
    Log().Info(Format("UpdateSocialData IsLoggedIn: {0}", FbDecorator->IsLoggedIn()));
    // Draws whatever state came out of it: after a login that led to nothing, FbDecorator still
    // says logged out and the login button stays.
    Redraw();
}

void SettingsWindowView::OnAwake() {
    // The event is captured by reference and raised at click time, so handlers that the model adds
    // or removes later are respected. Only events that live as long as the button may be passed,
    // such as members of this view.
    const auto relay = [](Event<>& click, Event<>& event) { click += [&event] { event.Raise(); }; };
    relay(_playerNameButton->Clicked(), WriteForMeButtonClick);
    relay(_informationButton->Clicked(), InfoButtonClick);
    relay(_feedBackButton->Clicked(), FeedBackButtonClick);
    relay(_languageButton->Clicked(), LanguageButtonClick);
    relay(_loginButton->Clicked(), LoginButtonClick);
    relay(_logoutButton->Clicked(), LogoutButtonClick);
    relay(_notificationButton->ButtonClick(), NotificationToggleClick);
    _saveButton->AddListener(Bind(this, &SettingsWindowView::OpenSaveProgress));
    _saveButton->Object().SetActive(false);
}

void SettingsWindowView::OnShow() {
    BaseWindowView::OnShow();
    DrawWindow();
    // Needed just once per showing, because the language view follows later changes through its
    // own subscription.
    _languageView->InitView();
}

// Runs on each showing and again on every Redraw, so it sets each control outright and adds no
// listeners to the plain buttons; those are connected once in OnAwake.
void SettingsWindowView::DrawWindow() {
    _fbLoginLabel->SetValue(viewData.FbLoginButtonText);
    _fbLogoutLabel->SetValue(viewData.FbLogoutButtonText);
    _loginButton->Object().SetActive(viewData.IsConnectedFb);
    _logoutButton->Object().SetActive(!viewData.IsConnectedFb);
    _notificationToggleLabel->SetValue(viewData.NotificationToggleText);
    _notificationButton->Init(viewData.IsEnableNotificationToggle, viewData.InteractableNotificationButton);
    // The switch only reports the new value. Storing it and changing the volume is left to the
    // model, which hears of it through the event.
    _soundToggle->Init(viewData.IsEnableSoundToggle, [this](bool isOn) { SoundToggleClick.Raise(isOn); });
    _musicToggle->Init(viewData.IsEnableMusicToggle, [this](bool isOn) { MusicToggleClick.Raise(isOn); });
}

void SettingsWindowView::OpenSaveProgress() {
    OpenWindowCommand->ExecuteAsPopup<SaveProgressWindowModel>({});
}

} // namespace Tallow
