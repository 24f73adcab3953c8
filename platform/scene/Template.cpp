/*
 * Turns the JSON of templates into objects in two stages. Reader merges a file, and what it
 * extends, into an ObjectText, which Template::Load keeps by path; Builder then makes a copy from
 * that text. A copy gets all its objects and components first, then its fields, then a check, and
 * only Instantiate lets it enter the game. Both stages gather their faults and throw them as one
 * error. While fields are read, `carrier` tells ReferencedObject where a path starts.
 */
#include "platform/scene/Template.h"

#include "platform/core/FromAsset.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/scene/Stage.h"

#include <boost/json.hpp>

namespace Tallow {

/// A component as templates write it: the values that the last template to name them gave.
struct ComponentText {
    // The file stays with each value, so that a fault found while building names the file that
    // wrote it and not the one that extends it.
    struct Value {
        std::string Name;
        JsonValue Json;
        std::string File;
    };
    const ComponentClass* Class;
    bool IsEnabled = true;
    std::vector<Value> Values;
};

/// An object as templates write it, after all that it extends.
struct ObjectText {
    std::string Name;
    std::string Tag;
    // Without one, the object takes the layer of its parent, or for the root the layer given to
    // Build.
    std::optional<int> Layer;
    bool IsActive = true;
    glm::vec3 Position{0}, Angles{0}, Scale{1};
    std::vector<ComponentText> Components;
    std::vector<ObjectText> Children;
    // In an inherited child this differs from the file being read; RefuseStray tells inherited
    // children from new ones by it.
    std::string File;               // that first named it
    bool IsAbstract = false;        // only there to be extended
    mutable bool IsChecked = false; // a copy of it was
};

namespace {

std::string FileOf(std::string_view path) { return "templates/" + std::string(path) + ".json"; }

[[noreturn]] void Throw(const std::vector<std::string>& faults) { throw FormatError(Join(faults, "\n")); }

/// The same but for letter case and one slip of the fingers. Numbers tell siblings apart: they are no slip.
bool IsNearMiss(std::string_view first, std::string_view second) {
    constexpr size_t Shortest = 5;
    const std::string lowerFirst = ToLower(first), lowerSecond = ToLower(second);
    std::string_view a = lowerFirst, b = lowerSecond;
    if (a == b) return true;
    // Among short names one letter is often the whole difference, so these match only when they
    // are equal but for case.
    if (std::max(a.size(), b.size()) < Shortest) return false;
    while (!a.empty() && !b.empty() && a.front() == b.front()) a.remove_prefix(1), b.remove_prefix(1);
    while (!a.empty() && !b.empty() && a.back() == b.back()) a.remove_suffix(1), b.remove_suffix(1);
    // What is left here is the part that differs: "Button1" and "Button2" leave "1" and "2" and
    // are no slip.
    if (a.find_first_of("0123456789") != a.npos || b.find_first_of("0123456789") != b.npos) return false;
    // One letter changed, added or left out, or two neighbours swapped. "Frame" and "Fame" leave
    // "r" and nothing; "Title" and "Tilte" leave "tl" and "lt".
    return (a.size() <= 1 && b.size() <= 1) || (a.size() == 2 && b == std::string{a[1], a[0]});
}

/// Reads one file into object texts; the same way for a new object and for changes to an extended one.
class Reader {
public:
    explicit Reader(std::string file) : _file(std::move(file)) {}

    // The object may hold the defaults or an earlier state; members that the JSON doesn't name
    // stay as they are. After a throw it is only partly changed.
    void Read(const JsonValue& json, ObjectText& object) {
        ReadObject(json, object, object.Name);
        if (!_faults.empty()) Throw(_faults);
    }

private:
    /// Notes what goes wrong and reads on, so that all faults are listed at once.
    template <class Function>
    void Try(const std::string& place, Function&& function) {
        // Calls nest: a fault in one member is noted by the innermost Try, and the members after
        // it are still read.
        try {
            function();
        } catch (const Exception& error) {
            _faults.push_back(_file + ", " + place + ": " + error.Message());
        }
    }

