#pragma once
#include "framework/timers/TimerData.h"
#include "framework/timers/TimerManager.h"
#include "platform/core/Handle.h"
#include <string>

namespace Tallow {

/// Who shows a countdown: told once of its start, at each tick, and once of its end. The time left comes as a
/// T.
template <class T>
struct ITimerDependent {
    virtual ~ITimerDependent() = default;
    virtual void OnTimerStart(T timeLeft) = 0;
    virtual void OnTimerTick(T timeLeft) = 0;
    virtual void OnTimerExpired() = 0;
};

/// The countdown behind it, without the form in which it is shown.
class BaseTimerModel : public Trackable, public IDependent {
public:
    BaseTimerModel();

    /// Takes effect at the next start or tick.
    virtual void SetStartTime(TimerData timerData);
    void Start();
    void Stop();

    /// Marks a timer that isn't shown, since it never runs out.
    void SetEternal() { _eternal = true; }
    bool Eternal() const { return _eternal; }

protected:
    virtual void UpdateLeftTime() = 0;
    virtual void TellStart() = 0;
    virtual void TellTick() = 0;
    virtual void TellExpired() = 0;

    TimerData Data;
    double SecondsLeft = 0;

private:
    void OnSecondPast();
    void Compute();

    Dependency<TimerManager> Manager{this};
    bool _eternal = false;
};

/// A countdown that tells one dependent, as long as that lives.
template <class T>
class BaseTimerModelWithDependency : public BaseTimerModel {
public:
    void SetDependent(Handle<ITimerDependent<T>> value) { dependent = value; }

protected:
    void TellStart() override {
        if (dependent) dependent->OnTimerStart(TimeLeft);
    }
    void TellTick() override {
        if (dependent) dependent->OnTimerTick(TimeLeft);
    }
    void TellExpired() override {
        if (dependent) dependent->OnTimerExpired();
    }

    T TimeLeft{};
    Handle<ITimerDependent<T>> dependent;
};

/// The time left as a fraction of the whole, for progress bars.
class NormalizedTimerModelWithDependency : public BaseTimerModelWithDependency<float> {
public:
    void SetStartTime(TimerData timerData) override;

protected:
    void UpdateLeftTime() override;
};

/// The time left as minutes and seconds, or from an hour on as hours and minutes.
class StringTimerModel : public BaseTimerModelWithDependency<std::string> {
public:
    void SetFormat(std::string minutesFormat, std::string hoursFormat);

protected:
    void UpdateLeftTime() override;

private:
    std::string _minutesFormat = "{0:00}:{1:00}";
    std::string _hoursFormat = "{0:00}:{1:00}";
};

/// Makes timer models; they wait for `Start`.
class TimerModelsFactory {
public:
    template <class Model>
    std::unique_ptr<Model> Build(TimerData timerData) const {
        auto model = std::make_unique<Model>();
        model->SetStartTime(timerData);
        return model;
    }
    template <class Model, class P>
    std::unique_ptr<Model> Build(TimerData timerData, ITimerDependent<P>* timerDependent) const {
        auto model = Build<Model>(timerData);
        model->SetDependent(timerDependent);
        if (timerData.Length == TimerData::Eternal) model->SetEternal();
        return model;
    }
};

} // namespace Tallow
