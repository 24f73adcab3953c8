#pragma once
#include "sandbox/Basics.h"

namespace Sandbox {

/// A life, or the request for one, between the player and a friend.
struct Exchange {
    int userId = 0;
    std::string userPlatformId;
    Time time = 0;
};
BOOST_DESCRIBE_STRUCT(Exchange, (), (userId, userPlatformId, time))

struct Lives {
    int day = 0;
    std::map<int, Exchange> inbox, incoming; // by an id of their own
    std::map<int, Exchange> asked, given;    // on that day, by the friend's id
    std::vector<Exchange> promised;          // arrive at their time
};
BOOST_DESCRIBE_STRUCT(Lives, (), (day, inbox, incoming, asked, given, promised))

/// A player's part in one kind of group event.
struct Competition {
    int eventId = 0; // 0 between two
    int score = 0;
    std::map<int, int> history; // his places
};
BOOST_DESCRIBE_STRUCT(Competition, (), (eventId, score, history))

struct Profile {
    int version = 0; // of the copy
    Time updatedAt = 0;
    json::value copy;
    Lives lives;
    std::map<std::string, Competition> competitions;

    void TakeCopy(json::value newCopy, Time now);
    /// A part of the copy by its path below "userData"; none when the copy hasn't got it.
    const json::value* FindInCopy(const std::string& path) const;
};
BOOST_DESCRIBE_STRUCT(Profile, (), (version, updatedAt, copy, lives, competitions))

struct Binding {
    int platformId = 0;
    std::string platformUserId;
};
BOOST_DESCRIBE_STRUCT(Binding, (), (platformId, platformUserId))

struct Device {
    int profile = 0; // its own
    std::map<int, Binding> bindings;
};
BOOST_DESCRIBE_STRUCT(Device, (), (profile, bindings))

/// All that the sandbox remembers.
struct State {
    int port = 0;
    int lastId = 0; // of bindings, lives and requests
    std::map<std::string, Device> devices;
    std::map<int, Profile> profiles;
    std::set<int> deletedProfiles;
    /// By social user: the profiles that were ever bound to him.
    std::map<std::string, std::set<int>> boundProfiles;
    /// Tokens of an earlier generation are void.
    int tokenGeneration = 0, signInGeneration = 0;
};
BOOST_DESCRIBE_STRUCT(State, (),
                      (port, lastId, devices, profiles, deletedProfiles, boundProfiles, tokenGeneration,
                       signInGeneration))

/// The state and its file, in a folder that no other sandbox can use meanwhile. A damaged file is set aside.
class StateFile {
public:
    explicit StateFile(fs::path folder);

    const fs::path& Folder() const { return _folder; }
    State& Get() { return _state; }
    /// Writes only what has changed. When it can't, the change is undone: nobody must be told of it.
    void Save();

private:
    void Lock();
    void Load();

    fs::path _folder;
    State _state;
    json::value _saved;
};

} // namespace Sandbox
