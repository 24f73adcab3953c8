/*
 * Fills the update letter and grants its gift. The model picks texts and a picture by the client's
 * version, with defaults to fall back on, and takes the reward from the config. The view puts the
 * player's name into the description, and a press on the button records the version, adds the
 * reward and starts a synchronization before any animation is awaited.
 */
#include "town/gifts/letter/UpdateLetterWindow.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/UpdateLetterConfig.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Numbers.h"
#include "platform/graphics/text/Markup.h"
#include "server/transport/DefaultServerSettings.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(UpdateLetterWindowView);

// Joins the prefix and the client version and turns dots into underscores: "update_letter_header_"
// with version 2.4.0 gives "update_letter_header_2_4_0".
static std::string OfThisVersion(const std::string& prefix) {
    std::string name = prefix + DefaultServerSettings::ClientVersion();
    std::ranges::replace(name, '.', '_');
    return name;
}

static std::string LetterText(const std::string& prefix) {
    const std::string key = OfThisVersion(prefix);
    // Each text falls back on its own, so a version may bring its own header and still use the
    // default wishes.
    return LocalizationExtensions::Localize(LocalizationContainer::Lacks(key) ? prefix + "default" : key);
}

static std::shared_ptr<const Sprite> GetUpdateLetterSprite() {
    const std::string ofThisVersion = OfThisVersion("update_pic_");
    const auto& sprites = *SpriteAtlasesContainer::Instance();
    return sprites.GetSprite(sprites.HasSprite(ofThisVersion) ? ofThisVersion : "update_pic_default");
}

void UpdateLetterWindowModel::Init() {
    BaseWindowModelWithData::Init();
    const auto config = DataHolder::Instance().TryGetData<UpdateLetterConfig>();
    // The reward has no default, unlike the texts and the picture, so without the config the
    // window can't be filled.
    if (!config) throw NotFoundError("Not found UpdateLetter config file!!!");
    viewData = {.UpdateLetterImage = GetUpdateLetterSprite(),
                .Description = LetterText("update_letter_description_"),
                .Header = LetterText("update_letter_header_"),
                .UpdateLetterWishesText = LetterText("update_letter_wishes_text_"),
                .Reward = config->Reward};
}

void UpdateLetterWindowView::OnAwake() {
    _getButton->AddListener([this] { Tasks().Run(GetButtonListener()); });
}

void UpdateLetterWindowView::OnShow() {
    BaseWindowView::OnShow();
    _isTaken = false;
    _updateLetterImage->SetSprite(viewData.UpdateLetterImage);
    _header->SetValue(viewData.Header);
    const std::string name = UserData->playerData.PlayerName();
    // Markup is taken out of the name, so that tags typed into it can't change how the letter is
    // drawn. An empty name is replaced by a localized one.
    _updateLetterDescription->SetValue(
        Format(viewData.Description,
               name.empty() ? LocalizationExtensions::Localize("rating_default_name") : WithoutMarkup(name)));
    _updateLetterWishesText->SetValue(viewData.UpdateLetterWishesText);
    _rewardText->SetValue(std::to_string(viewData.Reward.Count));
}

Task<> UpdateLetterWindowView::GetButtonListener() {
    // The order of the tests matters: a press while the window isn't shown leaves _isTaken alone,
    // and a second press while the coins fly stops here.
    if (!_isShown || std::exchange(_isTaken, true)) co_return Log().Info(Format("_isShown: {0}", false));
    AnalyticsData& counters = UserData->analyticsData;
    counters.SetCurrencyOtherGet(LimitedSum(counters.CurrencyOtherGet(), viewData.Reward.Count));
    // The version and the gift are both settled before the first co_await, so cutting the
    // animation short costs the player nothing and doesn't bring the letter back.
    UserData->generalData.SetPreviousAndroidClientVersion(DefaultServerSettings::ClientVersion());
    ContentService->AddContentWithSource(viewData.Reward, "update letter context");
    Synchronization->StartSynchronization();
    co_await Coins->FlyHandful(_coinTransform->Position());
    co_await RealMilliseconds(800);
    HideClick_Handler();
}

} // namespace Tallow
