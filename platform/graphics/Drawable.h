#pragma once
#include <vector>

namespace Tallow {

class Camera;
class DrawList;

/// Something that cameras draw, for as long as it is shown. What stands at equal places is drawn in the order
/// in which it was shown.
class IDrawable {
public:
    /// Adds its pieces to the list; those on layers that the camera doesn't see are left out.
    virtual void Draw(DrawList& list, const Camera& camera) = 0;

    /// Everything that is shown now, in order.
    static const std::vector<IDrawable*>& Shown();

protected:
    IDrawable() = default;
    IDrawable(const IDrawable&) = delete;
    virtual ~IDrawable() { Hide(); }

    void Show(); // twice counts once
    void Hide();

private:
    int _place = -1;
};

} // namespace Tallow
