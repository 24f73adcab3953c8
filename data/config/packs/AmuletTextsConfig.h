#pragma once
#include "data/config/DialogueData.h"

namespace Tallow {

struct AmuletTextData {
    std::string Description;
    std::vector<DialogueData> IntroDatas, ActivatedDatas;
};
BOOST_DESCRIBE_STRUCT(AmuletTextData, (), (Description, IntroDatas, ActivatedDatas))

/// What is said about each amulet, by its building's name.
using AmuletTextsConfig = OrderedMap<std::string, AmuletTextData>;

} // namespace Tallow
