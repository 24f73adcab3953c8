#pragma once

/// What separates the parts of the designers' data strings: "Bakery/3,4/Gold|50,Gem|2".
namespace Tallow::StaticSettings {

inline constexpr const char* DataStrSeparator = "/";
inline constexpr const char* SecondDataStrSeparator = ",";
inline constexpr const char* ThirdDataStrSeparator = "|";
inline constexpr char DataSeparator = '/';
inline constexpr char SecondDataSeparator = ',';
inline constexpr char ThirdDataSeparator = '|';

} // namespace Tallow::StaticSettings
