#pragma once
#include "data/BuildingType.h"
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// The building that the town's story is about, and the one before.
class EpisodeData : public UserData<EpisodeData> {
public:
    BuildingType Type() const { return _type; }
    BuildingType Prevtype() const { return _prevtype; }
    int ChangesCount() const { return _changesCount; }

    void OnChanged(BuildingType type);
    void FromJson(std::string_view data) override;

private:
    BuildingType _prevtype = BuildingType::None, _type = BuildingType::None;
    int _changesCount = 0;
    BOOST_DESCRIBE_CLASS(EpisodeData, (), (), (), (_prevtype, _type, _changesCount))
};

} // namespace Tallow
