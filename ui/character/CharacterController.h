#pragma once
#include "framework/controllers/BaseController.h"
#include "ui/character/Match3Character.h"

namespace Tallow {

/// Lets the scene's Hazel come, go and act as the bus asks. A request takes over from the one before, whose
/// `OnComplete` then runs at once. Who derives from it dresses her in `OnInitialize`.
class CharacterController : public BaseController {
protected:
    void OnStart() override;
    void OnStop() override { _subscriptions.clear(); }
    void OnDispose() override;

    void Dress(GameScope scope, const std::string& skinName, const std::string& skinPostfix);

private:
    void OnShow(const ShowMatch3CharacterEvent& e);
    Task<> ComeOrGo(ShowMatch3CharacterEvent e);
    void Complete();
    Task<> PlayOnceAppeared(AnimationType type);
    void Play(AnimationType type);

    Dependency<Match3Character> Character{this};
    SkeletonAnimationTransition AnimationTransition;
    bool _show = false;
    std::function<void()> _onComplete;
    TaskScope _way;
    std::vector<Subscription> _subscriptions;
};

} // namespace Tallow
