#pragma once
#include "data/BuildingType.h"
#include "data/config/DialogueData.h"
#include "platform/scene/SerializableDictionary.h"
#include "toolkit/skeletons/SkeletonAnimationTransition.h"

namespace Tallow {

/// Something that the girl does, in clips that follow each other, and what she says about it.
struct BehaviourStateData {
    std::vector<SkeletonAnimationClipData> Animation;
    std::vector<DialogueData> Dialogues;
};
BOOST_DESCRIBE_STRUCT(BehaviourStateData, (), (Animation, Dialogues))

using BehaviourStates = std::vector<BehaviourStateData>;

/// All that the girl does by herself: `Settings/CharacterBehaviourStates`.
struct CharacterBehaviourStates {
    SerializableDictionary<BuildingType, BehaviourStates> buildingWorkDatas, buildingInProgressDatas,
        unlockInProgressDatas;
    /// Her poses during level events, which ask for one by the name of its first clip.
    BehaviourStates idleStates;

    void Init() {
        buildingWorkDatas.Init();
        buildingInProgressDatas.Init();
        unlockInProgressDatas.Init();
    }
};
BOOST_DESCRIBE_STRUCT(CharacterBehaviourStates, (),
                      (buildingWorkDatas, buildingInProgressDatas, unlockInProgressDatas, idleStates))

} // namespace Tallow
