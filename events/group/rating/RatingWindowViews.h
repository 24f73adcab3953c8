#pragma once
#include "events/group/GroupEventEvents.h"
#include "events/group/rating/RatingItemViews.h"
#include "framework/timers/TimerManager.h"
#include "platform/interface/ScrollArea.h"
#include "platform/motion/Tween.h"
#include "town/awards/items/EventAwardBoxView.h"
#include "ui/awards/AwardScreenViewFactory.h"
#include "ui/hud/icons/IconPanelContainer.h"
#include "ui/windows/BaseWindowView.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

struct GroupEventRatingWindowViewData {
    GroupEventsRatingWindowModelData Climb;
    std::vector<RatingWindowItemData> Items; // as they stand after it
    std::function<DateTime()> End;           // none without an event
    Delegate<void()> ShowCharacter, HideCharacter;
};

/// A group's list, with the player's climb in it and the time left. When that has run out and the server can
/// be reached, the window can't be closed any more, and asks for the finish.
class GroupEventRatingWindowView : public BaseWindowView {
public:
    /// Once a showing, when the list has come.
    void Init(GroupEventRatingWindowViewData data, Delegate<void()> finish);
    /// The box of that place leaves the player's row. Ends when it sets off for the award screen.
    Task<Handle<EventAwardBoxView>> Shake(int place);

protected:
    virtual void ShowInfo() = 0;
    virtual IconTypes IconType() const = 0;

    GroupEventRatingWindowViewData viewData;

private:
    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;

    void MakeRows();
    GroupEventRatingItemView& RowAt(int place) const { return *_rows.at(size_t(place - 1)); }
    void SwapRows(int place, int other);
    Task<> ShowOwnRow(int place);
    Task<> ShowClimb(int from, int to);
    Task<> SnapToElement(int place);
    Tween ScrollTo(int place, float seconds);
    Task<> Pulse(int place);
    Task<> ChangePlaceWithAnimation(int from, int to);
    void OnTimeOver();
    Task<> Finish();

    Field<Handle<ScrollArea>> scrollRect{this, "ScrollArea"};
    Field<TemplateOf<GroupEventRatingItemView>> itemPrefab{this, "Row"}, itemMyPrefab{this, "OwnRow"};
    Field<TemplateOf<EventAwardBoxView>> ratingBoxPrefab{this, "Box"};
    Field<glm::vec2> _boxGoal{this, "BoxGoal"}; // from the middle of the screen
    Field<Handle<CustomButton>> infoBtn{this, "Info"};
    Field<Handle<Text>> timerText{this, "Timer"};
    Field<Handle<SceneObject>> noInternet{this, "NoInternet"};
    Field<Handle<SceneObject>> _spinner{this, "Spinner"}; // until the list has come
    Dependency<Tallow::TimerManager> TimerManager{this};
    Dependency<LeftIconPanelContainer> LeftIconPanel{this};
    std::vector<Handle<GroupEventRatingItemView>> _rows; // by place
    Handle<GroupEventRatingItemView> _myRow;
    Delegate<void()> _finish;
    Subscription _countdown;
    ComponentTasks _showing{this};
};

class BoosterEventRatingWindowView : public GroupEventRatingWindowView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/BoosterEventRatingWindow";

private:
    void ShowInfo() override { OpenWindowCommand->Execute<BoosterEventInfoWindowModel>(); }
    IconTypes IconType() const override { return IconTypes::BoosterEvent; }

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

class WinnersEventRatingWindowView : public GroupEventRatingWindowView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/WinnersEventRatingWindow";

private:
    void ShowInfo() override;
    IconTypes IconType() const override { return IconTypes::WinnersEvent; }

    Dependency<AwardScreenViewFactory> Screens{this};
};

} // namespace Tallow
