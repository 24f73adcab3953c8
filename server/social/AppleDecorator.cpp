/*
 * Holds one optional credential, kept in memory and as JSON in the preferences, and derives
 * everything the decorator reports from it. Start-up restores the stored credential and has its
 * state checked in the background; a login tries the quick way first, then the full one. Both ways
 * end in `Keep`, while logout, revocation and a bad check end in `Drop`, and each of these two
 * tells the listeners of `OnStateChanged`.
 */
#include "server/social/AppleDecorator.h"

#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "server/transport/DeviceConnection.h"

namespace Tallow {

Task<bool> AppleDecorator::InitAwaitable() {
    if (!AppleAuthManager->IsCurrentPlatformSupported()) {
        Log().Warn("Current platform is not supported");
        co_return false;
    }
    _revocations = AppleAuthManager->CredentialsRevoked.Subscribe(Bind(this, &AppleDecorator::OnRevoked));
    // The member is assigned once the parsing has returned, so unreadable text leaves the player
    // signed out.
    if (Preferences::HasKey(AppleCredentialsKey))
        Guarded("Reading the second sign-in", [&] {
            _appleIdCredential = FromJson<AppleIdCredential>(Preferences::GetString(AppleCredentialsKey));
        });
    // The check dereferences the credential, hence the test for one. It isn't awaited, so the
    // start doesn't wait for its answer.
    if (IsLoggedIn() && DeviceConnection::IsAvailable()) _checks.Run(CheckCredentialStatusForUserId());
    co_return true;
}

Task<> AppleDecorator::CheckCredentialStatusForUserId() {
    Log().Info("CheckCredentialStatusForUserId");
    try {
        CredentialState state = co_await AppleAuthManager->GetCredentialState(*_appleIdCredential);
        if (state == CredentialState::Transferred) co_return;
        Log().Info(Format("state: {0}", EnumName(state)));
        // `Authorized` reads `IsLoggedIn` again, as the player may have logged out during the
        // wait. Any state but this and `Transferred` drops the credential.
        state == CredentialState::Authorized ? OnStateChanged.Raise(IsLoggedIn()) : Drop();
    } catch (const std::exception& error) {
        // A check that fails proves nothing about the credential, so the player stays signed in.
        Log().Warn(Format("Error while trying to get credential state {0}", error.what()));
    }
}

Task<LoginResultState> AppleDecorator::LoginAwaitable() {
    Log().Info(Format("LoginAwaitable IsLoggedIn: {0}", IsLoggedIn()));
    if (!AppleAuthManager->IsCurrentPlatformSupported()) {
        Log().Error("Current platform is not supported");
        co_return LoginResultState::Failed;
    }
    // A repeated login must not give `Success`, or the login service would report another sign-in.
    if (IsLoggedIn()) co_return LoginResultState::Failed;
    LoginResultState state = co_await AttemptQuickLogin();
    if (state == LoginResultState::None) state = co_await SignInWithApple();
    co_return state;
}

Task<LoginResultState> AppleDecorator::AttemptQuickLogin() {
    Log().Info("AttemptQuickLogin");
    try {
        Keep(co_await AppleAuthManager->QuickLogin());
        Log().Info("AttemptQuickLogin done");
        co_return LoginResultState::Success;
    } catch (const AppleError& error) {
        Log().Warn(Format("Quick Login Failed. Code: {0}, Description: {1}", error.Code, error.Message()));
        // `None` makes `LoginAwaitable` go on to the full sign-in; a cancelled or dismissed prompt
        // must end the attempt instead.
        bool isCanceled = error.Code == AppleError::Canceled || error.Code == AppleError::Dismissed;
        co_return isCanceled ? LoginResultState::Canceled : LoginResultState::None;
    }
}

Task<LoginResultState> AppleDecorator::SignInWithApple() {
    Log().Info("SignInWithApple");
    try {
        Keep(co_await AppleAuthManager->LoginWithAppleId());
        co_return LoginResultState::Success;
    } catch (const std::exception& error) {
        // Who cancels must not be told that his connection failed.
        auto* refusal = dynamic_cast<const AppleError*>(&error);
        // The cast gives null for errors of other types, and those count as `Failed`.
        if (refusal && refusal->Code == AppleError::Canceled) co_return LoginResultState::Canceled;
        Log().Warn(Format("Sign in with Apple failed {0}", error.what()));
        co_return LoginResultState::Failed;
    }
}

void AppleDecorator::Logout() {
    Log().Info("Logout");
    Drop();
    Preferences::Save();
}

std::string AppleDecorator::SocialUserId() const { return IsLoggedIn() ? _appleIdCredential->user : ""; }

std::string AppleDecorator::SocialAccessToken() const {
    return IsLoggedIn() ? _appleIdCredential->identityToken : "";
}

void AppleDecorator::OnRevoked(const std::string& reason) {
    Log().Info("Received revoked callback " + reason);
    Drop();
}

// Listeners come last, so that they find the new credential in place and already saved.
void AppleDecorator::Keep(AppleIdCredential credential) {
    _appleIdCredential = std::move(credential);
    Preferences::SetString(AppleCredentialsKey, ToJson(*_appleIdCredential));
    Preferences::Save();
    Guarded("Telling of the sign-in", [&] { OnStateChanged.Raise(true); });
}

// The credential goes before the event, so that listeners who ask `IsLoggedIn` get the same answer
// as the event's.
void AppleDecorator::Drop() {
    _appleIdCredential.reset();
    Preferences::DeleteKey(AppleCredentialsKey);
    OnStateChanged.Raise(false);
}

} // namespace Tallow
