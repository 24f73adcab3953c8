/*
 * Gives property names small numbers and finds the values set for them. A name gets its number
 * from one table shared by the whole program, and blocks compare numbers rather than text. A
 * material file is read through its shader, which supplies the queue unless the file names one and
 * parses each value by the property it declares, so the shader is loaded first.
 */
#include "platform/graphics/Material.h"
#include "platform/core/AssetCache.h"
#include "platform/core/FromAsset.h"
#include "platform/graphics/Shader.h"
#include "platform/graphics/textures/Texture.h"
#include <deque>

namespace Tallow {
namespace {

struct Names {
    std::map<std::string, int, std::less<>> ids;
    // An id is an index into this. A deque doesn't move its elements when it grows at the end, so
    // references from `Text` stay good.
    std::deque<std::string> texts;
};
Names& KnownNames() {
    static Names& names = *new Names;
    return names;
}

/// A material as it stands in its file.
struct MaterialFile {
    std::string shader;
    std::optional<int> queue;
    std::vector<std::string> keywords;
    OrderedMap<std::string, JsonValue> properties;
};
BOOST_DESCRIBE_STRUCT(MaterialFile, (), (shader, queue, keywords, properties))

} // namespace

PropertyName::PropertyName(std::string_view name) {
    Names& names = KnownNames();
    auto known = names.ids.find(name);
    if (known == names.ids.end()) {
        // The id is the size before the text is added, so both must grow together: the first name
        // gets 0 and `texts[0]`.
        known = names.ids.emplace(name, int(names.texts.size())).first;
        names.texts.emplace_back(name);
    }
    _id = known->second;
}

const std::string& PropertyName::Text() const { return KnownNames().texts[_id]; }

void PropertyBlock::Set(PropertyName name, PropertyValue value) {
    // A new name can move the other entries, so a pointer from `Find` mustn't be kept across one.
    auto place =
        std::find_if(_values.begin(), _values.end(), [&](const auto& entry) { return entry.first == name; });
    if (place == _values.end())
        _values.emplace_back(name, std::move(value));
    else
        place->second = std::move(value);
}

Color PropertyBlock::GetColor(PropertyName name) const {
    const glm::vec4 value = GetVector(name);
    return {value.r, value.g, value.b, value.a};
}

const PropertyValue* PropertyBlock::Find(PropertyName name) const {
    for (const auto& [key, value] : _values)
        if (key == name) return &value;
    return nullptr;
}

PropertyBlock& GlobalProperties() {
    static PropertyBlock& block = *new PropertyBlock;
    return block;
}

// `_shader` is declared before `_renderQueue`, so the queue is read from the member already
// filled, not from the emptied parameter. The shader can't be null.
Material::Material(std::shared_ptr<Shader> shader)
    : _shader(std::move(shader)), _renderQueue(_shader->RenderQueue()) {}

std::shared_ptr<Material> Material::Load(std::string_view name) {
    static AssetCache<Material>& cache = *new AssetCache<Material>;
    return cache.Get(name, [&] {
        const auto file = FromAsset<MaterialFile>("materials/" + std::string(name) + ".json");
        auto material = std::make_shared<Material>(Shader::Load(file.shader));
        material->_name = name;
        material->_keywords = {file.keywords.begin(), file.keywords.end()};
        if (file.queue) material->_renderQueue = *file.queue;
        for (const auto& [key, value] : file.properties) {
            const Shader::Property* property = material->_shader->FindProperty(key);
            if (!property)
                throw FormatError("Material " + material->_name + ": its shader has no property " + key);
            // `Read` takes text: a JSON string goes in without its quotes, anything else as
            // printed JSON.
            material->Set(
                key, property->Read(value.is_string() ? std::string(value.as_string()) : PrintJson(value)));
        }
        return material;
    });
}

void Material::SetKeyword(std::string_view keyword, bool isOn) {
    if (isOn)
        _keywords.emplace(keyword);
    else if (auto known = _keywords.find(keyword); known != _keywords.end())
        _keywords.erase(known);
}

const PropertyValue* Material::Find(PropertyName name) const {
    // Naming the base searches only this material's own entries; a plain `Find` would call itself
    // without end.
    if (const PropertyValue* own = PropertyBlock::Find(name)) return own;
    if (const PropertyValue* global = GlobalProperties().Find(name)) return global;
    const Shader::Property* property = _shader->FindProperty(name);
    return property ? &property->initial : nullptr;
}

} // namespace Tallow
