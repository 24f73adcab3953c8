#pragma once
#include "data/config/DialogueData.h"
#include "data/economy/PackageContent.h"

namespace Tallow {

/// How the daily bonus is introduced.
struct InitSequenceConfig {
    SerializedVector3 Position;
    std::vector<DialogueData> SequenceFirstDialogues, SequenceSecondsDialogues, EnableNotificationsDialogues;
};
BOOST_DESCRIBE_STRUCT(InitSequenceConfig, (),
                      (Position, SequenceFirstDialogues, SequenceSecondsDialogues,
                       EnableNotificationsDialogues))

/// The present of each day of a round.
struct DailyBonusConfig {
    int ActivationLevel = 0;
    int StepsCount = 0; // days of one round
    std::vector<std::vector<PackageContent>> Rewards;
    InitSequenceConfig SequenceConfig;

    const std::vector<PackageContent>& GetContentFromDay(int day) const {
        if (day < 0 || size_t(day) >= Rewards.size())
            throw NotFoundError(Format("not found reward from day {0}", day));
        return Rewards[size_t(day)];
    }
};
BOOST_DESCRIBE_STRUCT(DailyBonusConfig, (), (ActivationLevel, StepsCount, Rewards, SequenceConfig))

} // namespace Tallow
