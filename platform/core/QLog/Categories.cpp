/*
 * Lists the known category ids and turns a set of category bits into text, built on first request
 * and then kept in a cache that logging threads share under a mutex.
 */
#include "platform/core/QLog/Categories.h"

namespace Tallow::QLog {

std::vector<int64_t> LogCategoryRegistrar::GetAll() const {
    std::vector<int64_t> ids;
    for (const auto& [id, name] : _idToNameMap) ids.push_back(id);
    return ids;
}

std::string DefaultCategoryFormatter::GetString(int64_t categories) {
    if (categories == 0) return "-";
    std::lock_guard lock(_cacheLock);
    auto cached = _cachedOutputCategories.find(categories);
    if (cached == _cachedOutputCategories.end())
        cached = _cachedOutputCategories.emplace(categories, Build(categories)).first;
    return cached->second;
}

// An id is named when all its bits are in the set: with 1 "Net", 2 "UI" and 4 "Ads", the set 3
// gives "-Net-UI-". Bits without a name are left out.
std::string DefaultCategoryFormatter::Build(int64_t categories) const {
    std::string text = "-";
    for (int64_t id : _categoryRegistry->GetAll())
        if ((id & ~categories) == 0) text += _categoryRegistry->Get(id) + "-";
    return text;
}

} // namespace Tallow::QLog
