#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

namespace Tallow::QLog {

/// Names the categories, each of them one bit of a set. The game defines none.
class LogCategoryRegistrar {
public:
    explicit LogCategoryRegistrar(std::map<int64_t, std::string> idToNameMap = {})
        : _idToNameMap(std::move(idToNameMap)) {}

    /// The name of a category; an unknown one is an error.
    const std::string& Get(int64_t id) const { return _idToNameMap.at(id); }
    std::vector<int64_t> GetAll() const;

private:
    std::map<int64_t, std::string> _idToNameMap;
};

/// Turns a set of categories into the text of a line's category field.
class ICategoryFormatter {
public:
    virtual ~ICategoryFormatter() = default;
    virtual std::string GetString(int64_t categories) = 0;
};

/// Writes the names between dashes, "-" for none, and builds the text of each set once.
class DefaultCategoryFormatter : public ICategoryFormatter {
public:
    explicit DefaultCategoryFormatter(std::shared_ptr<const LogCategoryRegistrar> registry)
        : _categoryRegistry(std::move(registry)) {}

    std::string GetString(int64_t categories) override;

private:
    std::string Build(int64_t categories) const;

    std::shared_ptr<const LogCategoryRegistrar> _categoryRegistry;
    std::map<int64_t, std::string> _cachedOutputCategories;
    std::mutex _cacheLock;
};

} // namespace Tallow::QLog