    void ReadObject(const JsonValue& json, ObjectText& object, const std::string& place) {
        Try(place, [&] {
            const JsonObject& members = Detail::ReadObject(json);
            // Read before all other members, wherever it stands in the text, because Extend
            // replaces the whole object and would wipe out what was read before.
            if (const JsonValue* base = members.if_contains("extends"))
                Try(place + ", extends", [&] { Extend(*base, object); });
            for (const auto& [key, value] : members) {
                std::string name(key);
                Try(place + ", " + name, [&] {
                    // The first letter decides between property and component class. The cast is
                    // needed because islower is undefined for negative chars.
                    if (std::islower(static_cast<unsigned char>(name[0])))
                        ReadProperty(name, value, object, place);
                    else
                        ReadComponents(name, value, object);
                });
            }
        });
    }

    static void Extend(const JsonValue& json, ObjectText& object);

    void ReadProperty(const std::string& name, const JsonValue& value, ObjectText& object,
                      const std::string& place) {
        if (name == "children") {
            for (const auto& [path, child] : Detail::ReadObject(value)) ReadChild(path, child, object, place);
        } else if (name == "name") {
            ReadJson(value, object.Name);
        } else if (name == "tag") {
            ReadJson(value, object.Tag);
        } else if (name == "layer") {
            // The emplace gives the optional a value to read into, in place of an inherited one.
            ReadJson(value, object.Layer.emplace());
            if (*object.Layer < 0 || *object.Layer > 31) throw JsonError("Layers go from 0 to 31");
        } else if (name == "active") {
            ReadJson(value, object.IsActive);
        } else if (name == "abstract") {
            ReadJson(value, object.IsAbstract);
        } else if (name == "position") {
            // [1, 2] gives z = 0, even when the extended template had another z: the vector is
            // replaced as a whole.
            object.Position = ReadVector(value, 0);
        } else if (name == "rotation") {
            // A single number turns about z: 90 gives (0, 0, 90).
            object.Angles =
                value.is_array() ? ReadVector(value, 0) : glm::vec3(0, 0, Detail::ReadNumber(value));
        } else if (name == "scale") {
            // A single number scales all three axes, so 2 gives (2, 2, 2), while [2, 3] gives (2,
            // 3, 1).
            object.Scale = value.is_array() ? ReadVector(value, 1) : glm::vec3(Detail::ReadNumber(value));
        } else if (name != "extends" && name != "new") {
            throw JsonError("An object has extends, abstract, new, name, tag, layer, active, position, "
                            "rotation, scale and children; "
                            "components begin with a capital letter");
        }
    }

    /// [x, y] or [x, y, z]
    static glm::vec3 ReadVector(const JsonValue& json, float z) {
        std::vector<float> list;
        ReadJson(json, list);
        if (list.size() != 2 && list.size() != 3) throw JsonError("Expected two or three numbers");
        return {list[0], list[1], list.size() == 3 ? list[2] : z};
    }

    // Null takes away all components of the class, an object changes the first or adds one, and an
    // array goes by place. With two inherited, an array of three changes both and adds a third; an
    // empty array changes nothing.
    void ReadComponents(const std::string& name, const JsonValue& value, ObjectText& object) {
        const ComponentClass* type = ComponentClass::Find(name);
        if (!type) throw JsonError("There is no component class of this name");
        if (value.is_null()) {
            if (!std::erase_if(object.Components,
                               [&](const auto& component) { return component.Class == type; }))
                throw JsonError("There is none to take away");
            return;
        }
        if (!value.is_array()) return ReadComponent(value, ComponentAt(object, type, 0));
        size_t place = 0;
        for (const JsonValue& item : value.get_array())
            ReadComponent(item, ComponentAt(object, type, place++));
    }

