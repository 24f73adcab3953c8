#pragma once

namespace Tallow {

/// Compiles the shaders of the current scene before they are needed, so that no frame waits for one. Which
/// materials a scene uses stands in `assets/ShaderVariants/SCENEShaderVariants.json`, if anywhere.
class ShadersPreloader {
public:
    void Preload() const;
};

} // namespace Tallow
