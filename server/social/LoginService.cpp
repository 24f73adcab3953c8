/*
 * Wraps each decorator's login with its bookkeeping. Whatever isn't a `Success` goes straight back
 * to the caller, and nothing is recorded for it.
 */
#include "server/social/LoginService.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void ILoginService::NoteLogin(const std::string& method) {
    // Both services share this mark, so registration is reported for the first sign-in alone:
    // after one with "Facebook", a later one with "Apple" reports none.
    if (UserDataContainer->generalData.WasLogin()) return;
    FacebookAnalyticsEventsProvider->CompleteRegistrationEvent(method);
    AppsFlyerEventsProvider->CompleteRegistrationEvent(method);
    UserDataContainer->generalData.SetWasLogin(true);
}

Task<LoginResultState> LoginServiceFb::LoginAwaitable(std::string place) {
    QLog::LoggerOf<"LoginServiceFb">().Info("LoginAwaitable place: " + place);
    LoginResultState state = co_await FbDecorator->LoginAwaitable();
    if (state != LoginResultState::Success) co_return state;
    NoteLogin("Facebook");
    std::optional<SocialUserInfo> profile = co_await FbDecorator->GetProfileAwaitable();
    // A missing profile leaves the stored one as it was, and the login still counts as a success.
    if (profile) UserDataContainer->socialData.SetUserProfile(*profile);
    AmplitudeEventsProvider->FacebookLogin(place, UserDataContainer->generalData.RunCounter, "");
    co_return state;
}

Task<LoginResultState> LoginServiceApple::LoginAwaitable(std::string place) {
    const QLog::Logger& log = QLog::LoggerOf<"LoginServiceApple">();
    log.Info("LoginAwaitable place: " + place);
    LoginResultState state = co_await AppleDecorator->LoginAwaitable();
    log.Info(Format("LoginAwaitable successful {0}", EnumName(state)));
    if (state != LoginResultState::Success) co_return state;
    NoteLogin("Apple");
    AmplitudeEventsProvider->AppleLogin(place, UserDataContainer->generalData.RunCounter, "");
    co_return state;
}

} // namespace Tallow
