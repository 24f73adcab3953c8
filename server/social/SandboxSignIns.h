#pragma once
#include "server/api/DeviceStorage.h"
#include "server/social/SignInLibraries.h"
#include "server/transport/Downloader.h"

namespace Tallow {

/// Hedgerow, the sandbox's social network. The player picks one of its accounts in the native dialog; the
/// device remembers it, and needs no connection to start with it.
class SandboxSocialSdk : public ISocialSdk, public IDependent {
public:
    Task<> Init() override;
    bool IsInitialized() const override { return _isInitialized; }
    Task<> LogIn(std::vector<std::string> permissions) override;
    void LogOut() override;
    const SocialSession* Session() const override { return _session ? &*_session : nullptr; }
    Task<> RefreshSession() override;
    Task<std::string> Query(std::string query) override;

private:
    void Remember(const JsonValue& session);
    std::string Token() const { return _session ? _session->accessToken : ""; }

    Dependency<DeviceStorage> Storage{this};
    Dependency<Tallow::Downloader> Downloader{this};
    bool _isInitialized = false;
    std::optional<SocialSession> _session;
};

/// Latchkey, the sandbox's second sign-in: one account, and no friends.
class SandboxAppleAuthManager : public IAppleAuthManager, public IDependent {
public:
    bool IsCurrentPlatformSupported() const override { return true; }
    Task<AppleIdCredential> QuickLogin() override;
    Task<AppleIdCredential> LoginWithAppleId() override;
    Task<CredentialState> GetCredentialState(AppleIdCredential credential) override;

private:
    Dependency<Tallow::Downloader> Downloader{this};
};

} // namespace Tallow
