#pragma once
#include "platform/scene/SceneObject.h"

#include <memory>

namespace Tallow {

struct ObjectText;

/// A tree of objects with their components and values, written as text in `assets/templates/PATH.json`, from which
/// any number of copies are made. docs/templates.md tells how to write one.
class Template {
public:
    /// The template at that path, kept once read. Missing files, classes and templates are errors that name the place.
    static std::shared_ptr<const Template> Load(std::string_view path);
    static bool Exists(std::string_view path);
    /// Forgets those that nobody holds.
    static void Unload();

    const std::string& Path() const { return _path; }
    /// The last part of the path, which is also the name of the copies.
    std::string_view Name() const;

    /// A copy under the parent, or as a root of the active scene, in its authored local place. References between
    /// its objects are those of the copy. On an error nothing is left behind.
    SceneObject& Instantiate(SceneObject* parent = nullptr) const;

private:
    std::string _path;
    std::shared_ptr<const ObjectText> _root;
};

/// A copy of the template at that path.
SceneObject& Instantiate(std::string_view path, SceneObject* parent = nullptr);

/// A component's reference to a template, written as its path; the copy's root carries a T.
///
///     Field<TemplateOf<ChipView>> Chip{this, "Chip"};
///     ChipView& chip = Chip->Instantiate(&Object());
template <class T = SceneObject>
class TemplateOf {
public:
    TemplateOf() = default;
    explicit TemplateOf(std::string path) : _path(std::move(path)) {}

    const std::string& Path() const { return _path; }
    explicit operator bool() const { return !_path.empty(); }

    T& Instantiate(SceneObject* parent = nullptr) const {
        SceneObject& copy = Tallow::Instantiate(_path, parent);
        if constexpr (std::is_same_v<T, SceneObject>) {
            return copy;
        } else {
            if (T* found = copy.Get<T>()) return *found;
            copy.Destroy();
            throw NotFoundError("Template " + _path + " has no " + TypeName<T>());
        }
    }

private:
    std::string _path;
};

template <class T>
struct JsonForm<TemplateOf<T>> {
    static void Read(const JsonValue& json, TemplateOf<T>& value) {
        std::string path;
        ReadJson(json, path);
        if (!path.empty() && !Template::Exists(path)) throw JsonError("There is no template " + path);
        value = TemplateOf<T>(std::move(path));
    }
};

} // namespace Tallow
