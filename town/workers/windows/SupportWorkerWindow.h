/*
 * Pairs a model that works out the terms with a view that shows them and carries out the hire. The
 * BuildMode flag steers both: the model picks its texts by it, and the view swaps wallet and
 * hiring for confetti. HireForTime, HireForEver and a plain OK all end in Finish.
 */
#pragma once
#include "data/town/BuildingsContainer.h"
#include "town/workers/windows/BaseWorkerWindowView.h"
#include "ui/windows/BaseWindowModel.h"
#include "ui/windows/HelperWindowsData.h"

namespace Tallow {

/// Hires a support worker; in build mode it announces his building instead.
class SupportWorkerWindowView
    : public BaseWindowViewWithData<SupportWorkerWindowViewData, BaseWorkerWindowView> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/SupportWorkerWindow";

private:
    void OnShow() override;
    void OnHide() override;
    // For a gift OK is a temporary hire at price 0, so it goes through payment, logging and
    // activation like a paid one.
    void OnOkClick() override { viewData.OkHires ? HireForTime() : Finish(); }
    void HireForTime() override;
    void HireForEver() override;
    void LogActivateEvent(const char* type);
    /// Tells the opener, once, and closes: after a hire all windows.
    void Finish();

    Field<Handle<SceneObject>> _confettiRoot{this, "ConfettiRoot"};
    Dependency<FreeSupportWorkersContainer> FreeWorkers{this};
};

class SupportWorkerWindowModel
    : public BaseWindowModelWithData<SupportWorkerWindowModelData, SupportWorkerWindowView> {
    void Init() override;
    void Hide() override;
    void PlayOpenWindowAudioClip() override;
    void FillTerms();
    void FillAnnouncement(const std::string& building);

    Dependency<BuildingsContainer> Buildings{this};
    Dependency<WorkersContainer> Workers{this};
    Dependency<WorkerTimersContainer> Timers{this};
    Dependency<FreeSupportWorkersContainer> FreeWorkers{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
};

} // namespace Tallow
