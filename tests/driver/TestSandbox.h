#pragma once
#include "platform/core/Clock.h"
#include "platform/core/Delegate.h"
#include "platform/core/Json.h"

#include <filesystem>

namespace Tallow {

/// How a request goes wrong; `sandbox/Faults.h` tells what each does.
enum class Fault { Error, BadGateway, Answer, Silence, CutBefore, CutAfter, Decline, Damage };
BOOST_DESCRIBE_ENUM(Fault, Error, BadGateway, Answer, Silence, CutBefore, CutAfter, Decline, Damage)

/// The real sandbox program as a script's game server: started once for all tests, empty for each, and on
/// their stepped clock. A `path` is any part of a request's, as in "Data/set".
class TestSandbox {
public:
    static constexpr int Always = 1'000'000;
    /// What the game logs as warnings though all goes well.
    static constexpr const char* RoutineWarnings[] = {
        "HttpService: HTTP Request #", "ApiRequestManager: Request http", "SetVersionFromPlatform",
        "Quick Login Failed. Code: 1000"};

    /// Who logs a call that has failed.
    static constexpr const char* Callers[] = {"HttpService",
                                              "ApiRequestManager",
                                              "AuthorizationService",
                                              "StartupAuthorizationService",
                                              "ValidateCredentialsService",
                                              "DataSynchronizationService",
                                              "DataSetProcessor",
                                              "AuthV2SynchronizationController",
                                              "SelectProfileCommand",
                                              "LevelsConfigProcessor",
                                              "SocialNetwork",
                                              "SocialService",
                                              "BindPlatformService",
                                              "SignInButtons",
                                              "InboxDataProvider",
                                              "SendFeedBackComponent",
                                              "ConfirmRemoveWindow",
                                              "AppleDecorator",
                                              "BoosterEventServerDataProvider",
                                              "BaseGroupEventRatingWindowModel"};

    /// Whether a new one finds what the last has left, as after a kill. Otherwise it begins empty.
    static inline bool Stays = false;

    TestSandbox();
    ~TestSandbox();

    std::string Address() const;
    std::filesystem::path Folder() const;
    /// Its state file as it is now.
    JsonValue State() const;
    /// The player's state in a profile's cloud copy; null when there is none.
    JsonValue CopyOf(int userId) const;
    /// How many requests have left the game.
    int CountOf(std::string_view path) const;
    /// A file of the pack with that key.
    void Publish(const std::string& key, const std::string& name, std::string_view content);

    /// As `kill -9` does. `Start` brings it back on its folder, and on its port if that is free.
    void Kill();
    void Start();

    // What goes wrong with the next requests.
    void Break(const std::string& path, Fault fault, int count = 1);
    void Refuse(const std::string& path, int errorCode, int count = 1);
    void AnswerWith(const std::string& path, const std::string& body, int count = 1);
    /// The work is done, but its answer comes only after so much stepped time: beyond five seconds, never.
    void Hold(const std::string& path, double seconds, int count = 1);
    /// The device loses its connection, or gets it back.
    void Unplug(bool isUnplugged = true);
    void Ban();
    void TellLastVersion(const std::string& version);
    /// The events of that kind, and of no other, follow each other at once.
    void LetFollow(const std::string& event);
    /// Takes back all of these.
    void Heal();

    /// Another device of his has played on that profile, and changed so much of the player's state.
    void PlayElsewhere(int userId, const std::function<void(JsonValue&)>& change);
    void VoidTokens();
    void RevokeSignIns();

private:
    class Line;
    struct HeldPath {
        std::string Path;
        double Seconds;
        int Count;
    };
    void Order(const std::string& order, const JsonValue& argument = {});
    void OrderFault(const std::string& path, Fault fault, int count, int code, const std::string& body);

    const DateTime _dateAtZero; // of real time
    std::vector<HeldPath> _held;
    bool _isSilenced = false;
    std::vector<std::string> _requests;
    Subscription _line;
};

} // namespace Tallow
