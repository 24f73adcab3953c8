#pragma once

#include "data/resources/PlayerProfile.h"
#include "match3/session/offers/SituationalOfferHandlers.h"
#include "match3/session/start/OpenStartGameWindowCommand.h"
#include "platform/interface/Text.h"
#include "ui/IMonetizationService.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// Hazel points at a booster that would help. Either button leads on to the window for another try.
class BoosterAdviceView : public BaseWindowView {
protected:
    virtual void Accept() = 0;
    void OnAwake() override;
    void Fill(const std::string& title, const std::string& message, std::shared_ptr<const Sprite> icon);
    /// Closes, and opens the next window with that package selected.
    void GoOn(int packageId);

    Field<Handle<Text>> buttonLabel{this, "ButtonLabel"};

private:
    void HideTap_Handler() override {}
    void ShowMatch3Character(bool value) override;

    Field<Handle<Text>> _title{this, "Title"}, _message{this, "Message"};
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<CustomButton>> _button{this, "Button"};
    Dependency<OpenStartGameWindowCommand> StartGameWindow{this};
};

struct BoosterOfferWindowData {
    int OfferId = 0, CountPackages = 0, Price = 0;
    std::shared_ptr<const Sprite> PackageIcon;
    std::string Title, Message;
    Delegate<void(int offerId)> OnBuy;
};

/// For a player who has none of it: a few packages for gold.
class BoosterOfferWindowView : public BoosterAdviceView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/Offers/BoosterOfferView";
    using ViewData = BoosterOfferWindowData;
    void SetData(ViewData data) { viewData = std::move(data); }

private:
    void OnShow() override;
    void Accept() override;

    Field<Handle<Text>> _count{this, "Count"};
    Dependency<PlayerProfile> Profile{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<IMonetizationService> Monetization{this};
    ViewData viewData;
};

class BoosterOfferWindowModel
    : public BaseWindowModelWithData<BoosterOfferWindowModelData, BoosterOfferWindowView> {
    void Init() override;
};

struct BoosterSelectWindowData {
    std::string Title, Message, UseButtonLabel;
    std::shared_ptr<const Sprite> PackageImage;
    PackageType Type{};
};

/// For a player who has one: a reminder to take it.
class BoosterSelectWindowView : public BoosterAdviceView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/Offers/BoosterSelectView";
    using ViewData = BoosterSelectWindowData;
    void SetData(ViewData data) { viewData = std::move(data); }

private:
    void OnShow() override;
    void Accept() override { GoOn(int(viewData.Type)); }

    ViewData viewData;
};

class BoosterSelectWindowModel
    : public BaseWindowModelWithData<BoosterSelectWindowModelData, BoosterSelectWindowView> {
    void Init() override;
};

} // namespace Tallow
