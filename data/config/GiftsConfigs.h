#pragma once
#include "data/config/DialogueData.h"
#include "data/economy/PaymentConfig.h"

/// What the town gives and asks now and then: the daily bonus, the treasure, letters, help. One record a
/// pack.
namespace Tallow {

/// How the daily bonus is introduced.
struct InitSequenceConfig {
    SerializedVector3 Position;
    std::vector<DialogueData> SequenceFirstDialogues, SequenceSecondsDialogues, EnableNotificationsDialogues;
};
BOOST_DESCRIBE_STRUCT(InitSequenceConfig, (),
                      (Position, SequenceFirstDialogues, SequenceSecondsDialogues,
                       EnableNotificationsDialogues))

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

/// The parcel that sells the start bundle.
struct StartBundleMapData {
    std::vector<DialogueData> StartFlowDialogues, PreArrowDialogues, PostArrowDialogues;
    SerializedVector3 Position;
};
BOOST_DESCRIBE_STRUCT(StartBundleMapData, (),
                      (StartFlowDialogues, PreArrowDialogues, PostArrowDialogues, Position))

/// The chest for players of the first versions.
struct TreasureConfig {
    SerializedVector3 Position;
    std::vector<DialogueData> Dialogues;
    int Duration = 0; // seconds until it opens
    PackageContent Reward;
};
BOOST_DESCRIBE_STRUCT(TreasureConfig, (), (Position, Dialogues, Duration, Reward))

/// What the letter about a new version brings.
struct UpdateLetterConfig {
    PackageContent Reward;
};
BOOST_DESCRIBE_STRUCT(UpdateLetterConfig, (), (Reward))

/// After which levels the player is asked to rate the game, and the gold for an answer.
struct RateUsConfig {
    std::vector<int> ShowLevels;
    int RateUsReward = 0;
};
BOOST_DESCRIBE_STRUCT(RateUsConfig, (), (ShowLevels, RateUsReward))

/// When the player is asked to sign in to a social network, and the gold for it.
struct ForceSocialConfig {
    int ForceLevel = 0, Price = 0;
    int notNowTime = 0;  // seconds
    int discardTime = 0; // days
};
BOOST_DESCRIBE_STRUCT(ForceSocialConfig, (), (ForceLevel, Price, notNowTime, discardTime))

struct HelpItemData {
    int TopicId = 0;
    std::string TopicNameKey;
};
BOOST_DESCRIBE_STRUCT(HelpItemData, (), (TopicId, TopicNameKey))

/// What the player can write to us about.
struct HelpSystemConfig {
    std::vector<HelpItemData> Topics;
};
BOOST_DESCRIBE_STRUCT(HelpSystemConfig, (), (Topics))

} // namespace Tallow
