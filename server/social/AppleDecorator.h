#pragma once
#include "framework/container/Dependency.h"
#include "server/social/SignInLibraries.h"
#include "server/social/SocialDecorator.h"

namespace Tallow {

/// The second sign-in, which tells only who the player is. Its credential is kept between runs until it is
/// revoked.
class AppleDecorator : public ISocialDecorator, public IDependent, public Trackable {
public:
    static constexpr const char* AppleCredentialsKey = "AppleCredentials";
    /// With whether he is signed in.
    Event<bool> OnStateChanged;

    SignInPlatform Platform() const override { return SignInPlatform::Apple; }
    Task<bool> InitAwaitable() override;
    bool IsInited() const override { return IsLoggedIn(); }
    bool IsAvailable() const override { return AppleAuthManager->IsCurrentPlatformSupported(); }
    /// Fails while he is signed in already.
    Task<LoginResultState> LoginAwaitable() override;
    void Logout() override;
    bool IsLoggedIn() const override { return _appleIdCredential.has_value(); }
    std::string SocialUserId() const override;
    std::string SocialAccessToken() const override;

private:
    Task<> CheckCredentialStatusForUserId();
    /// None when the full sign-in should follow.
    Task<LoginResultState> AttemptQuickLogin();
    Task<LoginResultState> SignInWithApple();
    void OnRevoked(const std::string& reason);
    void Keep(AppleIdCredential credential);
    void Drop();

    Dependency<IAppleAuthManager> AppleAuthManager{this};
    std::optional<AppleIdCredential> _appleIdCredential;
    Subscription _revocations;
    TaskScope _checks;
};

} // namespace Tallow
