#pragma once
#include "events/group/rating/RatingAward.h"
#include "events/group/rating/RatingWindowViews.h"
#include "server/events/GroupEventsServerProviders.h"
#include "server/sync/DataSynchronizationService.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// A competition's rating. It also finishes an event that has ended: the server names the place, its award is
/// given, and the box flies on to the award screen. However it ends, one `FinishGroupEventEvent` follows.
class BaseGroupEventRatingWindowModel : public WindowModelBase,
                                        public IWindowModelWithData<GroupEventsRatingWindowModelData> {
public:
    void SetData(GroupEventsRatingWindowModelData data) final { _climb = data; }
    bool IsBuildMode() const final { return false; }

protected:
    /// Which awards there are to win.
    struct Prizes {
        GroupEventRules Rules;
        int PedestalId = 0;
    };
    template <class Config, class Event>
    static Prizes PrizesOf(const Config* config, const Event* event) {
        return config && event ? Prizes{*config, event->pedestalId} : Prizes();
    }

    BaseGroupEventRatingWindowModel(const char* templatePath, GroupEventType type)
        : WindowModelBase(templatePath), EventType(type) {}

    virtual BaseGroupEventsServerProvider& Server() const = 0;
    virtual Prizes GetPrizes() const = 0;
    virtual std::optional<SlotType> BoosterType() const { return {}; }
    /// Lasts while he has something more to do; the window's close ends it.
    virtual Task<> ShowCharacter() = 0;
    virtual void HideCharacter() = 0;

    /// The list and the end.
    virtual Task<GroupEventRatingWindowViewData> Fetch();
    /// The final place, with its award given; none if that has happened before.
    virtual Task<std::optional<int>> Settle(Prizes prizes);
    virtual void FinishEvent();

private:
    void Fill(BaseWindowView& view) override { _view = &dynamic_cast<GroupEventRatingWindowView&>(view); }
    void Show() override;
    void Hide() override;

    Task<> ShowList();
    Task<> Finish(std::shared_ptr<IWindowModel> self);
    Task<bool> TryToFinish();
    /// He has played on with another device. At the next visit he may take that one's town, and the award
    /// would be gone with this one. A server that doesn't tell, or not soon, holds up nothing.
    Task<bool> IsTownOutdated();
    Task<> CloseInfo();
    std::string GetLog() const;

    const GroupEventType EventType;
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::AccessTokenReseter> AccessTokenReseter{this};
    Dependency<DataSynchronizationService> Synchronization{this};
    Dependency<AccountStanding> Account{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    GroupEventsRatingWindowModelData _climb;
    Handle<GroupEventRatingWindowView> _view;
    TaskScope _cheering;
    bool _isFinishing = false;
};

} // namespace Tallow
