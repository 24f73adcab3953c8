#pragma once
#include "data/config/packs/ForceSocialConfig.h"
#include "data/resources/PlayerProfile.h"
#include "server/social/LoginService.h"
#include "town/account/BindPlatformService.h"

namespace Tallow {

/// Signing in and out from inside the game, with all that follows: the binding, the choice of a town, and the
/// gold for the first time. Each of these goes on to its end when its caller is gone, keeps the screen locked
/// while it waits for the server, and tells the player of a failure.
class SocialService : public IDependent {
public:
    static constexpr int FirstRewardLevel = 3; // for the town to give it by itself

    /// True when he is signed in and bound. `onBindDone` comes before the choice and the reward.
    Task<bool> LoginFb(std::string place, Delegate<void()> onBindDone = {});
    Task<bool> LoginApple(std::string place, Delegate<void()> onBindDone = {});
    Task<> LogoutFb();
    Task<> LogoutApple();

    /// Choice and reward for a binding that was made on the welcome screen or by `ResumeLogin`. There is no
    /// callback when the map is reloaded with the other town.
    void HandleBindResult(SignInPlatform platform, Delegate<void()> callback);
    /// Binds what a kill or a failure has left signed in without a profile. None when all is well.
    Task<SignInPlatform> ResumeLogin();
    /// Once, and only for the social network. Ends when its window has closed.
    Task<> GetReward();

    /// Whether he is to be invited to sign in.
    bool IsApplyForceFlow();
    /// Ends when it has closed.
    Task<> ShowForceWindow();

private:
    Task<bool> LoginPlatform(std::string place, ISocialDecorator& signIn, ILoginService& loginService,
                             Delegate<void()> onBindDone);
    /// `Failed` also when it can't be bound.
    Task<LoginResultState> LoginAndBind(std::string place, ISocialDecorator& signIn,
                                        ILoginService& loginService);
    Task<> LogoutPlatform(ISocialDecorator& signIn);
    Task<> FinishBind(SignInPlatform platform, Delegate<void()> callback);
    /// True when the local progress stays.
    Task<bool> SelectProgress(SignInPlatform platform);
    Task<GetProgressListResponse> ListProfiles();
    /// Before another town takes its place, this one is brought to the cloud; where that has a newer copy,
    /// the player chooses first. False when he takes that one, and the map is being reloaded. Raises a
    /// failure.
    Task<bool> SecureTown();
    /// The sign-in that is to end with the choice of a town, also after a kill.
    void NoteSignIn(SignInPlatform platform);
    Task<> GiveReward();
    void UpdateGroupEventsData();
    /// Who is still signed in lacks the connection, not the sign-in.
    void TellOfFailure(const ISocialDecorator& signIn);
    const ForceSocialConfig& CheckConfig();

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<Tallow::SignIns> SignIns{this};
    Dependency<LoginServiceFb> LoginFbService{this};
    Dependency<LoginServiceApple> LoginAppleService{this};
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::BindPlatformService> BindPlatformService{this};
    Dependency<DataSynchronizationService> Synchronization{this};
    Dependency<Tallow::AmplitudeEventsProvider> AmplitudeEventsProvider{this};
    Dependency<Tallow::GetProgressListApi> GetProgressListApi{this};
    Dependency<Tallow::SelectProfileCommand> SelectProfileCommand{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::AuthorizationService> AuthorizationService{this};
    Dependency<AccountStanding> Account{this};
    Dependency<WinnersEventServerDataProvider> WinnersEvent{this};
    Dependency<BoosterEventServerDataProvider> BoosterEvent{this};
    std::shared_ptr<const ForceSocialConfig> _config;
};

} // namespace Tallow
