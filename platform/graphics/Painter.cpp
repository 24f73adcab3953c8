/*
 * Turns a finished draw list into OpenGL calls. `SetTarget` chooses the framebuffer and the part
 * of it to paint; drawing, copying and `TargetSize` then rely on that OpenGL state, so it has to
 * be called before them. `Draw` uploads the list into shared buffers and, batch by batch, sets
 * program, blending, stencil and properties before drawing a range of indices. Colours are
 * premultiplied throughout, in clearing and in colour properties too.
 */
#include "platform/graphics/Painter.h"
#include "platform/core/Clock.h"
#include "platform/graphics/Shader.h"
#include "platform/graphics/textures/RenderTexture.h"
#include <GLES3/gl3.h>
#include <glm/gtc/type_ptr.hpp>
#include <glm/matrix.hpp>

namespace Tallow::Painter {
namespace {

/// What lives as long as the context and is shared by all drawing.
struct Device {
    GlName layout, corners, indices, repeating;
};

unsigned Make(void (*generate)(GLsizei, GLuint*)) {
    unsigned name = 0;
    generate(1, &name);
    return name;
}

Device& TheDevice() {
    static Device& device = *new Device;
    // Once the context is replaced, the old names read as 0, so everything below is made anew and
    // the stale names are dropped without being deleted.
    if (device.layout) return device;
    device.layout = GlName(Make(glGenVertexArrays), [](unsigned name) { glDeleteVertexArrays(1, &name); });
    device.corners = GlName(Make(glGenBuffers), [](unsigned name) { glDeleteBuffers(1, &name); });
    device.indices = GlName(Make(glGenBuffers), [](unsigned name) { glDeleteBuffers(1, &name); });
    device.repeating = GlName(Make(glGenSamplers), [](unsigned name) { glDeleteSamplers(1, &name); });
    // A new sampler object repeats by default, so only its filter needs setting.
    glSamplerParameteri(device.repeating, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);

    glBindVertexArray(device.layout);
    glBindBuffer(GL_ARRAY_BUFFER, device.corners);
    // The vertex array remembers this binding and, for each field below, the array buffer bound at
    // that moment; it must therefore be bound first, and `Draw` needn't bind the indices again.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, device.indices);
    using Corner = DrawList::Corner;
    auto field = [](int place, int size, GLenum type, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, size, type, type == GL_UNSIGNED_BYTE, sizeof(Corner),
                              reinterpret_cast<void*>(offset));
    };
    field(0, 2, GL_FLOAT, offsetof(Corner, position));
    field(1, 2, GL_FLOAT, offsetof(Corner, uv));
    field(2, 4, GL_UNSIGNED_BYTE, offsetof(Corner, color));
    field(3, 4, GL_FLOAT, offsetof(Corner, uv1));
    return device;
}

void SetBlend(Blend blend) {
    // Colours are premultiplied; adding is blending with a result whose alpha is zero.
    switch (blend) {
    case Blend::Alpha:
    case Blend::Add: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); break;
    // The target is multiplied by colour + 1 - alpha: mid grey at half opacity arrives as 0.25 and
    // leaves 0.75 of what was there, and a transparent pixel changes nothing.
    case Blend::Multiply: glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA); break;
    case Blend::None: glBlendFunc(GL_ONE, GL_ZERO); break;
    }
}

// The stencil buffer counts the masks open at each pixel. An `Open` at level 0 raises 0 to 1,
// pieces at level 1 paint where it is 1, and the `Close` at level 0 looks for 1 and lowers it to
// 0. A nested `Open` at level 1 marks only pixels already at 1, so masks intersect.
void SetMask(const Paint& paint) {
    const bool isInside = paint.maskUse == MaskUse::Inside;
    glColorMask(isInside, isInside, isInside, isInside);
    if (isInside && paint.maskLevel == 0) {
        glDisable(GL_STENCIL_TEST);
        return;
    }
    glEnable(GL_STENCIL_TEST);
    const int closed = paint.maskUse == MaskUse::Close ? 1 : 0; // its own mark is still there
    glStencilFunc(GL_EQUAL, paint.maskLevel + closed, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, isInside ? GL_KEEP : closed ? GL_DECR : GL_INCR);
}

