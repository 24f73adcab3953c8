/*
 * Declares the two windows that explain the booster event, one with the progress towards joining
 * and one with the rules. Each pairs a view, which takes its button and timer from
 * GroupEventWindowView, with a model that fills the view's data from the event provider.
 */
#pragma once
#include "events/group/windows/GroupEventWindowView.h"
#include "platform/interface/Image.h"
#include "server/events/GroupEventsServerProviders.h"
#include "ui/controls/ProgressBar.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct BoosterEventIntroWindowData {
    // Handed on to the countdown as a function, not as a fixed time.
    std::function<DateTime()> end;
    // The chips it takes to join, and those collected so far; the progress bar shows the second
    // against the first.
    int startCount = 0, count = 0;
    SlotType BoosterType = SlotType::Barrel;
};

/// Tells which chip counts, and how many it takes to join.
class BoosterEventIntroWindowView : public GroupEventWindowView<BoosterEventIntroWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/BoosterEventIntroWindow";

private:
    void OnShow() override;

    Field<Handle<Text>> descriptionText{this, "Description"};
    Field<Handle<ProgressBar>> progressBar{this, "ProgressBar"};
    Field<Handle<Image>> booster{this, "Booster"};
};

class BoosterEventIntroWindowModel : public BaseWindowModelWithoutData<BoosterEventIntroWindowView> {
    void Init() override;

    Dependency<BoosterEventProvider> Provider{this};
    Dependency<BoosterEventServerDataProvider> Server{this};
};

struct BoosterEventInfoWindowData {
    std::function<DateTime()> end;
};

/// The rules, behind the rating's info button. It stays open after the end.
class BoosterEventInfoWindowView : public GroupEventWindowView<BoosterEventInfoWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/BoosterEventInfoWindow";

private:
    // Replaces the base's countdown, which passes a callback that closes the window. None is
    // passed here, so running out changes only the label.
    Subscription CountDownIn(TimerManager& timers, Text& label) override {
        return CountDown(timers, label, viewData.end, TimeLeft::Short);
    }
};

class BoosterEventInfoWindowModel : public BaseWindowModelWithoutData<BoosterEventInfoWindowView> {
    void Init() override;

    Dependency<BoosterEventProvider> Provider{this};
};

} // namespace Tallow
