#pragma once
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct ResetProfileWindowModelData {
    Delegate<void()> PlayAsGuest, PlayAsCloud;
};
using ResetProfileWindowData = ResetProfileWindowModelData;

/// Going on as a guest closes it; going on with the cloud's profile leaves it open. Nothing opens it,
/// and it has no template.
class ResetProfileWindowView : public BaseWindowViewWithData<ResetProfileWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/ResetProfileWindow";

private:
    void OnAwake() override;

    Field<Handle<CustomButton>> _playAsGuestButton{this, "PlayAsGuest"},
        _playAsCloudButton{this, "PlayAsCloud"};
};

class ResetProfileWindowModel
    : public BaseWindowModelWithData<ResetProfileWindowModelData, ResetProfileWindowView> {
    void Init() override {
        BaseWindowModelWithData::Init();
        viewData = modelData;
    }
};

} // namespace Tallow
