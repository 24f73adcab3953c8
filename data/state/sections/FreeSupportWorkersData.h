#pragma once
#include "data/WorkerInfo.h"
#include "data/state/sections/BaseFreeContentData.h"

namespace Tallow {

/// Support workers who are free, by their id.
class FreeSupportWorkersData : public BaseFreeContentData<FreeSupportWorkersData, WorkerInfo> {
    friend BaseFreeContentData;
    OrderedMap<int, WorkerInfo> container;
    BOOST_DESCRIBE_CLASS(FreeSupportWorkersData, (), (), (), (container))
};

} // namespace Tallow
