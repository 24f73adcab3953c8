/*
 * Describes the window that announces a reached stage. The opener passes just an achievement's id;
 * the model resolves it through the definitions and the progress into display data, so the view
 * needs neither container.
 */
#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "town/achievements/progress/AchievementsProgressContainer.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

// The stage is not passed along: the model reads it from the progress when it is initialised.
struct AchievementDoneWindowModelData {
    int AchievementId = 0;
};

struct AchievementDoneWindowData {
    // Shared and read-only, so the sprite stays alive for as long as this data does.
    std::shared_ptr<const Sprite> Image;
    std::string AchievementName, AchievementDescription;
};

/// Tells of a stage that was reached.
class AchievementDoneWindowView : public BaseWindowViewWithData<AchievementDoneWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/AchievementDoneWindow";

private:
    void OnAwake() override;
    void OnShow() override;

    Field<Handle<Image>> _image{this, "Image"};
    Field<Handle<Text>> _name{this, "Name"}, _description{this, "Description"};
    Field<Handle<CustomButton>> _button{this, "Button"};
};

// `AchievementDoneLevelEventProcessor` opens this one and waits until it closes before it marks
// the stage as announced.
class AchievementsDoneWindowModel
    : public BaseWindowModelWithData<AchievementDoneWindowModelData, AchievementDoneWindowView> {
    void Init() override;

    Dependency<AchievementsDataContainer> Definitions{this};
    Dependency<AchievementsProgressContainer> Progress{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
};

} // namespace Tallow