void SetProperties(const Paint& paint, const Material& material, const Shader::Program& program) {
    int unit = 0;
    const auto& properties = material.GetShader()->Properties();
    for (size_t i = 0; i < properties.size(); ++i) {
        const int place = program.properties[i];
        // Places run parallel to the shader's properties; a negative one has no uniform to set in
        // this program.
        if (place < 0) continue;
        const PropertyValue& value = properties[i].ValueIn(material, paint.overrides);
        if (auto* number = std::get_if<float>(&value)) {
            glUniform1f(place, *number);
        } else if (auto* whole = std::get_if<int>(&value)) {
            glUniform1i(place, *whole);
        } else if (auto* vector = std::get_if<glm::vec4>(&value)) {
            // Half-opaque red (1, 0, 0, 0.5) is sent as (0.5, 0, 0, 0.5); plain vectors go
            // unchanged.
            const float alpha = properties[i].type == "color" ? vector->a : 1;
            glUniform4f(place, vector->r * alpha, vector->g * alpha, vector->b * alpha, vector->a);
        } else {
            // The paint's texture replaces only the shader's first property, and only if that is a
            // texture.
            const Texture* texture = i == 0 && paint.texture ? paint.texture : std::get<3>(value).get();
            if (!texture) texture = Texture::White().get();
            glActiveTexture(GL_TEXTURE0 + unit);
            glBindTexture(GL_TEXTURE_2D, texture->Id());
            // A sampler stays bound to its unit across batches, so 0 is needed to bring back the
            // texture's own settings.
            glBindSampler(unit, properties[i].repeats ? TheDevice().repeating : 0u);
            glUniform1i(place, unit++);
            if (i == 0 && program.mainTexSize >= 0) {
                const glm::vec2 size = texture->Size();
                glUniform4f(program.mainTexSize, size.x, size.y, 1 / size.x, 1 / size.y);
            }
        }
    }
}

/// The part of the present target that is painted to, in pixels: x, y, width, height.
glm::ivec4 Part() {
    glm::ivec4 part;
    glGetIntegerv(GL_VIEWPORT, glm::value_ptr(part));
    return part;
}

void Copy(unsigned from, glm::ivec2 corner, unsigned to, glm::ivec2 newCorner, glm::ivec2 size) {
    const glm::ivec2 end = corner + size, newEnd = newCorner + size;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
    // Blits obey the scissor box, which was set for the present target and could cut off a copy
    // into another one.
    glDisable(GL_SCISSOR_TEST);
    glBlitFramebuffer(corner.x, corner.y, end.x, end.y, newCorner.x, newCorner.y, newEnd.x, newEnd.y,
                      GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glEnable(GL_SCISSOR_TEST);
}

unsigned PresentTarget() {
    int target = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &target);
    return unsigned(target);
}

glm::ivec2 OriginOf(const RenderTexture* target) { return target ? glm::ivec2(0) : Window::Origin(); }

} // namespace

void SetTarget(const RenderTexture* target, const Rect& viewport) {
    glBindFramebuffer(GL_FRAMEBUFFER, target ? target->Target() : 0);
    const glm::ivec2 corner = glm::ivec2(viewport.Min()) + OriginOf(target), size = viewport.Size();
    glViewport(corner.x, corner.y, size.x, size.y);
    // Clearing ignores the viewport, so the scissor box is what keeps `Clear` within this part.
    glScissor(corner.x, corner.y, size.x, size.y);
    glEnable(GL_SCISSOR_TEST);
}

void ClearWindow() {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    // Without this, only the last scissor box would turn black. It stays off until `SetTarget` or
    // a copy turns it on.
    glDisable(GL_SCISSOR_TEST);
    Clear(Color::Black);
}

