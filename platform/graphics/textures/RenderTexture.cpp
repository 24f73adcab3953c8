/*
 * Backs a texture with a frame buffer and a stencil buffer so that it can be drawn into. Both Id
 * and Target go through Prepare, which creates everything at the first call made while the window
 * is drawing. Read fetches the pixels through Painter and divides the colors by their alpha, as
 * Picture holds straight alpha.
 */
#include "platform/graphics/textures/RenderTexture.h"
#include "platform/graphics/Painter.h"
#include <GLES3/gl3.h>
#include <glm/gtc/type_ptr.hpp>

namespace Tallow {

/// Clears all of the target that is bound, whatever is being drawn.
static void Empty() {
    // The scissor test and the color mask also limit clearing, so both are lifted and then put
    // back for the drawing under way.
    const bool isCut = glIsEnabled(GL_SCISSOR_TEST);
    GLboolean mask[4];
    glGetBooleanv(GL_COLOR_WRITEMASK, mask);
    glDisable(GL_SCISSOR_TEST);
    glColorMask(true, true, true, true);
    glClearBufferfv(GL_COLOR, 0, glm::value_ptr(glm::vec4(0)));
    glColorMask(mask[0], mask[1], mask[2], mask[3]);
    if (isCut) glEnable(GL_SCISSOR_TEST);
}

void RenderTexture::Prepare() const {
    if (_target || !Window::IsDrawing()) return;
    Texture::Create(GL_RGBA8);
    unsigned stencil = 0, target = 0;
    glGenRenderbuffers(1, &stencil);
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
    Empty();
    // Without this, the drawing that was interrupted would go on into the new texture.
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
        // Alpha 0 would divide by zero, and 255 changes nothing.
        if (p.a == 0 || p.a == 255) continue;
        // A channel of 64 at alpha 128 becomes 127. The limit catches channels above their alpha,
        // such as 200 at 100, which would give 510.
        auto straight = [&](uint8_t c) { return uint8_t(std::min(c * 255 / p.a, 255)); };
        p = {straight(p.r), straight(p.g), straight(p.b), p.a};
    }
    return picture;
}

} // namespace Tallow
