#pragma once
#include "platform/interface/Image.h"

namespace Tallow {

/// The portraits that were fetched in this run, by their person's id in the social network.
namespace AvatarsProvider {
/// The first one for an id stays.
void Add(const std::string& uid, std::shared_ptr<const Sprite> picture);
/// Or none.
std::shared_ptr<const Sprite> TryGet(const std::string& uid);
} // namespace AvatarsProvider

/// The base of a list's row that shows a person. The template "Map/UI/Items/Portrait" is a round frame for
/// his `Picture`.
class BaseIconItemView : public Component {
public:
    /// From the cache, else from an http or https address. Never fails: what can't be had is the default
    /// portrait, and is tried again the next time.
    static Task<std::shared_ptr<const Sprite>> FetchProfilePic(std::string uid, std::string url);

protected:
    /// The default portrait until his own has come. A later call replaces an earlier one.
    void ShowPortrait(Image& image, std::string uid, std::string url);

private:
    ComponentTasks _fetching{this};
};

} // namespace Tallow
