#pragma once
#include "platform/core/Handle.h"
#include "platform/core/Json.h"
#include "platform/graphics/Color.h"
#include <glm/vec4.hpp>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Tallow {

class Shader;
class Texture;

/// The name of a shader property such as "_MainTex". Keep one to save looking it up again.
class PropertyName {
public:
    PropertyName(std::string_view name);
    PropertyName(const char* name) : PropertyName(std::string_view(name)) {}
    PropertyName(const std::string& name) : PropertyName(std::string_view(name)) {}
    const std::string& Text() const;
    bool operator==(const PropertyName&) const = default;

private:
    int _id;
};

using PropertyValue = std::variant<float, int, glm::vec4, std::shared_ptr<Texture>>;

/// Shader properties by name. Renderers carry one to differ from their material.
class PropertyBlock {
public:
    virtual ~PropertyBlock() = default;

    void Set(PropertyName name, PropertyValue value);
    void SetFloat(PropertyName name, float value) { Set(name, value); }
    void SetInt(PropertyName name, int value) { Set(name, value); }
    void SetColor(PropertyName name, const Color& c) { Set(name, glm::vec4(c.r, c.g, c.b, c.a)); }
    void SetVector(PropertyName name, const glm::vec4& value) { Set(name, value); }
    void SetTexture(PropertyName name, std::shared_ptr<Texture> value) { Set(name, std::move(value)); }

    // A property that is not set, or is of another kind, reads as zero or none.
    float GetFloat(PropertyName name) const { return Get<float>(name); }
    int GetInt(PropertyName name) const { return Get<int>(name); }
    Color GetColor(PropertyName name) const;
    glm::vec4 GetVector(PropertyName name) const { return Get<glm::vec4>(name); }
    std::shared_ptr<Texture> GetTexture(PropertyName name) const {
        return Get<std::shared_ptr<Texture>>(name);
    }
    /// The value in force, or none.
    virtual const PropertyValue* Find(PropertyName name) const;

    bool IsEmpty() const { return _values.empty(); }
    void Clear() { _values.clear(); }
    bool operator==(const PropertyBlock& other) const { return _values == other._values; }

private:
    template <class T>
    T Get(PropertyName name) const {
        const PropertyValue* value = Find(name);
        const T* found = value ? std::get_if<T>(value) : nullptr;
        return found ? *found : T{};
    }

    std::vector<std::pair<PropertyName, PropertyValue>> _values;
};

/// Values that every shader sees unless material or renderer set their own.
PropertyBlock& GlobalProperties();

/// A shader with its settings. All who share a material see every change to it; `Clone` gives a private one.
class Material : public PropertyBlock, public Trackable {
public:
    explicit Material(std::shared_ptr<Shader> shader);

    /// The shared material `materials/NAME.json`; docs/drawing.md tells how to write one.
    static std::shared_ptr<Material> Load(std::string_view name);

    std::shared_ptr<Material> Clone() const { return std::make_shared<Material>(*this); }

    const std::string& Name() const { return _name; }
    const std::shared_ptr<Shader>& GetShader() const { return _shader; }
    void SetShader(std::shared_ptr<Shader> shader) { _shader = std::move(shader); }
    int RenderQueue() const { return _renderQueue; }
    void SetRenderQueue(int queue) { _renderQueue = queue; }
    void SetKeyword(std::string_view keyword, bool isOn);
    const std::set<std::string, std::less<>>& Keywords() const { return _keywords; }

    /// Its own value, else the global one, else the shader's.
    const PropertyValue* Find(PropertyName name) const override;

private:
    std::string _name;
    std::shared_ptr<Shader> _shader;
    std::set<std::string, std::less<>> _keywords;
    int _renderQueue;
};

/// Templates write a material by its name.
template <>
struct JsonForm<std::shared_ptr<Material>> {
    static void Read(const JsonValue& json, std::shared_ptr<Material>& value) {
        std::string name;
        ReadJson(json, name);
        value = name.empty() ? nullptr : Material::Load(name);
    }
};

} // namespace Tallow
