/*
 * Builds and shows one announcement. The model's Init turns the kind and level into localized
 * texts and looks up the banner's key; its Show has the sprite loaded, if there is a key. The view
 * then puts these up and counts down to the saved end. The button and the end of the time both
 * close it through HideClick_Handler.
 */
#include "events/announcements/AnnouncementEventWindow.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/AnnouncementEventConfig.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

REGISTER_COMPONENT(AnnouncementEventWindowView);

void AnnouncementEventWindowView::OnShow() {
    BaseWindowView::OnShow();
    playButtonLabel->SetValue(viewData.CommonButtonText);
    descriptionLabel->SetValue(viewData.Description);
    headerLabel->SetValue(viewData.Header);
    bannerImage->SetSprite(viewData.Banner);
    // Without a sprite the image is switched off and the texts stand alone.
    bannerImage->SetEnabled(viewData.Banner != nullptr);
    const AnnouncementEventData& saved = UserData->announcementEventData;
    // A level's own record may speak of an event whose end nobody has noted.
    const bool hasEnd = !viewData.IsFirstOpen || saved.IsAnnouncedEvent(viewData.AnnouncedEventType);
    // Data with an end, as "Booster/16/3/1798416000", are saved before the window opens and so get
    // a countdown; "Booster/16" gets one only if its kind was saved earlier.
    timeLeft->SetActive(hasEnd);
    if (!hasEnd) return;
    const auto end = EndOfAnnounced(saved, viewData.AnnouncedEventType);
    _countdown = CountDown(*Timers, **timeLabel, end, TimeLeft::Padded, [this] { HideClick_Handler(); });
}

void AnnouncementEventWindowView::OnHide() {
    // Ended first, so that no tick asks a hidden window to close again.
    _countdown.End();
    BaseWindowView::OnHide();
}

void AnnouncementEventWindowView::Play() {
    HideClick_Handler();
    if (!viewData.IsFirstOpen) StartLevelWindowCommand->Open("manual", NoPackage);
}

void AnnouncementEventWindowModel::Init() {
    using LocalizationExtensions::Localize;
    BaseWindowModelWithData::Init();
    if (const auto config = DataHolder::Instance().TryGetData<AnnouncementEventConfig>())
        _bannerKey = config->GetIconName(modelData.AnnouncedEventType);
    else
        Log().Error("Announcement Event config not found");

    // The kind's name is part of the keys, as in "Cooking_event_name", so a new kind needs its own
    // two texts.
    const std::string kind = EnumName(modelData.AnnouncedEventType);
    viewData = {.Description = Format(Localize("announcement_description"), Localize(kind + "_event_name"),
                                      modelData.Level),
                .Header = Localize(kind + "_event_announcement_header"),
                .CommonButtonText =
                    Localize(modelData.IsFirstOpen ? "ok_button_key" : "announcement_window_play_key"),
                .AnnouncedEventType = modelData.AnnouncedEventType,
                .IsFirstOpen = modelData.IsFirstOpen};
}

void AnnouncementEventWindowModel::Show() {
    // No configuration or no icon name: the window opens at once, without a banner.
    if (_bannerKey.empty()) return BaseWindowModelWithData::Show();
    _banner = Assets->ReleaseAtEnd(_bannerKey);
    ShowAfter(Assets->LoadSpriteAsync(_bannerKey, [this](auto banner) { viewData.Banner = banner; }));
}

} // namespace Tallow