    // Counts only components of this very class: in [A, B, A], place 1 of A is the last entry.
    // When there are too few, one is added at the end. The next addition may move the list, so the
    // reference is for use at once.
    static ComponentText& ComponentAt(ObjectText& object, const ComponentClass* type, size_t place) {
        for (ComponentText& component : object.Components)
            if (component.Class == type && place-- == 0) return component;
        return object.Components.emplace_back(ComponentText{type});
    }

    // Values stay JSON here, since there is no component yet to take them. Whether a field of that
    // name exists shows only in SetField.
    void ReadComponent(const JsonValue& json, ComponentText& component) {
        for (const auto& [key, value] : Detail::ReadObject(json)) {
            std::string_view name = key;
            if (name == "enabled") {
                ReadJson(value, component.IsEnabled);
                continue;
            }
            // A later value replaces the earlier one whole, lists and objects included; nothing is
            // merged inside a field.
            auto found = std::find_if(component.Values.begin(), component.Values.end(),
                                      [&](const auto& known) { return known.Name == name; });
            if (found == component.Values.end()) found = component.Values.emplace(found);
            *found = {std::string(name), value, _file};
        }
    }

    /// A path such as "Frame/Title" changes a child of an extended object; a plain name may also add one.
    void ReadChild(std::string_view path, const JsonValue& json, ObjectText& parent,
                   const std::string& place) {
        // "Frame/Title/Icon" gives the name "Frame" and leaves "Title/Icon" for the next call.
        // Without a slash the whole path is the name.
        size_t slash = path.find('/');
        std::string name(path.substr(0, slash));
        std::string childPlace = place + "/" + name;
        auto child = std::find_if(parent.Children.begin(), parent.Children.end(),
                                  [&](const ObjectText& known) { return known.Name == name; });
        // Kept as a flag, because `child` points to a real entry once a new one is added.
        bool isNew = child == parent.Children.end();
        Try(childPlace, [&] {
            // Going deeper and taking away both need a child that is there already; only a plain
            // name with an object may add one.
            if (isNew && (slash != path.npos || json.is_null()))
                throw JsonError("There is no such child to change");
            if (isNew) {
                // Comes before the child is added, so that a refused one leaves no trace in the
                // parent.
                RefuseStray(name, json, parent);
                // Adding may move the list, so the iterator must be taken anew.
                child = parent.Children.emplace(child, ObjectText{.Name = name, .File = _file});
            }
            if (slash != path.npos)
                ReadChild(path.substr(slash + 1), json, *child, childPlace);
            else if (json.is_null())
                parent.Children.erase(child);
            else
                ReadObject(json, *child, childPlace);
        });
    }

    /// A new child that looks like a change to an inherited one, misspelled or without its path.
    void RefuseStray(const std::string& name, const JsonValue& json, const ObjectText& parent) const {
        const JsonObject& members = Detail::ReadObject(json);
        // Either member shows that a child of its own is meant, so no likeness is looked for.
        if (members.contains("extends") || members.contains("new")) return;
        std::vector<std::string> meant;
        for (const ObjectText& child : parent.Children) {
            // Children that this file added itself may have similar names; only inherited ones can
            // be what was meant.
            if (child.File == _file) continue;
            if (IsNearMiss(name, child.Name)) meant.push_back(child.Name);
            // A plain "Title" is also refused when an inherited "Frame" has a "Title" below it;
            // the message then offers "Frame/Title".
            FindBelow(child, child.Name, name, meant);
        }
        if (!meant.empty())
            throw JsonError("Is " + Join(meant, " or ") + R"( meant? A child of its own says "new": true)");
    }

    // Takes exact names only, at any depth, and lists each hit with the full path that ReadChild
    // would accept.
    void FindBelow(const ObjectText& object, const std::string& path, const std::string& name,
                   std::vector<std::string>& found) const {
        for (const ObjectText& child : object.Children) {
            if (child.File == _file) continue;
            if (child.Name == name) found.push_back(path + "/" + name);
            FindBelow(child, path + "/" + child.Name, name, found);
        }
    }

