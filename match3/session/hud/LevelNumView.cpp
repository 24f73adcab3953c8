#include "data/progress/AppModel.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/interface/Text.h"

namespace Tallow {

/// The number of the level that is played.
class LevelNumView : public Component {
    void OnCreated() override {
        levelText->SetValue(
            Format("{0} {1}", LocalizationExtensions::Localize("default_level_title"), AppModel::Level));
    }

    Field<Handle<Text>> levelText{this, "LevelText"};
};
REGISTER_COMPONENT(LevelNumView);

} // namespace Tallow
