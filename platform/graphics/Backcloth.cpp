/*
 * Compares the draw calls of each frame with those of the last, counted from the bottom, and keeps
 * a picture of the ones that stay alike. `CountStill` tells how many those are, and `Draw` decides
 * from that whether to show the picture, paint it anew or do without. `_painted` is what the
 * picture holds and `_still` what was alike last time; the two differ while a longer rest is being
 * waited for.
 */
#include "platform/graphics/Backcloth.h"
#include "platform/graphics/Painter.h"
#include "platform/graphics/Shader.h"

namespace Tallow {

REGISTER_COMPONENT(Backcloth);

namespace {

/// A number for a sequence of values; another sequence has another one.
class Fingerprint {
public:
    template <class T>
    void Add(const T& value) {
        static_assert(std::is_trivially_copyable_v<T> && sizeof(T) % sizeof(uint32_t) == 0);
        std::array<uint32_t, sizeof(T) / sizeof(uint32_t)> words;
        // Copied into words, since reading a float through a pointer to integers would be
        // undefined.
        std::memcpy(words.data(), &value, sizeof value);
        for (uint32_t word : words) _sum = std::rotl((_sum ^ word) * 0x9e3779b97f4a7c15, 29);
    }
    operator uint64_t() const { return _sum; }

private:
    uint64_t _sum = 1;
};

/// None of a draw call whose picture may change by itself.
std::optional<uint64_t> FingerprintOf(const DrawList& list, const DrawList::Batch& batch) {
    const Paint& paint = batch.paint;
    const Material& material = paint.material ? *paint.material : Painter::PlainMaterial();
    const Shader& shader = *material.GetShader();
    const Shader::Program& program = shader.Compile(material.Keywords());
    if (program.time >= 0 || paint.maskUse != MaskUse::Inside || paint.maskLevel > 0) return {};

    Fingerprint print;
    print.Add(unsigned(program.id));
    print.Add(batch.place);
    for (const Shader::Property& property : shader.Properties()) {
        const PropertyValue& value = property.ValueIn(material, paint.overrides);
        if (auto* texture = std::get_if<std::shared_ptr<Texture>>(&value)) {
            // The paint's own texture takes the place of the first property's, so that one is
            // counted.
            const bool isMain = &property == &shader.Properties().front();
            const Texture* shown = isMain && paint.texture ? paint.texture : texture->get();
            // Its pixels can change under the same id, which would then prove nothing.
            if (dynamic_cast<const RenderTexture*>(shown)) return {};
            print.Add(shown ? shown->Id() : 0u); // asked for its name, an atlas page knows that it is in use
        } else {
            std::visit(
                [&](const auto& plain) {
                    if constexpr (std::is_trivially_copyable_v<std::decay_t<decltype(plain)>>)
                        print.Add(plain);
                },
                value);
        }
    }
    // Takes the corners and not their indices, so that a call keeps its number when others before
    // it grow or shrink.
    for (uint32_t i = batch.firstIndex; i < batch.firstIndex + batch.indexCount; ++i)
        print.Add(list.Corners()[list.Indices()[i]]);
    return print;
}

} // namespace

int Backcloth::Draw(const DrawList& list, const glm::mat4& view, const Color& background) {
    constexpr int Patience = 10; // frames: what only pauses isn't worth a copy
    const size_t still = CountStill(list, view, background), all = list.Batches().size();
    _framesAlike = still == _still ? _framesAlike + 1 : 0;
    _still = still;

    Painter::Clear(background);
    // A picture that holds a changed call is wrong at once, while one that could hold more is
    // still right and can wait.
    const bool hasShrunk = still < _painted;
    const bool hasGrown = still > _painted && _framesAlike >= Patience;
    if (!hasShrunk && !hasGrown) {
        if (_painted > 0) Painter::Show(*_picture);
        Painter::Draw(list, view, _painted, all);
        return int(all - _painted) + (_painted > 0);
    }
    Painter::Draw(list, view, 0, still);
    if (still > 0) {
        if (const glm::ivec2 size = Painter::TargetSize(); !_picture || _picture->Size() != size)
            _picture.emplace(size);
        // Kept before the other calls are drawn, or they would be in the picture too.
        Painter::Keep(*_picture);
    }
    _painted = still;
    Painter::Draw(list, view, still, all);
    return int(all);
}

// Goes no further than the first that has changed, so that a moving camera costs nothing.
size_t Backcloth::CountStill(const DrawList& list, const glm::mat4& view, const Color& background) {
    Fingerprint scene;
    scene.Add(view);
    scene.Add(background);
    scene.Add(Painter::TargetSize());
    scene.Add(Window::Context());
    // Another view, background, size or window context leaves nothing still, whatever the calls
    // are.
    if (std::exchange(_scene, scene) != scene) _calls.clear();

    size_t still = 0;
    for (const DrawList::Batch& batch : list.Batches()) {
        const auto print = FingerprintOf(list, batch);
        if (still < _calls.size() && print == _calls[still]) {
            ++still;
            continue;
        }
        _calls.resize(still);
        // The number of still calls grows by one a frame: three calls at rest give 0, 1, 2, 3. A
        // call without a number ends the count there, and all above it is drawn each frame.
        if (print) _calls.push_back(*print);
        break;
    }
    return still;
}

// With `_calls` empty nothing counts as still, so `_scene` may keep its old value.
void Backcloth::OnDisabled() {
    _picture.reset();
    _calls.clear();
    _painted = _still = 0;
}

} // namespace Tallow
