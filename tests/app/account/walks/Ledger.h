#pragma once
#include "tests/app/account/walks/Farm.h"

namespace Tallow {

/// What a player has done on which farm, and what of it he has given up.
class Ledger {
public:
    void Enter(const std::string& deed, const std::string& farm, int gold);
    bool Knows(const std::string& deed) const { return _deeds.contains(deed); }
    /// A payment is his whatever farm he takes, until it has been in the cloud.
    void Promise(const std::string& payment) { _deeds.at(payment).IsPromised = true; }
    void Fulfil(const std::string& payment) {
        if (Knows(payment)) _deeds.at(payment).IsPromised = false;
    }

    /// Of two states of a farm he takes one: what only the other holds is given up.
    void Choose(const Farm& taken, const Farm& left);
    void GiveUp(const std::string& deed) { _deeds.at(deed).IsGivenUp = true; }
    void GiveUpFarm(const std::string& farm);

    /// What is wrong with one farm: things that came twice, or gold that nobody has earned.
    std::vector<std::string> FaultsOf(const Farm& farm) const;
    /// What none of these holds, though he never gave it up.
    std::vector<std::string> MissingIn(const std::vector<Farm>& farms) const;

private:
    struct Deed {
        std::string Farm;
        int Gold = 0;
        bool IsGivenUp = false, IsPromised = false;
    };
    std::map<std::string, Deed> _deeds;
};

} // namespace Tallow
