/*
 * Gives list rows their portraits and keeps the fetched ones in a table for the run. ShowPortrait
 * puts up the default at once and starts FetchInto, which waits for FetchProfilePic: that looks in
 * the table, then at the address, and falls back on the default. Failures are not kept in the
 * table.
 */
#include "town/friends/BaseIconItemView.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/GameRun.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/textures/ForeignPicture.h"
#include "server/transport/Downloader.h"

namespace Tallow {
namespace {

constexpr DownloadLimits PortraitLimits{.MaxBytes = 1 << 20, .Seconds = 10};
// The byte limit bounds the download alone; a small file can still unpack into a huge picture, so
// the decoder has its own limit.
constexpr int MostPortraitPixels = 1024;

auto& Avatars() {
    using Table = std::map<std::string, std::shared_ptr<const Sprite>>;
    static PerRun<Table> avatars;
    return *avatars.Get([] { return new Table; });
}

std::shared_ptr<const Sprite> DefaultPortrait() { return FindSprite("default_portrait"); }

Task<> FetchInto(Handle<Image> image, std::string uid, std::string url) {
    auto portrait = co_await BaseIconItemView::FetchProfilePic(std::move(uid), std::move(url));
    // The image may have been destroyed during the download, so its handle is checked after the
    // wait.
    if (image) image->SetSprite(portrait);
}

} // namespace

void AvatarsProvider::Add(const std::string& uid, std::shared_ptr<const Sprite> picture) {
    Avatars().emplace(uid, std::move(picture));
}

std::shared_ptr<const Sprite> AvatarsProvider::TryGet(const std::string& uid) {
    const auto found = Avatars().find(uid);
    return found == Avatars().end() ? nullptr : found->second;
}

Task<std::shared_ptr<const Sprite>> BaseIconItemView::FetchProfilePic(std::string uid, std::string url) {
    if (auto known = AvatarsProvider::TryGet(uid)) co_return known;
    if (url.empty()) co_return DefaultPortrait();
    try {
        const auto downloader = DIContainerShell::Container().Resolve<Downloader>();
        const std::string bytes = co_await downloader->Get(url, PortraitLimits);
        AvatarsProvider::Add(uid, DecodeSprite(bytes, MostPortraitPixels));
        // Read back from the table because another row may have stored this person first; both
        // then share one sprite.
        co_return AvatarsProvider::TryGet(uid);
    } catch (const std::exception& error) {
        Log().Info(Format("No portrait of {0}: {1}", uid, error.what()));
    }
    co_return DefaultPortrait();
}

void BaseIconItemView::ShowPortrait(Image& image, std::string uid, std::string url) {
    image.SetSprite(DefaultPortrait());
    // Ends the fetch for the row's former person, whose face could otherwise arrive late and
    // replace the new one.
    _fetching.Clear();
    _fetching.Run(FetchInto(&image, std::move(uid), std::move(url)));
}

} // namespace Tallow
