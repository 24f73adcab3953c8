#pragma once
#include "data/config/packs/TutorialsData.h"
#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/interface/Collider.h"
#include "platform/motion/Tween.h"

namespace Tallow {

enum class TutorialSortingOrder { Default = 999, ForceX2 = 14, Map = 98 };

/// Where the overlay lies in the picture; what is above it can be touched.
struct SortingData {
    std::string LayerName = "ActiveUI";
    TutorialSortingOrder SortingOrder = TutorialSortingOrder::Default;
};

namespace MaskMeshGenerator {
/// One quad over the bounds, and an outline for its collider that leaves the hole out.
std::shared_ptr<Mesh> Generate(glm::vec2 boundsSize, const Rect& hole,
                               std::vector<glm::vec2>& colliderPoints);
} // namespace MaskMeshGenerator

/// The shade of a tutorial, which takes all touches but those in its hole. It is clear where its texture
/// shows anything.
class TutorialMask : public Component {
public:
    void Init(std::shared_ptr<Texture> texture, std::shared_ptr<Mesh> mesh,
              std::vector<glm::vec2> colliderPoints, const SortingData& sorting);
    void ShowAsync();
    /// Fades out and is switched off, unless it is shown again meanwhile.
    void HideAsync();
    Task<> HideAwaitable();
    /// How often it was shown: a step can tell by it whether a later one has taken over.
    int Showings() const { return _showings; }

private:
    Tween& Fade(float from, float to);

    Field<Handle<MeshRenderer>> _meshRenderer{this, "MeshRenderer"};
    Field<Handle<PolygonCollider>> _collider{this, "Collider"};
    Field<float> _fadeDuration{this, "FadeDuration", 0.3f};
    Tween _fade;
    int _showings = 0;
};

/// The shape of the hole, which only the grab camera sees.
class TutorialFocus : public Component {
public:
    void Focus(TutorialFocusType type, glm::vec2 position, glm::vec2 size, const SortingData& sorting);
    /// Lets it close in on its target.
    void Scale();
    void Dispose() { Object().SetActive(false); }

private:
    Field<Handle<SpriteRenderer>> _spriteRenderer{this, "SpriteRenderer"};
    Field<float> _maskScale{this, "MaskScale", 1}, _maskScaleDuration{this, "MaskScaleDuration"};
};

} // namespace Tallow