void Clear(const Color& color) {
    // A mask drawn last leaves colour writing off, and `glClear` would then change nothing.
    glColorMask(true, true, true, true);
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

const Material& PlainMaterial() {
    static const auto& plain = *new auto(Material::Load("sprite"));
    return *plain;
}

void Draw(const DrawList& list, const glm::mat4& view, size_t first, size_t last) {
    last = std::min(last, list.Batches().size());
    if (first >= last) return;
    Device& device = TheDevice();
    glBindVertexArray(device.layout);
    glBindBuffer(GL_ARRAY_BUFFER, device.corners);
    // The whole list is uploaded even when only some batches are drawn, because their `firstIndex`
    // counts from its start.
    glBufferData(GL_ARRAY_BUFFER, list.Corners().size() * sizeof(DrawList::Corner), list.Corners().data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, list.Indices().size() * sizeof(uint32_t), list.Indices().data(),
                 GL_STREAM_DRAW);
    glEnable(GL_BLEND);
    // Mask levels count up from zero, so old marks have to go before a mask opens.
    if (std::ranges::any_of(list.Batches(), [](auto& batch) { return batch.paint.maskUse == MaskUse::Open; }))
        glClear(GL_STENCIL_BUFFER_BIT);

    for (const DrawList::Batch& batch : std::span(list.Batches()).subspan(first, last - first)) {
        const Material& material = batch.paint.material ? *batch.paint.material : PlainMaterial();
        const Shader& shader = *material.GetShader();
        const bool isMask = batch.paint.maskUse != MaskUse::Inside;
        const Shader::Program& program = shader.Compile(material.Keywords(), isMask);
        glUseProgram(program.id);
        SetBlend(shader.GetBlend());
        SetMask(batch.paint);
        glUniformMatrix4fv(program.view, 1, false, glm::value_ptr(view));
        glUniform1f(program.time, float(Clock::Time()));
        if (program.objectToWorld >= 0)
            glUniformMatrix4fv(program.objectToWorld, 1, false, glm::value_ptr(batch.place));
        // OpenGL ignores a uniform at -1; the test spares an inversion the program has no use for.
        if (program.worldToObject >= 0)
            glUniformMatrix4fv(program.worldToObject, 1, false, glm::value_ptr(glm::inverse(batch.place)));
        SetProperties(batch.paint, material, program);
        // The offset is in bytes: a first index of 6 starts at 24.
        glDrawElements(GL_TRIANGLES, batch.indexCount, GL_UNSIGNED_INT,
                       reinterpret_cast<void*>(size_t(batch.firstIndex) * sizeof(uint32_t)));
    }
}

glm::ivec2 TargetSize() { return {Part().z, Part().w}; }

void Keep(const RenderTexture& copy) {
    // `Copy` rebinds both framebuffers, so the target is noted before and bound again after.
    const unsigned target = PresentTarget();
    // Nothing is scaled: `copy.Size()` pixels are taken from the part's lower left corner, so a
    // copy as large as `TargetSize()` holds all of it.
    Copy(target, Part(), copy.Target(), {0, 0}, copy.Size());
    glBindFramebuffer(GL_FRAMEBUFFER, target);
}

void Show(const RenderTexture& copy) {
    const unsigned target = PresentTarget();
    Copy(copy.Target(), {0, 0}, target, Part(), copy.Size());
    glBindFramebuffer(GL_FRAMEBUFFER, target);
}

Picture Read(const RenderTexture* target) {
    const glm::ivec2 corner = OriginOf(target), size = target ? target->Size() : Window::Size();
    std::vector<Color32> rows(size_t(size.x) * size.y);
    // This stays bound afterwards, so painting elsewhere needs `SetTarget` again.
    glBindFramebuffer(GL_FRAMEBUFFER, target ? target->Target() : 0);
    glReadPixels(corner.x, corner.y, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
    Picture picture(size);
    // OpenGL delivers the bottom row first, so rows are turned over: in a picture 3 high, row 0
    // comes from row 2.
    for (int y = 0; y < size.y; ++y)
        std::copy_n(&rows[size_t(size.y - 1 - y) * size.x], size.x, &picture.At(0, y));
    return picture;
}

} // namespace Tallow::Painter
