#pragma once
#include <boost/describe.hpp>

namespace Tallow {

/// The languages that a device can be set to. Stored by name.
enum class SystemLanguage {
    Chinese,
    Czech,
    Danish,
    Dutch,
    English,
    Finnish,
    French,
    German,
    Greek,
    Hungarian,
    Italian,
    Japanese,
    Korean,
    Norwegian,
    Polish,
    Portuguese,
    Romanian,
    Russian,
    Spanish,
    Swedish,
    Turkish,
    Ukrainian,
    Unknown = 42,
};
BOOST_DESCRIBE_ENUM(SystemLanguage, Chinese, Czech, Danish, Dutch, English, Finnish, French, German, Greek,
                    Hungarian, Italian, Japanese, Korean, Norwegian, Polish, Portuguese, Romanian, Russian,
                    Spanish, Swedish, Turkish, Ukrainian, Unknown)

} // namespace Tallow
