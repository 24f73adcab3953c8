/*
 * Splits a data string once and hands out its parts by place, converted to the type the caller
 * asks for. The typed readers go through operator[], so a missing place raises the same
 * FormatError for each of them, which TryFloat turns into an empty answer. Camera lists are split
 * again with two further separators.
 */
#pragma once
#include "data/story/CameraData.h"
#include "framework/helpers/CommonExtensions.h"
#include "framework/helpers/StaticSettings.h"

namespace Tallow {

/// The parts of a data string, by their place. One that is missing or can't be read is an error.
class DataFields {
public:
    explicit DataFields(std::string_view data, char separator = StaticSettings::DataSeparator)
        : _fields(Split(data, separator)) {}

    size_t Count() const { return _fields.size(); }
    bool Has(size_t place) const { return place < Count(); }
    const std::string& operator[](size_t place) const {
        if (!Has(place)) throw FormatError(Format("There is no field {0}", place));
        return _fields[place];
    }
    template <class E>
    E Enum(size_t place) const {
        return CommonExtensions::ToEnum<E>((*this)[place]);
    }
    int Int(size_t place) const { return CommonExtensions::ToInt((*this)[place]); }
    float Float(size_t place) const { return CommonExtensions::ToFloat((*this)[place]); }
    /// None for one that is missing or no number.
    std::optional<float> TryFloat(size_t place) const {
        try {
            return Float(place);
        } catch (const FormatError&) {
            return std::nullopt;
        }
    }
    bool Bool(size_t place) const { return CommonExtensions::ToBool((*this)[place]); }
    // Takes two neighbouring places, so the part after a vector begins at place + 2.
    SerializedVector2 Vector(size_t place) const { return {Float(place), Float(place + 1)}; }
    /// "100|20|Far,120|30|Close", or nothing.
    std::vector<CameraData> Cameras(size_t place) const {
        std::vector<CameraData> cameras;
        // An empty field gives no cameras, but a missing one throws; a caller with an optional
        // list asks Has first.
        if ((*this)[place].empty()) return cameras;
        for (const std::string& item : Split((*this)[place], StaticSettings::SecondDataSeparator)) {
            // In "100|20|Far" the vector takes places 0 and 1, which leaves the zoom at 2.
            DataFields camera(item, StaticSettings::ThirdDataSeparator);
            cameras.push_back({camera.Vector(0), camera.Enum<CameraZoom>(2)});
        }
        return cameras;
    }
    // Compares whole fields: "flipped" doesn't count as "flip".
    bool Contain(std::string_view text) const { return std::count(_fields.begin(), _fields.end(), text) > 0; }

private:
    std::vector<std::string> _fields;
};

} // namespace Tallow
