#pragma once
#include "data/state/UserDataContainer.h"
#include "events/AnnouncementEventModelViewData.h"
#include "events/EventCountdown.h"
#include "framework/helpers/AssetLoadManager.h"
#include "platform/interface/Image.h"
#include "town/hud/OpenStartLevelWindowCommand.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct AnnouncementEventViewData {
    std::string Description, Header, CommonButtonText;
    Tallow::AnnouncedEventType AnnouncedEventType = Tallow::AnnouncedEventType::Cooking;
    std::shared_ptr<const Sprite> Banner;
    bool IsFirstOpen = false;
};

/// Names an event, the level that it needs and the time that it has left, if that is known; it closes when
/// that is over. Opened from the locked icon, its button leads to the next level.
class AnnouncementEventWindowView : public BaseWindowViewWithData<AnnouncementEventViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/AnnouncementEventWindow";

private:
    void OnAwake() override { playButton->AddListener(Bind(this, &AnnouncementEventWindowView::Play)); }
    void OnShow() override;
    void OnHide() override;
    void Play();

    Field<Handle<Text>> descriptionLabel{this, "Description"}, headerLabel{this, "Header"},
        timeLabel{this, "Time"}, playButtonLabel{this, "PlayLabel"};
    Field<Handle<Image>> bannerImage{this, "Banner"};
    Field<Handle<SceneObject>> timeLeft{this, "TimeLeft"};
    Field<Handle<CustomButton>> playButton{this, "Play"};
    Dependency<TimerManager> Timers{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<OpenStartLevelWindowCommand> StartLevelWindowCommand{this};
    Subscription _countdown;
};

class AnnouncementEventWindowModel
    : public BaseWindowModelWithData<AnnouncementEventModelViewData, AnnouncementEventWindowView> {
    void Init() override;
    void Show() override;

    Dependency<AssetLoadManager> Assets{this};
    std::string _bannerKey;
    Subscription _banner;
};

} // namespace Tallow
