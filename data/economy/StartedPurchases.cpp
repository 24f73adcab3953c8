#include "data/economy/StartedPurchases.h"

#include "platform/core/Preferences.h"

namespace Tallow::StartedPurchases {

static std::string StartedKey(const std::string& productId) { return "StartedPurchase." + productId; }

void Note(const std::string& productId, const Content& content) {
    Preferences::SetString(StartedKey(productId), ToJson(content));
}

std::optional<Content> Find(const std::string& productId) {
    std::optional<Content> content;
    if (const std::string text = Preferences::GetString(StartedKey(productId)); !text.empty())
        Guarded("A started purchase", [&] { content = FromJson<Content>(text); });
    return content;
}

void Forget(const std::string& productId) { Preferences::DeleteKey(StartedKey(productId)); }

} // namespace Tallow::StartedPurchases
