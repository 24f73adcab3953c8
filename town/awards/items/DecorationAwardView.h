/*
 * Puts a single decoration on an award screen, with no animation on the way in and a shrinking one
 * on the way out.
 */
#pragma once
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "town/awards/AwardViewData.h"
#include "town/awards/items/BaseAwardView.h"

namespace Tallow {

/// A decoration for the home, with its name.
class DecorationAwardView : public BaseAwardViewWithData<DecorationAchievementAwardViewData> {
public:
    // AwardViewFactory calls it while building the view, so the data is there before ShowAsync.
    void SetData(const DecorationAchievementAwardViewData& data) override;
    void ShowAsync() override { Object().SetActive(true); }
    Task<> DisposeAwaitable() override;

private:
    Field<Handle<Image>> _decorationImage{this, "DecorationImage"};
    Field<Handle<Text>> _decorationName{this, "DecorationName"};
};

} // namespace Tallow
