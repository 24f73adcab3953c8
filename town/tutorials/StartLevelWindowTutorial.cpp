/*
 * Explains parts of the start-level window, one at a time. The support, amulet and advantages
 * lessons go through Explain, which shows a text, shades the rest and waits for a press; a booster
 * gets just a text. Say clears the previous lesson through Hide before it shows the next, and
 * _focus holds the stop source of the current one.
 */
#include "town/tutorials/StartLevelWindowTutorial.h"

#include "framework/container/DIContainerShell.h"
#include "framework/localization/LocalizationContainer.h"
#include "town/tutorials/MapTutorial.h"
#include "ui/tutorial/TutorialView.h"

namespace Tallow {

REGISTER_COMPONENT(StartLevelWindowTutorial);

template <class Key>
static std::optional<int> AnalyticsStepOf(Key key, const std::map<Key, int>& steps) {
    // No step means nothing is logged: support for Gardenbed gives 58, a building outside the map
    // gives nullopt.
    return steps.contains(key) ? std::optional(steps.at(key)) : std::nullopt;
}

void StartLevelWindowTutorial::OnCreated() {
    DIContainerShell::BuildUp(*this);
    Object().SetActive(false);
}

Task<> StartLevelWindowTutorial::ShowSupportTutorial(BuildingType building) {
    using enum BuildingType;
    return Explain(TutorialObjectType::StartLevelWindowSupport, "tutorial_support_" + EnumName(building),
                   AnalyticsStepOf(building, {{Gardenbed, 58}, {PoultryYard, 64}, {Livestock, 81}}));
}

Task<> StartLevelWindowTutorial::ShowAmuletTutorial(BuildingType building) {
    using enum BuildingType;
    return Explain(TutorialObjectType::StartLevelWindowAmulet, "tutorial_amulet_" + EnumName(building),
                   AnalyticsStepOf(building, {{Gardenbed, 69}, {PoultryYard, 74}}));
}

void StartLevelWindowTutorial::ShowBoosterTutorial(PackageType type) {
    // A value outside the enum shows nothing. The key counts from 1, so type 0 asks for
    // tut_new_booster_1_key.
    if (std::ranges::count(EnumValues<PackageType>(), type) > 0)
        Say({-700, 230}, Format("tut_new_booster_{0}_key", int(type) + 1));
}

Task<> StartLevelWindowTutorial::ShowAdvantagesTutorial(int step) {
    return Explain(TutorialObjectType::StartLevelAdvantages, Format("tutorial_advantages_{0}", step),
                   AnalyticsStepOf(step, {{0, 60}, {1, 61}}));
}

void StartLevelWindowTutorial::Hide() {
    _focus.request_stop();
    if (_tutorialView) _tutorialView->Dispose();
    Object().SetActive(false);
}

Task<> StartLevelWindowTutorial::Explain(TutorialObjectType target, std::string key,
                                         std::optional<int> step) {
    if (step) Analytics->LogTutorialEvent(*step, TutorialReason::start);
    Say({-739, -140}, key);
    // A later Say replaces _tutorialView; the copy makes this task hide its own overlay and not
    // the next one.
    const Handle<TutorialView> view = _tutorialView;
    // Comes after Say, whose Hide stops whatever source is in place; a new one made earlier would
    // be stopped already.
    _focus = {};
    // The captured copy shares its stop state with the source of this lesson, so a press ends this
    // one even if _focus has been replaced since.
    const Subscription press =
        Gestures->OnPointerDown.Subscribe([self = Handle(this), focus = _focus, step]() mutable {
            if (self && step) self->Analytics->LogTutorialEvent(*step, TutorialReason::finish);
            focus.request_stop();
        });
    co_await FocusInTown(target, _focus.get_token());
    if (view && view->Object().IsActiveInHierarchy()) view->Hide();
}

void StartLevelWindowTutorial::Say(glm::vec2 position, const std::string& key) {
    Hide(); // what is left of the one before
    _hasShown = true;
    Object().SetActive(true);
    _tutorialView =
        &ShowTutorialView(_tutorialViewTemplate, Object(), position, LocalizationExtensions::Localize(key));
}

} // namespace Tallow
