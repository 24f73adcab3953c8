#pragma once
#include "analytics/events/AllAnalytics.h"
#include "data/BuildingType.h"
#include "data/economy/PackageContent.h"
#include "toolkit/input/BasicInputGesters.h"
#include "ui/tutorial/TutorialObjects.h"

namespace Tallow {

class TutorialView;

/// Hazel explains what is new in the town's start window. A press anywhere ends an explanation.
class StartLevelWindowTutorial : public Component, public IDependent {
public:
    void ShowSupportTutorial(BuildingType building);
    void ShowAmuletTutorial(BuildingType building);
    /// Only her words: the booster's own commands point at it, and `Hide` ends them.
    void ShowBoosterTutorial(PackageType type);
    /// Ends with the press.
    Task<> ShowAdvantagesTutorial(int step);
    void Hide();
    /// Whether it has shown anything at this visit.
    bool IsActive() const { return _hasShown; }

    void OnCreated() override;

private:
    /// Says the text and, until the next press, lights up the target. `step` is that of the analytics.
    Task<> Explain(TutorialObjectType target, std::string text, std::optional<int> step);
    void Say(glm::vec2 position, const std::string& text);

    Field<std::string> _tutorialViewTemplate{this, "TutorialViewTemplate", "Tutorial/TutorialView"};
    Dependency<IBasicInputGesters> Gestures{this};
    Dependency<AllAnalytics> Analytics{this};
    Handle<TutorialView> _tutorialView;
    std::stop_source _focus;
    bool _hasShown = false;
    TaskScope _explanations;
};

} // namespace Tallow
