#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// The skins of the town's decorations, by the decorations' names.
class DecorationSkinsData : public UserData<DecorationSkinsData> {
public:
    bool HasDecoration(const std::string& name) const { return decorations.contains(name); }
    int GetSkin(const std::string& name) const;
    bool IsSkinAvailable(const std::string& name, int skinIndex) const;
    /// The skin is owned from now on, and chosen.
    void AddSkin(const std::string& name, int skinIndex);

    /// There are two steps, 1 and 2.
    bool IsTutorialDone(int index) const { return tutorials.contains(index) && tutorials.at(index) == 1; }
    void FinishTutorial(int index) { Store(tutorials[index], 1); }

    /// Players of an older version own the first skin of each decoration behind them.
    void Migrate(int playerLevel);

private:
    OrderedMap<std::string, int> decorations;
    OrderedMap<std::string, std::string> skins;
    OrderedMap<int, int> tutorials{{1, 0}, {2, 0}};
    BOOST_DESCRIBE_CLASS(DecorationSkinsData, (), (), (), (decorations, skins, tutorials))
};

} // namespace Tallow
