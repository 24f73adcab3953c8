#pragma once
#include "framework/localization/LanguageList.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct LocalizationWindowData {
    std::string HeaderText;
    bool CurrentLanguage = false;
};

/// The game's languages. After a choice it takes no touch, while the town is loaded anew.
class LocalizationWindowView : public BaseWindowViewWithData<LocalizationWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/LocalizationsWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    void BlockClicks() { _clickBlocker->SetActive(true); }

    Field<Handle<Text>> _headerLabel{this, "Header"};
    Field<Handle<LocalizationItemContentContainer>> _contentContainer{this, "List"};
    Field<Handle<SceneObject>> _clickBlocker{this, "ClickBlocker"};
};

class LocalizationWindowModel : public BaseWindowModelWithoutData<LocalizationWindowView> {
    void Init() override;
};

} // namespace Tallow
