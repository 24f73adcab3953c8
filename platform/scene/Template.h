#pragma once
#include "platform/scene/SceneObject.h"

#include <memory>

namespace Tallow {

struct ObjectText;

/// A tree of objects with their components and values, written as text in `assets/templates/PATH.json`, from
/// which any number of copies are made. docs/templates.md tells how to write one.
///
/// Whatever is wrong in it, a missing file, class, field or reference, ends in a `FormatError` that lists
/// every fault with its file, object and field; then nothing is made.
class Template {
public:
    /// The template at that path, kept once read.
    static const Template& Load(std::string_view path);
    static bool Exists(std::string_view path);

    /// The last part of the path, which is also the name of the copies.
    const std::string& Name() const;

    /// It is only there to be extended, and need not be complete.
    bool IsAbstract() const;

    const ObjectText& Root() const { return *_root; }

    /// A copy under the parent, or as a root of the active scene, in its authored local place. References
    /// between its objects are those of the copy.
    SceneObject& Instantiate(SceneObject* parent = nullptr) const;

private:
    friend class Scenes;
    class Builder;
    explicit Template(std::shared_ptr<const ObjectText> root) : _root(std::move(root)) {}
    static Template Read(const std::string& file, std::string name);
    /// Those that were read, by path; none in the place of one that is being read.
    static std::map<std::string, std::unique_ptr<Template>, std::less<>>& All();
    /// The copy before anyone knows of it: in no scene, its components not yet created.
    std::unique_ptr<SceneObject, void (*)(SceneObject*)> Build(int layer) const;

    std::shared_ptr<const ObjectText> _root;
};

/// A copy of the template at that path.
SceneObject& Instantiate(std::string_view path, SceneObject* parent = nullptr);
/// The T that a new copy carries. Without one the copy is of no use: it is destroyed, with a `NotFoundError`.
template <class T>
T& PartOfCopy(SceneObject& copy) {
    if (T* found = copy.Get<T>()) return *found;
    copy.Destroy();
    throw NotFoundError("Template " + copy.Name() + " has no " + TypeName<T>());
}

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
        return PartOfCopy<T>(Tallow::Instantiate(_path, parent));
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
