#pragma once
#include "platform/graphics/Window.h"
#include <utility>

namespace Tallow {

/// The name of an OpenGL object, deleted with its holder. It reads as 0 once its context is gone.
class GlName {
public:
    using Deleter = void (*)(unsigned name);

    GlName() = default;
    GlName(unsigned name, Deleter deleter) : _name(name), _context(Window::Context()), _deleter(deleter) {}
    GlName(GlName&& other) noexcept
        : _name(std::exchange(other._name, 0)), _context(other._context), _deleter(other._deleter) {}
    GlName& operator=(GlName other) noexcept {
        std::swap(_name, other._name);
        std::swap(_context, other._context);
        std::swap(_deleter, other._deleter);
        return *this;
    }
    ~GlName() {
        if (operator unsigned()) _deleter(_name);
    }

    operator unsigned() const { return _context == Window::Context() ? _name : 0; }

private:
    unsigned _name = 0;
    int _context = 0;
    Deleter _deleter = nullptr;
};

} // namespace Tallow
