#pragma once
#include "events/group/rating/BaseGroupEventRatingWindowModel.h"

namespace Tallow {

/// The rating for blasts, with Hazel beside it.
class BoosterEventRatingWindowModel : public BaseGroupEventRatingWindowModel {
public:
    using View = BoosterEventRatingWindowView;
    BoosterEventRatingWindowModel()
        : BaseGroupEventRatingWindowModel(View::TemplatePath, GroupEventType::BoosterEvent) {}

protected:
    Dependency<BoosterEventProvider> Provider{this};

private:
    BaseGroupEventsServerProvider& Server() const override { return *ServerProvider; }
    Prizes GetPrizes() const override {
        return PrizesOf(Provider->Config(), Provider->CurrentBoosterEventConfig());
    }
    std::optional<SlotType> BoosterType() const override { return Provider->CurrentBoosterType(); }
    Task<> ShowCharacter() override;
    void HideCharacter() override;

    Dependency<BoosterEventServerDataProvider> ServerProvider{this};
};

/// The rating for medals, with the water carrier beside it.
class WinnersEventRatingWindowModel : public BaseGroupEventRatingWindowModel {
public:
    using View = WinnersEventRatingWindowView;
    WinnersEventRatingWindowModel()
        : BaseGroupEventRatingWindowModel(View::TemplatePath, GroupEventType::WinnerEvent) {}

private:
    BaseGroupEventsServerProvider& Server() const override { return *ServerProvider; }
    Prizes GetPrizes() const override {
        return PrizesOf(Provider->Config(), Provider->CurrentWinnerEventConfig());
    }
    Task<> ShowCharacter() override;
    void HideCharacter() override;

    Dependency<WinnersEventProvider> Provider{this};
    Dependency<WinnersEventServerDataProvider> ServerProvider{this};
};

/// For developers: a made-up group whose event ends at once. The box of place 15 is shown, and not given.
class FakeBoosterEventRatingWindowModel : public BoosterEventRatingWindowModel {
    Task<GroupEventRatingWindowViewData> Fetch() override;
    Prizes GetPrizes() const override;
    Task<std::optional<int>> Settle(Prizes) override;
    Task<> ShowCharacter() override;
};

/// For developers: a made-up group with the player in fourth place, whose event is never finished.
class FakeWinnersEventRatingWindowModel : public WinnersEventRatingWindowModel {
    Task<GroupEventRatingWindowViewData> Fetch() override;
    void FinishEvent() override {}
};

} // namespace Tallow
