#pragma once
#include "data/state/UserDataContainer.h"
#include "server/auth/ProfileDeletion.h"
#include "server/social/SignIns.h"

namespace Tallow {

enum class AccountState {
    Settled,   // the town is that of the profile he plays on
    Asking,    // the cloud has a newer copy of it, and he has yet to choose
    SigningIn, // he has yet to choose among the towns of the account that he signed in to
    Moving,    // the town is another profile's than the one that the credentials lead to
    Deleting,  // he asked for it, and nobody knows yet whether that has arrived
    Deleted
};
BOOST_DESCRIBE_ENUM(AccountState, Settled, Asking, SigningIn, Moving, Deleting, Deleted)

/// Where the player's account stands, told from what is saved alone: neither a restart nor the next call can
/// forget it. `docs/account.md` has the table of what follows from it.
class AccountStanding : public IDependent {
public:
    AccountState State() const;

    /// The profile that the town on this device belongs to; 0 while there is none.
    int TownOwner() const;
    /// From now on it is that one's.
    void GiveTownTo(int userId);
    /// At the start: an older save gets to name the owner, and a move that a kill has cut short is taken
    /// back.
    void PutRight();

    /// Throws unless the copy is that of the profile that the credentials lead to: only then may it be
    /// adopted.
    void CheckAdoption(int copyOwner) const;
    /// Throws unless that profile is also the town's: only then may the town take the copy's place.
    void CheckUpload(int copyOwner) const;

private:
    bool IsSigningIn() const;

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::CredentialsService> CredentialsService{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
    Dependency<Tallow::SignIns> SignIns{this};
    Dependency<ProfileDeletion> Deletion{this};
};

} // namespace Tallow
