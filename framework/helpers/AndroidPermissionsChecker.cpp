/*
 * Downloads a picture from the component's url and shows it at its own size in its image.
 */
#include "framework/helpers/AndroidPermissionsChecker.h"
#include "framework/helpers/Curl.h"
#include "platform/core/Files.h"
#include "platform/core/Waits.h"
#include "platform/graphics/textures/Texture.h"

namespace Tallow {

REGISTER_COMPONENT(AndroidPermissionsChecker);

Task<> AndroidPermissionsChecker::Show() {
    // Copies the address, so the worker thread doesn't touch the component.
    auto download = [address = *url, file = Files::DataFolder() / "network-check"] {
        Files::Write(file, Curl(address).Perform());
        return Picture::Load(file);
    };
    Picture picture = co_await OnPool(std::move(download));

    auto sprite = std::make_shared<Sprite>();
    // The size has to be read before the picture is moved into the texture below.
    sprite->rect = {0, 0, float(picture.size.x), float(picture.size.y)};
    sprite->pivot = {0, 0};
    sprite->texture = std::make_shared<Texture>(std::move(picture));
    image->SetSprite(sprite);
    image->SetNativeSize();
}

} // namespace Tallow
