/*
 * Moves the bar with one task at a time, which adds to _progress in each frame until it is 1.
 * Creep holds back until FinishFilling sets _loaded, a flag that it reads anew in each frame,
 * while FillPack goes by the clock alone. FinishFilling moves nothing itself but waits for
 * _progress.
 */
#include "app/welcome/screen/LoadingBarFiller.h"

#include "platform/core/Clock.h"
#include "platform/core/Text.h"
#include "platform/core/Waits.h"

namespace Tallow {

REGISTER_COMPONENT(LoadingBarFiller);

void LoadingBarFiller::OnCreated() {
    Show(startFilling);
    ShowPacks(false);
}

void LoadingBarFiller::StartFilling() {
    ShowPacks(false);
    _loaded = false;
    _isStartFilling = true;
    _fill.Clear();
    _fill.Run(Creep());
}

Task<> LoadingBarFiller::FinishFilling(bool deactivate) {
    // StartFilling resets _loaded, so it has to run before the flag is set.
    if (!_isStartFilling) StartFilling();
    _loaded = true;
    co_await Until([this] { return _progress >= 1; });
    if (deactivate) Object().SetActive(false);
}

void LoadingBarFiller::StartPackFillings(int current, int count) {
    ShowPacks(true);
    packsCountText->SetValue(Format("({0}/{1})", current, count));
    _fill.Clear();
    _fill.Run(FillPack());
}

Task<> LoadingBarFiller::Creep() {
    for (Show(startFilling); _progress < 1; co_await NextFrame()) {
        // With a threshold of 0.8, the bar goes at half of `speed` at 0.4 and stands still at 0.8
        // until _loaded brings in endSpeed.
        const float pace = _loaded ? *endSpeed : speed * (1 - std::min(1.f, _progress / waitingThreshold));
        Show(_progress + pace * Clock::DeltaTime());
    }
}

Task<> LoadingBarFiller::FillPack() {
    constexpr int PercentStep = 6;
    for (Show(0); _progress < 1; co_await NextFrame()) {
        Show(_progress + Clock::DeltaTime() * (_progress < 0.5f ? 0.7f : 1));
        const int percent = int(_progress * 100);
        // Rounds down to sixes, 47 to 42; 100 stands apart, since it would become 96.
        percents->SetValue(Format("{0}%", percent < 100 ? percent - percent % PercentStep : 100));
    }
}

void LoadingBarFiller::Show(float progress) {
    _progress = std::min(progress, 1.f);
    progressBar->SetValue(_progress);
}

void LoadingBarFiller::ShowPacks(bool isShown) {
    progressBarText->SetActive(!isShown);
    packsFillingRoot->SetActive(isShown);
}

} // namespace Tallow
