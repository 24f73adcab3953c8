#pragma once
#include "engine/level/LevelProvider.h"
#include "engine/level/LevelText.h"
#include "server/social/LoginService.h"
#include "server/sync/DataSynchronizationService.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/TestSandbox.h"
#include "town/account/BindPlatformService.h"

namespace Tallow {

/// The whole game against the sandbox.
struct ServerTest : PlayTest {
    ServerTest() { Sandbox(); }

    template <class T>
    T Finish(Task<T> task) {
        Await("a task", [&] { return task.IsDone(); });
        return task.Result();
    }
    /// Starts anew, and waits on the welcome screen until the start-up has met the server.
    void Open() {
        Quit();
        Boot();
        AwaitWelcome();
    }
    void Open(const std::string& dataFolder) {
        UseDataFolder(dataFolder);
        Open();
    }

    /// A pack with the first level under that number, with so many moves.
    void PublishLevel(const std::string& folder, int number, int moves) {
        auto level =
            QuillEngine::ReadLevelText(Files::ReadAsset("levels/00000_00006/level_00001.level")).Metadata;
        level.MoveLimit = moves;
        const auto bytes = QuillEngine::WriteLevel(level);
        Sandbox().Publish("levels/" + folder, Format("level_{0:00000}.bytes", number),
                          std::string(bytes.begin(), bytes.end()));
    }

    static int UserId() { return The<CredentialsService>().GetCurrentUserId(); }
    static void SetGold(int gold) { Player().playerData.SetProperty(GamePropertyNames::Gold, gold); }
    /// -1 when the server has no copy.
    int GoldInCloud(int userId = UserId()) {
        JsonValue copy = Sandbox().CopyOf(userId);
        return copy.is_null() ? -1 : int(copy.at_pointer("/playerData/properties/gold").as_int64());
    }
    void Synchronize() { Finish(The<IDataSynchronizationService>().Synchronization()); }
    void SaveGold(int gold) {
        SetGold(gold);
        Synchronize();
    }
    static bool HasConflict() {
        const SynchronizationResult* result = The<DataSynchronizationService>().Result();
        return result && !result->Success;
    }

    /// Taps that label in the sign-in's dialog.
    template <class Service = LoginServiceFb>
    LoginResultState SignIn(const std::string& label) {
        Task<LoginResultState> signingIn = The<Service>().LoginAwaitable("test");
        Answer(label);
        return Finish(std::move(signingIn));
    }
    /// Signs in to the social network, binds, and goes on with that profile of the account.
    void Join(const std::string& account, int userId = UserId()) {
        ASSERT_EQ(SignIn(account), LoginResultState::Success);
        ASSERT_TRUE(Finish(The<BindPlatformService>().BindPlatform(SignInPlatform::Fb)));
        bool isOwn = userId == UserId();
        AccessCredentionals credentials = The<CredentialsService>().GetCredentials();
        std::string token = credentials.AccessTokenAuthV2;
        if (!isOwn) token = Finish(The<SetProgressActiveApi>().Execute(userId)).atn;
        credentials.UseExternalProfile(AuthorizationPlatforms::AuthV2Fb, userId, token);
        The<CredentialsService>().SetCredentials(credentials);
        if (!isOwn) The<ServerDataProvider>().ApplyServerData(Finish(The<DataGetAuthV2Api>().Execute()));
    }
};

} // namespace Tallow
