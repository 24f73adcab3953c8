#pragma once
#include "data/config/DialogueData.h"

namespace Tallow {

/// The parcel that sells the start bundle.
struct StartBundleMapData {
    std::vector<DialogueData> StartFlowDialogues, PreArrowDialogues, PostArrowDialogues;
    SerializedVector3 Position;
};
BOOST_DESCRIBE_STRUCT(StartBundleMapData, (),
                      (StartFlowDialogues, PreArrowDialogues, PostArrowDialogues, Position))

} // namespace Tallow
