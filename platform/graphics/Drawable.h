#pragma once

namespace Tallow {

class Camera;
class DrawList;

/// Something that cameras draw. Adds itself to the picture for as long as it wants to be seen.
class IDrawable {
public:
    /// Adds its pieces to the list; those on layers that the camera doesn't see are left out.
    virtual void Draw(DrawList& list, const Camera& camera) = 0;

    void Show(); // adding twice counts once
    void Hide();

protected:
    virtual ~IDrawable() { Hide(); }

private:
    int _place = -1;
};

} // namespace Tallow
