/*
 * Plays a rig's clips on a scene object and draws the figure that results. `SetClip` fills `_clip`
 * and `_track` together, updates move the time on, and `Pose` works the figure out anew from that
 * time at each call, blended with `_before` while the mix lasts. `Draw` and `Bounds` share one
 * walk over the visible pictures, which needs the sprite cache that `Dress` sizes; an empty
 * `_worn` tells both that there is none yet.
 */
#include "platform/motion/Skeleton.h"

#include "platform/core/Clock.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(Skeleton);

void Skeleton::OnEnabled() {
    Renderer::OnEnabled();
    if (!_worn.empty() || !*_rig) return;
    Dress();
    if (!_track) PlayFirstClip();
}

void Skeleton::SetRig(std::shared_ptr<const Tallow::Rig> rig) {
    _rig = std::move(rig);
    Rebuild();
}

// The old clip goes before the first one is set: `SetClip` then finds no `_clip` and stores no
// pose, so nothing is blended over from another rig's bones.
void Skeleton::Rebuild() {
    _track.reset();
    _clip = nullptr;
    SetToSetupPose();
    if (!*_rig) return;
    Dress();
    PlayFirstClip();
}

void Skeleton::OnChecked(std::vector<std::string>& mistakes) {
    if (!*_rig) return;
    if (!_rig->HasSkin(*_skin)) mistakes.push_back("There is no skin " + *_skin);
    if (!_firstClip->empty() && !_rig->FindClip(*_firstClip))
        mistakes.push_back("There is no clip " + *_firstClip);
}

void Skeleton::Dress() {
    _worn = *_skin;
    if (!_rig->HasSkin(_worn)) Log().Warn(Object().Path() + " has no skin " + _worn);
    _sprites.assign(_rig->Pictures().size(), std::nullopt);
    _bounds.reset();
}

void Skeleton::PlayFirstClip() {
    if (!_firstClip->empty()) SetClip(*_firstClip, _loopsAtStart);
}

SkeletonTrack* Skeleton::SetClip(std::string_view name, bool isLooping) {
    const Clip* clip = *_rig ? _rig->FindClip(name) : nullptr;
    if (!clip) {
        Log().Warn(Object().Path() + " has no clip " + std::string(name));
        return nullptr;
    }
    // Must come before `_clip` and `_track` change, as `Pose` reads both. The stored pose includes
    // a blend still under way, so that cutting into one makes no jump.
    if (_rig->Mix() > 0 && _clip) _before = Pose();
    _clip = clip;
    _mixed = 0;
    _setIn = Clock::FrameCount();
    return &_track.emplace(SkeletonTrack{std::string(name), clip->Length, isLooping});
}

float Skeleton::ClipDuration(std::string_view name) const {
    const Clip* clip = *_rig ? _rig->FindClip(name) : nullptr;
    return clip ? clip->Length : 0;
}

void Skeleton::Clear() {
    if (_clip) _before = Pose();
    _clip = nullptr;
    _track.reset();
}

// With a clip playing, this only ends the blend. For the setup pose call it after `Clear`, which
// may store a pose itself.
void Skeleton::SetToSetupPose() { _before.reset(); }

void Skeleton::OnUpdate() {
    if (_track && _setIn != Clock::FrameCount()) Advance(Clock::DeltaTime());
}

void Skeleton::Advance(float seconds) {
    if (!_track) return;
    seconds *= _timeScale;
    _mixed += seconds;
    _track->Time += seconds;
    // The remainder is kept: a clip of 1.2 s that stands at 1.1 and moves by 0.3 goes on at 0.2.
    // `_mixed` isn't wrapped, so a loop shorter than the mix doesn't begin the blend again.
    if (_track->IsLooping && _track->Duration > 0 && _track->Time >= _track->Duration)
        _track->Time = std::fmod(_track->Time, _track->Duration);
}

Rig::Pose Skeleton::Pose() const {
    if (!_clip) return _before ? *_before : _rig->PoseOf(nullptr, 0);
    Tallow::Rig::Pose pose = _rig->PoseOf(_clip, _track->Time);
    float mixed = std::max(_mixed, _track->Time); // whoever sets the time wants to see it
    // With a mix of 0.2 s, 0.05 s into the clip gives a share of 0.25; once a caller sets the time
    // to 0.5, the clip shows alone.
    return _before && mixed < _rig->Mix() ? Tallow::Rig::Blend(*_before, pose, mixed / _rig->Mix()) : pose;
}

template <class Function>
void Skeleton::ForEachPicture(const Tallow::Rig::Pose& pose, Function function) const {
    std::vector<glm::mat4> bones = _rig->PlacesOf(pose);
    for (size_t i = 0; i < pose.Slots.size(); ++i) {
        auto [picture, color] = pose.Slots[i];
        if (picture == Tallow::Rig::None || color.a <= 0) continue;
        auto& sprite = _sprites[size_t(picture)];
        // An entry without a value was not looked up yet; one that holds a null pointer was, and
        // is skipped without another search.
        if (!sprite) {
            const std::string& name = _rig->Dressed(picture, _worn);
            sprite = name.empty() ? nullptr : FindSprite(name);
        }
        const auto& slot = _rig->Slots()[i];
        if (*sprite) function(**sprite, bones[size_t(slot.Bone)] * slot.Place.Matrix(), color);
    }
}

Rect Skeleton::Bounds() const {
    if (_worn.empty()) return {};
    if (!_bounds) {
        ForEachPicture(_rig->PoseOf(nullptr, 0),
                       [&](const Sprite& sprite, const glm::mat4& place, const Tallow::Color&) {
                           Rect area = sprite.Bounds();
                           // All four corners count, as bones may be turned: a square of 2 by 2
                           // turned by 45 degrees has its min and max above each other, and only
                           // the other two give its width of 2.83.
                           for (glm::vec2 corner : {area.Min(), area.Max(), glm::vec2(area.x, area.Top()),
                                                    glm::vec2(area.Right(), area.y)}) {
                               glm::vec2 point(place * glm::vec4(corner, 0, 1));
                               Rect there{point.x, point.y, 0, 0};
                               _bounds = _bounds ? _bounds->Joined(there) : there;
                           }
                       });
        if (!_bounds) _bounds = Rect();
    }
    return Placed(*_bounds);
}

void Skeleton::Draw(DrawList& list, const SortKey& key, Paint paint) {
    if (_worn.empty() || _color->a <= 0) return;
    const glm::mat4& world = Object().WorldMatrix();
    ForEachPicture(Pose(), [&](const Sprite& sprite, const glm::mat4& place, const Tallow::Color& color) {
        paint.texture = sprite.texture.get();
        list.Add(key, paint, sprite.mesh.vertices, sprite.mesh.triangles, world * place, color * *_color);
    });
}

} // namespace Tallow
