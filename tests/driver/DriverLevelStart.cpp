#include "match3/session/start/BoosterStartItem.h"
#include "tests/driver/Driver.h"
#include "town/hud/OpenM3Button.h"

namespace Tallow {

SceneObject& Driver::OpenStartWindow() {
    Tap(*The<OpenM3Button>().Object().Find("Body")); // the level's task above it has a body too
    return AwaitWindow<StartLevelWindowModel>();
}

void Driver::StartLevelFromTown(const std::vector<PackageType>& boosters) {
    if (OpenWindows().empty()) OpenStartWindow();
    const Handle<SceneObject> window = &AwaitWindow<StartLevelWindowModel>();
    const auto item = [&](int index) {
        return window->Find(Format("Frame/Content/Boosters/Booster{0}", index));
    };
    SceneObject* play = window->Find("Frame/Content/Play");

    // A lesson shades all but its target: a new helper is tapped away, a new booster is taken.
    constexpr int MostSteps = 6;
    PlayFor(0.1);
    for (int step = 0; !Sight::CanBeTouched(*play) && step < MostSteps; ++step) {
        SceneObject* target = window->Find("Frame/Ribbon");
        for (int index = 0; index < 3; ++index)
            if (Sight::CanBeTouched(*item(index))) target = item(index);
        TapAt(PointOf(*target));
        PlayFor(0.6);
    }
    for (PackageType type : boosters)
        if (SceneObject& booster = *item(int(type)); !booster.Get<BoosterStartItem>()->IsEnabled())
            Tap(booster);
    Tap(*play);
    AwaitScene(SceneType::Match3);
    AwaitBoard();
}

} // namespace Tallow
