/*
 * Judges farms by a record of what was done and paid: FaultsOf weighs one farm's gold and
 * payments, while MissingIn looks for what no farm holds.
 */
#include "tests/app/account/walks/Ledger.h"

namespace Tallow {

void Ledger::Enter(const std::string& deed, const std::string& farm, int gold) {
    // A name that is entered again keeps its first entry.
    _deeds.try_emplace(deed, Deed{farm, gold});
}

void Ledger::Choose(const Farm& taken, const Farm& left) {
    for (auto& [name, deed] : _deeds) {
        // What he keeps is owed from now on, even if it was given up before. What only the other
        // farm holds is gone by his choice, unless it is a promised payment.
        if (taken.Holds(name)) deed.IsGivenUp = deed.IsPromised = false;
        if (!taken.Holds(name) && left.Holds(name)) deed.IsGivenUp = !deed.IsPromised;
    }
}

void Ledger::GiveUpFarm(const std::string& farm) {
    for (auto& [name, deed] : _deeds)
        if (deed.Farm == farm) deed.IsGivenUp = true;
}

std::vector<std::string> Ledger::FaultsOf(const Farm& farm) const {
    std::vector<std::string> faults;
    int gold = 0;
    for (const auto& [name, worth] : farm.Deeds) gold += worth;
    for (const auto& [payment, count] : farm.Payments) {
        const auto paid = _deeds.find(payment);
        // Without an entry its worth isn't known, so there is no sum to judge.
        if (paid == _deeds.end()) return {Format("{0} was never paid", payment)};
        // Counted once, however often it came.
        gold += paid->second.Gold;
        if (count != 1) faults.push_back(Format("{0} came {1} times", payment, count));
    }
    const bool isKnown = farm.Holds("the start of " + farm.Name); // unlike one that the server has brought
    if (isKnown && gold != farm.Gold) faults.push_back(Format("its deeds come to {0} gold", gold));
    return faults;
}

std::vector<std::string> Ledger::MissingIn(const std::vector<Farm>& farms) const {
    std::vector<std::string> missing;
    for (const auto& [name, deed] : _deeds)
        if (!deed.IsGivenUp &&
            std::ranges::none_of(farms, [&](const Farm& farm) { return farm.Holds(name); }))
            missing.push_back(Format("{0} of {1} is lost", name, deed.Farm));
    return missing;
}

} // namespace Tallow
