/*
 * Stands in for the social network and the Apple sign-in by asking the sandbox server and showing
 * native dialogs for the player's choices. Both share `AskSandbox`, which tells a refusal from
 * other failures: a refusal ends a session or revokes a credential, while other errors pass to the
 * caller. The social session lives in memory and in the storage, and `Remember` and `LogOut`
 * change both together.
 */
#include "server/social/SandboxSignIns.h"

#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Waits.h"
#include "platform/system/NativeDialog.h"
#include "server/social/SocialUserParser.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {
namespace {

using LocalizationExtensions::Localize;

constexpr const char* SocialSessionKey = "SocialSession";

/// The sandbox was reached, and said no.
struct SignInRefused : Exception {
    using Exception::Exception;
};

Task<JsonValue> AskSandbox(const Downloader& downloader, std::string path, std::string token = "") {
    if (!DefaultServerSettings::IsSandbox()) throw Exception("The test sign-ins need the sandbox");
    DownloadLimits limits;
    JsonValue answer =
        ParseJson(co_await downloader.Get(DefaultServerSettings::Path() + "social/" + path, limits, token));
    // Just an object can carry a refusal; other answers, such as the list of accounts, pass as
    // they are.
    if (answer.is_object() && answer.get_object().contains("error"))
        throw SignInRefused(Detail::ReadText(answer.at("error")));
    co_return answer;
}

/// The place of the choice that the player takes; none when he cancels.
Task<std::optional<size_t>> AskPlayer(std::string textKey, std::vector<std::string> choices) {
    Completion<std::optional<size_t>> answer;
    std::vector<NativeDialogButton> buttons;
    // Each button completes the same answer with its own index: with two choices, the second gives
    // 1, and the added cancel button gives none.
    for (size_t i = 0; i < choices.size(); ++i)
        buttons.push_back({choices[i], [answer, i] { answer.Set(i); }});
    buttons.push_back({Localize("sandbox_sign_in_cancel"), [answer] { answer.Set(std::nullopt); }});
    Handle<NativeDialog> dialog =
        &NativeDialog::Show(Localize(textKey + "_title"), Localize(textKey + "_message"), std::move(buttons));
    // Closes the dialog when this coroutine ends, even if it is abandoned before the player has
    // chosen.
    Subscription closing([dialog] {
        if (dialog) dialog->Close();
    });
    co_return co_await answer;
}

} // namespace

Task<> SandboxSocialSdk::Init() {
    try {
        _session = FromJson<SocialSession>(Storage->GetValue(SocialSessionKey));
    } catch (const JsonError&) { // there is none, or none of any use
    }
    // Set even when no session could be read, since being initialized doesn't mean being signed
    // in.
    _isInitialized = true;
    co_return;
}

Task<> SandboxSocialSdk::LogIn(std::vector<std::string>) {
    if (_session) co_return;
    // `ids` and `names` are filled in step, so the index of the chosen name also finds the
    // account's id.
    JsonValue accounts = co_await AskSandbox(*Downloader, "accounts");
    std::vector<std::string> ids, names;
    for (const JsonValue& account : Detail::ReadArray(accounts)) {
        SocialUserInfo owner = SocialUserParser::ParseUser(account);
        ids.push_back(owner.id);
        names.push_back(owner.first_name);
    }
    std::optional<size_t> chosen = co_await AskPlayer("sandbox_social", names);
    // Cancelling returns normally and leaves no session; it isn't an error here.
    if (chosen) Remember(co_await AskSandbox(*Downloader, "login?account=" + ids[*chosen]));
}

void SandboxSocialSdk::LogOut() {
    _session.reset();
    Storage->DeleteValue(SocialSessionKey);
}

Task<> SandboxSocialSdk::RefreshSession() {
    try {
        JsonValue session = co_await AskSandbox(*Downloader, "refresh", Token());
        // He may have logged out during the wait, and a late answer must not sign him in again.
        if (_session) Remember(session);
    } catch (const SignInRefused&) {
        LogOut();
    }
}

Task<std::string> SandboxSocialSdk::Query(std::string query) {
    // Both "me" and "/me" thus ask for "graph/me".
    if (!query.starts_with('/')) query.insert(0, "/");
    co_return PrintJson(co_await AskSandbox(*Downloader, "graph" + query, Token()));
}

void SandboxSocialSdk::Remember(const JsonValue& answer) {
    SocialSession session;
    ReadJson(answer, session);
    // Checked before anything is stored, so that an answer without a token leaves the former
    // session untouched.
    if (session.accessToken.empty()) throw FormatError("The sign-in gave no token");
    Storage->SetValue(SocialSessionKey, ToJson(session));
    _session = std::move(session);
}

Task<AppleIdCredential> SandboxAppleAuthManager::QuickLogin() {
    // `Unknown` is neither cancelled nor dismissed, so `AttemptQuickLogin` goes on to the full
    // sign-in.
    throw AppleError(AppleError::Unknown, "A desktop holds no credential");
    // Never reached, but it makes this a coroutine, so that the error goes to whoever awaits the
    // task.
    co_return AppleIdCredential();
}

Task<AppleIdCredential> SandboxAppleAuthManager::LoginWithAppleId() {
    SocialSession session;
    ReadJson(co_await AskSandbox(*Downloader, "key"), session);
    std::vector<std::string> choices{Localize("sandbox_sign_in_accept")};
    std::optional<size_t> chosen = co_await AskPlayer("sandbox_key", choices);
    // With a single choice offered, any choice is consent. `SignInWithApple` reports this code as
    // `Canceled` rather than `Failed`.
    if (!chosen) throw AppleError(AppleError::Canceled, "The player cancelled");
    co_return AppleIdCredential{session.userId, session.accessToken};
}

Task<CredentialState> SandboxAppleAuthManager::GetCredentialState(AppleIdCredential credential) {
    try {
        // The answer itself is discarded; that the token wasn't refused is enough. An error other
        // than a refusal passes through, and the decorator then keeps the credential.
        co_await AskSandbox(*Downloader, "refresh", credential.identityToken);
        co_return CredentialState::Authorized;
    } catch (const SignInRefused&) {
        co_return CredentialState::Revoked;
    }
}

} // namespace Tallow
