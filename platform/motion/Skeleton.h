#pragma once
#include "platform/graphics/Sprite.h"
#include "platform/graphics/renderers/Renderer.h"
#include "platform/motion/Rig.h"

namespace Tallow {

/// The clip that a skeleton plays. Once over, a clip that doesn't loop holds its last moment.
struct SkeletonTrack {
    std::string Clip;
    float Duration = 0; // seconds, whatever the time scale
    bool IsLooping = false;
    float Time = 0; // seconds played; may be set
};

/// Draws a `Rig` and plays its clips, one at a time. Its clips take their time though nobody draws it.
class Skeleton : public Renderer {
public:
    /// Plays a clip from its start on. An unknown one gives a warning and none.
    SkeletonTrack* SetClip(std::string_view name, bool isLooping);
    /// What plays; none before the first clip and after `Clear`.
    SkeletonTrack* Track() { return _track ? &*_track : nullptr; }
    /// Stops where it stands.
    void Clear();
    /// Back to how the figure was drawn.
    void SetToSetupPose();
    /// Lets time pass. With 0, a clip just set counts at once.
    void Advance(float seconds);

    /// Seconds of a clip; 0 if there is none of that name.
    float ClipDuration(std::string_view name) const;
    /// The clip at play, or empty.
    std::string ClipName() const { return _track ? _track->Clip : std::string(); }
    /// Plays a clip, looping if `LoopsAtStart`.
    void SetClipName(std::string_view name) { SetClip(name, _loopsAtStart); }
    /// Whether the clip that it begins with loops.
    bool LoopsAtStart() const { return _loopsAtStart; }
    void SetLoopsAtStart(bool loops) { _loopsAtStart = loops; }

    float TimeScale() const { return _timeScale; }
    void SetTimeScale(float scale) { _timeScale = scale; }

    const std::shared_ptr<const Tallow::Rig>& Rig() const { return _rig; }
    void SetRig(std::shared_ptr<const Tallow::Rig> rig);
    const std::string& Skin() const { return _skin; }
    /// Counts from the next `Rebuild`.
    void SetSkin(std::string skin) { _skin = std::move(skin); }
    /// Begins anew: dressed in its skin, in the setup pose, with the clip that it begins with.
    void Rebuild();

    const Tallow::Color& Color() const { return _color; }
    void SetColor(const Tallow::Color& color) { _color = color; }
    float Alpha() const { return _color->a; }
    void SetAlpha(float alpha) { _color.Value.a = alpha; }

    /// How the figure stands now.
    Tallow::Rig::Pose Pose() const;
    Rect Bounds() const override;

    void OnChecked(std::vector<std::string>& mistakes) override;
    void OnEnabled() override;
    void OnUpdate() override;

protected:
    void Draw(DrawList& list, const SortKey& key, Paint paint) override;

private:
    void Dress();
    void PlayFirstClip();
    /// Calls for each picture of a pose that is to be seen: sprite, place, colour.
    template <class Function>
    void ForEachPicture(const Tallow::Rig::Pose& pose, Function function) const;

    Field<std::shared_ptr<const Tallow::Rig>> _rig{this, "Rig"};
    Field<std::string> _firstClip{this, "Clip"};
    Field<bool> _loopsAtStart{this, "Loops", true};
    Field<float> _timeScale{this, "TimeScale", 1.f};
    Field<std::string> _skin{this, "Skin", "default"};
    Field<Tallow::Color> _color{this, "Color"};

    std::optional<SkeletonTrack> _track;
    const Clip* _clip = nullptr; // of the track
    /// In which the clip found the figure, or in which it was stopped.
    std::optional<Tallow::Rig::Pose> _before;
    float _mixed = 0;        // seconds of passing from there into the clip
    std::int64_t _setIn = 0; // frame

    std::string _worn; // the skin; empty until dressed
    /// By picture, found when first seen.
    mutable std::vector<std::optional<std::shared_ptr<const Sprite>>> _sprites;
    mutable std::optional<Rect> _bounds;
};

} // namespace Tallow
