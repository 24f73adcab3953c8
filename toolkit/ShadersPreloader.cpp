/*
 * Finds the list of materials named after the current scene and compiles each one's shader with
 * that material's keywords. A scene without a list is left alone.
 */
#include "toolkit/ShadersPreloader.h"

#include "framework/core/StopwatchHelper.h"
#include "framework/scenes/SceneLoader.h"
#include "platform/core/FromAsset.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Shader.h"
#include "platform/graphics/Window.h"

namespace Tallow {

void ShadersPreloader::Preload() const {
    const std::string name =
        Format("ShaderVariants/{0}ShaderVariants", EnumName(SceneLoader::Instance()->CurrentSceneType));
    if (!Files::FindAsset(name + ".json")) return;
    const auto measurement = StopwatchHelper::Profile(name);
    // The list is read even when nothing is drawn, so a broken one is noticed there too; only the
    // compiling is skipped.
    for (const auto& material : FromAsset<std::vector<std::shared_ptr<Material>>>(name + ".json"))
        if (Window::IsDrawing()) material->GetShader()->Compile(material->Keywords());
    Log().Info("Shader variants (" + name + ") preloaded!");
}

} // namespace Tallow