    std::string _file;
    std::vector<std::string> _faults;
};

SceneObject* carrier = nullptr; // of the component whose fields are being read

/// Searches what hangs below level by level.
SceneObject* FindNearest(const SceneObject& from, std::string_view path) {
    // All objects of one depth are tried before the next depth, so the hit nearest to the start
    // wins, and within a depth the first in order.
    for (std::vector<const SceneObject*> level{&from}, next; !level.empty(); level = std::exchange(next, {}))
        for (const SceneObject* object : level) {
            if (SceneObject* found = object->Find(path)) return found;
            next.insert(next.end(), object->Children().begin(), object->Children().end());
        }
    return nullptr;
}

} // namespace

/// Makes the objects of one copy, then sets all fields, when every object that they refer to is there.
class Template::Builder {
public:
    // The root is attached to nothing, so no object of the copy counts as active and no component
    // is called before its fields are set.
    SceneObject* Build(const ObjectText& text, SceneObject* parent, int layer) {
        auto* object = new SceneObject(text.Name);
        if (parent) Stage::Get().Attach(*object, parent, nullptr);
        object->_tag = text.Tag;
        // A child without a layer takes this result: if the root has none and gets 3, its children
        // get 3 too, until one names its own.
        object->_layer = text.Layer.value_or(layer);
        object->_isActive = text.IsActive;
        object->_position = text.Position;
        object->_scale = text.Scale;
        if (text.Angles != glm::vec3(0)) object->SetLocalAngles(text.Angles);
        for (const ComponentText& component : text.Components) {
            Component& made = object->AddComponent(*component.Class);
            made.SetEnabled(component.IsEnabled);
            // Points into the text, which must outlive the builder; the template holds it during
            // Build.
            _made.emplace_back(&made, &component);
        }
        for (const ObjectText& child : text.Children) Build(child, object, object->_layer);
        return object;
    }

    void SetFields() {
        StrictJson strict;
        for (auto [component, text] : _made) {
            // Must be set anew for each component, since paths are relative to the object that
            // carries it.
            carrier = &component->Object();
            for (const auto& value : text->Values) SetField(*component, value);
        }
        carrier = nullptr;
        if (!_faults.empty()) Throw(_faults);
    }

    /// A missing reference is a fault; a text, clip or method that isn't there only spoils the looks.
    void Check(const std::string& file) {
        // Needs SetFields to have run, or references that the template does give would count as
        // missing.
        for (auto [component, text] : _made) {
            auto place = [&, component = component] {
                return file + ", " + component->Object().Path() + ", " + std::string(component->Class().Name);
            };
            for (const FieldBase* field : component->MissingFields())
                _faults.push_back(place() + "." + field->Name() +
                                  ": The reference is missing (unless the field is Optional, or the template "
                                  "abstract)");
            std::vector<std::string> mistakes;
            component->OnChecked(mistakes);
            for (const std::string& mistake : mistakes) Log().Warn(place() + ": " + mistake);
        }
        if (!_faults.empty()) Throw(_faults);
    }

private:
    // A fault is noted and the next field is read, so one build lists the wrong fields of all
    // components.
    void SetField(Component& component, const ComponentText::Value& value) {
        try {
            FieldBase* field = component.FindField(value.Name);
            if (!field) throw JsonError("There is no such field");
            field->Read(value.Json);
        } catch (const Exception& error) {
            _faults.push_back(value.File + ", " + component.Object().Path() + ", " +
                              std::string(component.Class().Name) + "." + value.Name + ": " +
                              error.Message());
        }
    }

