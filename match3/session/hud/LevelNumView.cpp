/*
 * Writes the localized title and the last level's number, joined by a space, into a text. This
 * happens once, on creation, so a later change of the number isn't shown.
 */
#include "data/progress/Match3Progression.h"
#include "framework/container/DIContainerShell.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/interface/Text.h"

namespace Tallow {

/// The number of the level that is played.
class LevelNumView : public Component, public IDependent {
    void OnCreated() override {
        // Must come first, as Progression is read right after it.
        DIContainerShell::BuildUp(*this);
        levelText->SetValue(Format("{0} {1}", LocalizationExtensions::Localize("default_level_title"),
                                   Progression->GetLastLevel()));
    }

    Field<Handle<Text>> levelText{this, "LevelText"};
    Dependency<Match3ProgressionWrapper> Progression{this};
};
REGISTER_COMPONENT(LevelNumView);

} // namespace Tallow
