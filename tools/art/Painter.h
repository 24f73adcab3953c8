#pragma once

#include "tools/art/CellMap.h"
#include "tools/art/Picture.h"

#include <boost/json.hpp>

#include <map>
#include <set>
#include <string>

namespace Tallow::Art {

/// Paints sprites from their layers, bottom first. assets/art/README.md lists what a layer can say.
class Painter {
public:
    using Sprites = std::map<std::string, Picture>;

    /// `colours` are the theme's, `pictures` the folder of emoji named by code point, `models` the town's.
    Painter(const boost::json::object& colours, std::filesystem::path pictures, std::filesystem::path models);

    /// `sprites` are those that layers may show again; `cells` gives the layers of a board shape their map.
    Picture Paint(const boost::json::object& sprite, const Sprites& sprites, const CellMap* cells = nullptr);

    const std::set<std::filesystem::path>& FilesRead() const { return _filesRead; }

private:
    struct Scene;
    using Layer = boost::json::object;

    Colour ColourOf(const boost::json::value& text) const;
    Cairo::RefPtr<Cairo::Pattern> PaintOf(const boost::json::value& fill,
                                          const Cairo::RefPtr<Cairo::Context>& path) const;
    const Picture& Load(const std::string& name);
    Picture LoadEmoji(const std::string& emoji);
    Picture LoadModel(const std::filesystem::path& name);

    void PaintLayers(const boost::json::array& layers, Scene& scene);
    void PaintLayer(const Layer& layer, Scene& scene);
    void Change(const Layer& layer, Picture& body) const;
    void Light(const Layer& layer, Picture& body) const;
    void DrawSource(const Layer& layer, Scene& scene, const Cairo::RefPtr<Cairo::Context>& context);
    void DrawPicture(const Layer& layer, const Picture& picture,
                     const Cairo::RefPtr<Cairo::Context>& context);
    void DrawShape(const Layer& layer, Scene& scene, const Cairo::RefPtr<Cairo::Context>& context);

    std::map<std::string, Colour, std::less<>> _colours;
    std::filesystem::path _pictures, _models;
    std::map<std::string, Picture> _loaded;
    std::set<std::filesystem::path> _filesRead;
};

} // namespace Tallow::Art
