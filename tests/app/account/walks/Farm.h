#pragma once
#include "platform/core/Json.h"

#include <map>

namespace Tallow {

class UserDataContainer;

/// A farm as it stands on a phone or in the cloud. It carries a mark of all that was done on it, with the
/// gold that this brought, so that its history can be read wherever it turns up.
struct Farm {
    std::string Name;
    int Gold = 0;
    std::map<std::string, int> Deeds;    // their gold
    std::map<std::string, int> Payments; // how often each was delivered

    /// From the state as it is uploaded; a farm without a name when there is none.
    static Farm Of(const JsonValue& userData);
    /// Leaves the mark of a deed whose gold is already there.
    static void Mark(UserDataContainer& player, const std::string& deed, int gold);
    /// The same in an uploaded state, with its gold.
    static void Add(JsonValue& userData, const std::string& deed, int gold);

    bool Holds(const std::string& deed) const { return Deeds.contains(deed) || Payments.contains(deed); }
    std::string Describe() const;
    bool operator==(const Farm&) const = default;
};

} // namespace Tallow
