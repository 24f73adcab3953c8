#pragma once
#include "engine/model/Matrix2D.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/cells/ICellView.h"
#include "toolkit/SpriteAtlasesContainer.h"

#include <array>

namespace Tallow {

/// Where a ground lies, by column and row: 0 nowhere, else 1 + the number of the body's picture.
using ShapeMask = std::array<std::array<int, GameM3Settings::Height>, GameM3Settings::Width>;

namespace CellExtension {
/// A number for each cell there is, and 0 for the other places.
ShapeMask CreateShapeMask(const QuillEngine::Matrix2D<Handle<ICellView>>& cells,
                          const std::function<int(ICellView&)>& valueOf);
} // namespace CellExtension

/// Puts the pictures of one ground together. Each cell adds its body, edges and corners, chosen by its
/// neighbours so that any region has one even outline.
class ShapeBuilder {
public:
    explicit ShapeBuilder(std::string type) : _type(std::move(type)) {}

    Mesh Build(const ShapeMask& mask);
    /// On which all its pictures lie.
    std::shared_ptr<Tallow::Texture> Texture() { return Find("", 0).texture; }

private:
    const Sprite& Find(const char* part, int number);
    void AddCell(Mesh& mesh, const ShapeMask& mask, int x, int y);
    /// The upper left one of that place.
    void AddCorner(Mesh& mesh, const ShapeMask& mask, int x, int y);

    std::string _type;
    CacheSpritesContainer _sprites;
};

} // namespace Tallow
