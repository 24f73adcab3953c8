#pragma once
#include "sandbox/Basics.h"

namespace Sandbox {

/// Somebody made up. His picture, if he has one, is the sprite of his id in `portraits.json`.
struct Person {
    std::string id, firstName, lastName;
};
BOOST_DESCRIBE_STRUCT(Person, (), (id, firstName, lastName))

/// An account of the test social network.
struct Account {
    Person owner;
    std::vector<Person> friends;
    /// The file of a town that was saved under it before the player came; empty for none.
    std::string town;
};
BOOST_DESCRIBE_STRUCT(Account, (), (owner, friends, town))

/// What `sandbox/data/` and the build give the sandbox to tell.
struct Content {
    static const Content& Get();

    std::string deviceSalt, tokenKey;
    std::vector<Account> accounts;
    std::string keyAccount; // the one account of the second sign-in
    std::vector<Person> strangers;
    /// The configuration without its events, and how those follow each other.
    json::value configuration, seasons;
    std::map<std::string, fs::path> portraits;

    const Account* FindAccount(std::string_view id) const;
    /// All friends, then the strangers. Their game ids count from 1 in this order, far below the players'.
    std::vector<Person> Neighbours() const;
    int GameIdOf(const Person& neighbour) const;

    static json::value ReadData(const std::string& name);
    static std::optional<std::string> ReadPage(const std::string& name);
};

} // namespace Sandbox
