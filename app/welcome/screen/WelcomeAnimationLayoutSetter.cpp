/*
 * Sets its object's local position and scale once, when the component starts, from one of two
 * settings that the screen's ratio picks; a ratio that changes later isn't followed.
 */
#include "framework/container/DIContainerShell.h"
#include "toolkit/cameras/ResolutionManager.h"

namespace Tallow {

struct WelcomeAnimationPositionSettings {
    glm::vec3 Position{0}, Scale{1};
};
// Makes the members known to Boost.Describe; a new setting has to be listed here to be seen
// through it.
BOOST_DESCRIBE_STRUCT(WelcomeAnimationPositionSettings, (), (Position, Scale))

/// Places its picture for the screen: a tablet sees it from farther away.
class WelcomeAnimationLayoutSetter : public Component, public IDependent {
public:
    void OnStarted() override {
        constexpr float TabletRatio = 4.f / 3;
        // Has to come first, as the choice below asks ResolutionManager.
        DIContainerShell::BuildUp(*this);
        const auto& settings = ResolutionManager->ScreenRatio() == TabletRatio ? *_tablet : *_default;
        Object().SetLocalPosition(settings.Position);
        Object().SetLocalScale(settings.Scale);
    }

private:
    Field<WelcomeAnimationPositionSettings> _default{this, "DefaultSettings"}, _tablet{this, "IpadSettings"};
    Dependency<IResolutionManager> ResolutionManager{this};
};

REGISTER_COMPONENT(WelcomeAnimationLayoutSetter);

} // namespace Tallow
