/*
 * Pairs the intro window of the medal event with its model. The view adds only its template, since
 * button, countdown and closing at the end come from the base, which needs the data's end member.
 */
#pragma once
#include "data/events/WinnersEventProvider.h"
#include "events/group/windows/GroupEventWindowView.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct WinnersEventIntroWindowViewData {
    std::function<DateTime()> end;
};

/// Tells that wins bring medals now.
class WinnersEventIntroWindowView : public GroupEventWindowView<WinnersEventIntroWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/WinnersEventIntroWindow";
};

class WinnersEventIntroWindowModel : public BaseWindowModelWithoutData<WinnersEventIntroWindowView> {
    void Init() override;

    Dependency<WinnersEventProvider> Provider{this};
};

} // namespace Tallow
