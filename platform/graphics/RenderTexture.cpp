/*
 * A texture that can be painted to: its GL objects are made when Id or Target is first asked for
 * during drawing, and Read gives its pixels with straight alpha.
 */
#include "platform/graphics/RenderTexture.h"
#include "platform/graphics/Painter.h"
#include <GLES3/gl3.h>

namespace Tallow {

void RenderTexture::Prepare() const {
    // Outside of drawing nothing is made, and a later call tries again.
    if (_target || !Window::IsDrawing()) return;
    Texture::Create(GL_RGBA8);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, Width(), Height(), GL_RGBA, GL_UNSIGNED_BYTE,
                    Picture(Size()).pixels.data());
    unsigned stencil = 0, target = 0;
    glGenRenderbuffers(1, &stencil);
    // Owned from here on, so it is deleted with the texture object.
    _stencil = GlName(stencil, [](unsigned name) { glDeleteRenderbuffers(1, &name); });
    glBindRenderbuffer(GL_RENDERBUFFER, stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, Width(), Height());

    glGenFramebuffers(1, &target);
    _target = GlName(target, [](unsigned name) { glDeleteFramebuffers(1, &name); });
    int before = 0; // this may be its first use, in the middle of another picture
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _id, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil);
    glBindFramebuffer(GL_FRAMEBUFFER, unsigned(before));
}

unsigned RenderTexture::Id() const {
    Prepare();
    return _id;
}

unsigned RenderTexture::Target() const {
    Prepare();
    return _target;
}

Picture RenderTexture::Read() const {
    if (!Window::IsDrawing()) return Picture(Size());
    Picture picture = Painter::Read(this);
    for (Color32& p : picture.pixels) {
        // Alpha 0 would divide by zero, and at 255 both forms are equal.
        if (p.a == 0 || p.a == 255) continue;
        // Undoes premultiplying: 64 at alpha 128 becomes 64 * 255 / 128 = 127. The limit catches
        // colours brighter than their alpha, which would wrap around in a byte.
        auto straight = [&](uint8_t c) { return uint8_t(std::min(c * 255 / p.a, 255)); };
        p = {straight(p.r), straight(p.g), straight(p.b), p.a};
    }
    return picture;
}

} // namespace Tallow
