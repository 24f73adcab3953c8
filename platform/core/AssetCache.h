#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Tallow {

/// Assets of one kind by name: each is loaded once and shared while anyone holds it.
template <class T>
class AssetCache {
public:
    /// `load` returns a `std::shared_ptr<T>`; it runs when nobody holds the asset.
    template <class Load>
    std::shared_ptr<T> Get(std::string_view name, Load&& load) {
        std::weak_ptr<T>& known = _assets.try_emplace(std::string(name)).first->second;
        std::shared_ptr<T> asset = known.lock();
        if (!asset) known = asset = load();
        return asset;
    }

private:
    std::map<std::string, std::weak_ptr<T>, std::less<>> _assets;
};

} // namespace Tallow