    std::vector<std::pair<Component*, const ComponentText*>> _made;
    std::vector<std::string> _faults;
};

// While fields are set the root has no parent, so a reference can't lead out of its own template.
SceneObject& ReferencedObject(const JsonValue& json) {
    std::string path;
    ReadJson(json, path);
    if (!carrier) throw JsonError("Only components can refer to objects");
    if (path == ".") return *carrier;
    SceneObject* from = carrier;
    // "../../Title" goes up twice, losing "../" each time, and leaves "Title" to search for. A
    // bare ".." returns the parent before anything is cut off.
    for (; path.starts_with(".."); path.erase(0, 3)) {
        from = from->Parent();
        if (!from) throw JsonError("There is nothing above");
        if (path == "..") return *from;
    }
    // Searches below the start, then below each object above it in turn, so a name that stands
    // several times resolves to the closest branch.
    for (; from; from = from->Parent())
        if (SceneObject* found = FindNearest(*from, path)) return *found;
    throw JsonError("There is no object " + path);
}

// Reads the file anew at each call and keeps nothing; Load adds the keeping.
Template Template::Read(const std::string& file, std::string name) {
    auto root = std::make_shared<ObjectText>();
    // Set before reading, because it heads the places in fault messages; a "name" in the file may
    // replace it.
    root->Name = std::move(name);
    root->File = file;
    Reader(file).Read(FromAsset<JsonValue>(file), *root);
    return Template(std::move(root));
}

const Template& Template::Load(std::string_view path) {
    auto& templates = All();
    if (auto known = templates.find(path); known != templates.end()) {
        // An entry without a template is still being read. If A extends B and B extends A, the
        // second Load of A finds the empty entry that the first one left.
        if (!known->second) throw FormatError("Template " + std::string(path) + " extends itself");
        return *known->second;
    }
    // Reading may load further templates into the same map; a std::map keeps this iterator valid
    // meanwhile.
    auto place = templates.emplace(path, nullptr).first;
    try {
        // The name is what follows the last slash: "ui/Frame" gives "Frame". Without a slash, npos
        // + 1 is 0 and the whole path is taken.
        place->second.reset(new Template(Read(FileOf(path), std::string(path.substr(path.rfind('/') + 1)))));
    } catch (...) {
        // An entry left empty would make the next Load report a circle instead of reading the file
        // again.
        templates.erase(place);
        throw;
    }
    return *place->second;
}

bool Template::Exists(std::string_view path) {
    return All().contains(path) || Files::FindAsset(FileOf(path)).has_value();
}

std::map<std::string, std::unique_ptr<Template>, std::less<>>& Template::All() {
    // The comparator std::less<> lets a string_view be looked up without making a string of it.
    static auto& templates = *new std::map<std::string, std::unique_ptr<Template>, std::less<>>;
    return templates;
}

bool Template::IsAbstract() const { return _root->IsAbstract; }
const std::string& Template::Name() const { return _root->Name; }

std::unique_ptr<SceneObject, void (*)(SceneObject*)> Template::Build(int layer) const {
    Builder builder;
    // Holds the copy from here on, so that it is freed when SetFields or Check throws.
    std::unique_ptr<SceneObject, void (*)(SceneObject*)> root(builder.Build(*_root, nullptr, layer),
                                                              [](SceneObject* object) { delete object; });
    builder.SetFields();
    // Only the first good copy is checked, as later ones come from the same text. When Check
    // throws, the mark below isn't set and the next copy is checked again.
    if (!_root->IsChecked && !_root->IsAbstract) builder.Check(_root->File);
    _root->IsChecked = true;
    return root;
}

SceneObject& Template::Instantiate(SceneObject* parent) const {
    // The release gives up ownership before the copy enters the game; from then on it ends through
    // Destroy like other objects.
    SceneObject& copy = *Build(parent ? parent->Layer() : 0).release();
    copy.Enter(parent);
    return copy;
}

SceneObject& Instantiate(std::string_view path, SceneObject* parent) {
    return Template::Load(path).Instantiate(parent);
}

void Reader::Extend(const JsonValue& json, ObjectText& object) {
    std::string path;
    ReadJson(json, path);
    // A copy, so that changes by the extending object don't reach the kept template or others that
    // extend it.
    ObjectText base = Template::Load(path).Root();
    // Name and file stay those of the extending object; all else it held is replaced by the base.
    base.Name = std::move(object.Name);
    base.File = std::move(object.File);
    // Being abstract isn't inherited, and a check of the base says nothing about the fields that
    // are changed here.
    base.IsAbstract = base.IsChecked = false;
    object = std::move(base);
}

} // namespace Tallow
