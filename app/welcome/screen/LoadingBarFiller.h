#pragma once
#include "ui/controls/ProgressBar.h"

namespace Tallow {

/// The welcome screen's bar. While nobody knows how long the start-up takes it creeps, ever slower; told that
/// it is over, it runs to its end. A new fill or pack stops the one before.
class LoadingBarFiller : public Component {
public:
    void StartFilling();
    /// Ends when the bar is full; `deactivate` then takes it off the screen.
    Task<> FinishFilling(bool deactivate);
    /// A fill for one of so many packs, whatever their download takes.
    void StartPackFillings(int current, int count);

    void OnCreated() override;

private:
    Task<> Creep();
    Task<> FillPack();
    void Show(float progress);
    void ShowPacks(bool isShown);

    Field<float> startFilling{this, "StartFilling"}, waitingThreshold{this, "WaitingThreshold"};
    Field<float> speed{this, "Speed"}, endSpeed{this, "EndSpeed"}; // bars a second
    Field<Handle<ProgressBar>> progressBar{this, "ProgressBar"};
    Field<Handle<Text>> packsCountText{this, "PacksCountText"}, percents{this, "Percents"};
    Field<Handle<SceneObject>> progressBarText{this, "ProgressBarText"};
    Field<Handle<SceneObject>> packsFillingRoot{this, "PacksFillingRoot"};

    ComponentTasks _fill{this};
    float _progress = 0;
    bool _isStartFilling = false, _loaded = false;
};

} // namespace Tallow
