#pragma once
#include "analytics/events/AllAnalytics.h"
#include "data/BuildingType.h"
#include "data/economy/PackageContent.h"
#include "platform/scene/Template.h"
#include "toolkit/input/BasicInputGesters.h"
#include "ui/tutorial/TutorialObjects.h"

namespace Tallow {

class TutorialView;

/// Hazel explains what is new in the town's start window. A press anywhere ends an explanation.
class StartLevelWindowTutorial : public Component, public IDependent {
public:
    // These three end with the press.
    Task<> ShowSupportTutorial(BuildingType building);
    Task<> ShowAmuletTutorial(BuildingType building);
    Task<> ShowAdvantagesTutorial(int step);
    /// Only her words: the booster's own commands point at it, and `Hide` ends them.
    void ShowBoosterTutorial(PackageType type);
    void Hide();
    /// Whether it has shown anything at this visit.
    bool IsActive() const { return _hasShown; }

    void OnCreated() override;

private:
    /// Says the text of that key and, until the next press, lights up the target. `step` is that of the
    /// analytics.
    Task<> Explain(TutorialObjectType target, std::string key, std::optional<int> step);
    void Say(glm::vec2 position, const std::string& key);

    Field<TemplateOf<TutorialView>> _tutorialViewTemplate{this, "TutorialViewTemplate"};
    Dependency<IBasicInputGesters> Gestures{this};
    Dependency<AllAnalytics> Analytics{this};
    Handle<TutorialView> _tutorialView;
    std::stop_source _focus;
    bool _hasShown = false;
};

} // namespace Tallow
