#pragma once

#include "tools/art/Picture.h"

#include <boost/json.hpp>

#include <string>
#include <vector>

namespace Tallow::Art {

/// Many sprites on few pages, and the table that tells where each one lies.
class Atlas {
public:
    /// `about` may hold the sprite's pivot, border and pixelsPerUnit; `alone` gives it a page of its own, and
    /// `page` one that it shares only with those that name the same. On a page whose sprites are all `tight`
    /// they lie as close as their outlines let them, and can be drawn by those alone.
    /// `coarse` lets the game keep its page in 16 bits a pixel.
    void Add(const std::string& name, Picture picture, const boost::json::object& about);

    /// A second name for a sprite that is already here.
    void AddName(const std::string& name, const std::string& sprite);

    const Picture& Find(const std::string& name) const;

    /// Writes FOLDER/NAME.json and its pages FOLDER/NAME_0.png and on.
    void Save(const std::filesystem::path& folder, const std::string& name);

private:
    struct Sprite {
        std::string name;
        Picture picture;
        boost::json::object about;
        int page = 0, x = 0, y = 0;
    };

    using PageSizes = std::vector<std::pair<int, int>>;

    PageSizes Pack();
    static PageSizes Lay(const std::vector<Sprite*>& sprites, int side, PageSizes pages);
    static PageSizes Nest(std::vector<Sprite*> sprites, PageSizes pages);
    static int BestSide(const std::vector<Sprite*>& sprites);

    std::vector<Sprite> _sprites;
    std::vector<std::pair<std::string, std::string>> _otherNames;
};

} // namespace Tallow::Art
