#pragma once
#include "framework/controllers/BaseController.h"
#include "framework/events/EventsBus.h"
#include "ui/character/Match3Character.h"

namespace Tallow {

/// Lets the scene's Hazel come, go and act as the bus asks. A request takes over from the one before, whose
/// `OnComplete` then runs at once. Who derives from it dresses her in `OnInitialize`.
class CharacterController : public BaseController {
protected:
    void OnStart() override { Answer<ShowMatch3CharacterEvent, PlayMatch3CharacterAnimationEvent>(); }
    void OnStop() override { _subscriptions.clear(); }
    void OnDispose() override;

    void Dress(GameScope scope, const std::string& skinName, const std::string& skinPostfix);

    /// Another figure has requests of its own, which derive from Hazel's.
    virtual Match3Character& Character() const { return *Hazel; }
    template <class ShowEvent, class PlayEvent>
    void Answer() {
        _subscriptions.push_back(EventsBus::Listen<ShowEvent>([this](const ShowEvent& e) { OnShow(e); }));
        _subscriptions.push_back(EventsBus::Listen<PlayEvent>(
            [this](const PlayEvent& e) { Tasks().Run(PlayOnceAppeared(e.Type)); }));
    }

private:
    void OnShow(const ShowMatch3CharacterEvent& e);
    Task<> ComeOrGo(ShowMatch3CharacterEvent e);
    void Complete();
    Task<> PlayOnceAppeared(AnimationType type);
    void Play(AnimationType type);

    Dependency<Match3Character> Hazel{this};
    SkeletonAnimationTransition AnimationTransition;
    bool _show = false;
    std::function<void()> _onComplete;
    TaskScope _way;
    std::vector<Subscription> _subscriptions;
};

} // namespace Tallow
