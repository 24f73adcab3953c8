/*
 * Splits the settings window into data, a view and a model. The data holds what is to be drawn,
 * the view offers the player's taps as events, and the model has handlers and tasks for sound,
 * music, notifications and sign-in, next to the services they need. The model keeps its
 * subscriptions in a member, and one flag guards the notification switch while the system's answer
 * is awaited.
 */
#pragma once
#include "analytics/notifications/NotificationController.h"
#include "town/account/SocialService.h"
#include "town/settings/SettingsControls.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

// Two of the flags below are true for the negative state, so a default-constructed value reads as
// signed in with notifications on. Fill both before drawing.
struct SettingsWindowData {
    std::string NotificationToggleText, FbLoginButtonText, FbLogoutButtonText;
    bool IsConnectedFb = false;              // the button that connects shows: he is not signed in
    bool IsEnableNotificationToggle = false; // the off mark shows: notifications are off
    bool IsEnableSoundToggle = false, IsEnableMusicToggle = false;
    bool InteractableNotificationButton = false;
};

/// The town's switches, and the ways to the player's name, language, account and help.
class SettingsWindowView : public BaseWindowViewWithData<SettingsWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/SettingsWindow";

    Event<> WriteForMeButtonClick, InfoButtonClick, FeedBackButtonClick, LanguageButtonClick;
    Event<> NotificationToggleClick, LoginButtonClick, LogoutButtonClick;
    Event<bool> MusicToggleClick, SoundToggleClick;

    void DrawWindow();

private:
    void OnAwake() override;
    void OnShow() override;
    void OpenSaveProgress();

    // The quoted names are keys of their own, apart from the C++ names: "Language" belongs to the
    // language view and "LanguageButton" to the button, so renaming a member must leave its string
    // alone.
    Field<Handle<CustomButton>> _loginButton{this, "Login"}, _logoutButton{this, "Logout"},
        _saveButton{this, "Save"}, _playerNameButton{this, "PlayerName"},
        _informationButton{this, "Information"}, _feedBackButton{this, "FeedBack"},
        _languageButton{this, "LanguageButton"};
    Field<Handle<Text>> _fbLoginLabel{this, "LoginLabel"}, _fbLogoutLabel{this, "LogoutLabel"},
        _notificationToggleLabel{this, "NotificationLabel"};
    Field<Handle<SettingsToggleButton>> _soundToggle{this, "Sound"}, _musicToggle{this, "Music"};
    Field<Handle<NotificationButtonComponent>> _notificationButton{this, "Notifications"};
    Field<Handle<LanguageViewComponent>> _languageView{this, "Language"};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

/// Answers its view only while it lies on top.
class SettingsWindowModel : public BaseWindowModelWithoutData<SettingsWindowView> {
    void Init() override;
    void Show() override;
    void OnFocus(bool value) override;
    void Hide() override;
    void Subscribe();
    void ReadSettings();
    void Redraw();

    void OnSoundToggleClick(bool isOn);
    void OnMusicToggleClick(bool isOn);
    Task<> SwitchNotifications();
    Task<> SignInOrOut(bool signsIn);

    // The namespace is spelled out where a member has the same name as its type. Inside the class
    // the bare name then means the member, and using it for both is ill-formed.
    Dependency<Tallow::FbDecorator> FbDecorator{this};
    Dependency<NotificationController> Notifications{this};
    Dependency<IAudioCommandsExecuter> Audio{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<Tallow::SocialService> SocialService{this};
    std::vector<Subscription> _subscriptions;
    bool _awaitsSystem = false; // meanwhile the reminders' switch takes no tap
};

} // namespace Tallow
