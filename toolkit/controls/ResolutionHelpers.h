#pragma once
#include "toolkit/cameras/ResolutionManager.h"

namespace Tallow {

/// The base of what moves a rectangle by one distance on screens of exactly 4:3, by another on all others.
class ResolutionHelper : public Component, public IDependent {
protected:
    bool IsQuadScreen();

private:
    Field<float> _quadRation{this, "QuadRation", 1.3333334f};
    Dependency<IResolutionManager> ResolutionManager{this};
};

/// Lifts the lower edge.
class ContactUsResolutionHelper : public ResolutionHelper {
public:
    void OnStarted() override;

private:
    Field<int> _normalBottomOffset{this, "NormalBottomOffset"};
    Field<int> _quadBottomOffset{this, "QuadBottomOffset"};
};

/// Lifts the whole rectangle.
class ResolutionWindowHelper : public ResolutionHelper {
public:
    void OnStarted() override;

private:
    Field<float> _normalOffset{this, "NormalOffset"};
    Field<float> _quadOffset{this, "QuadOffset"};
};

} // namespace Tallow
