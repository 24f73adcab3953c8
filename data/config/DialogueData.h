#pragma once
#include "platform/core/Vectors.h"

namespace Tallow {

enum class DialogueType { None = 0, Text = 1, Image = 2, MovieText = 3 };
BOOST_DESCRIBE_ENUM(DialogueType, None, Text, Image, MovieText)

/// One line that a character says.
struct DialogueData {
    std::string Data; // the key of its text
    DialogueType Type = DialogueType::Text;
    SerializedVector2 Position;
    float Time = 0; // seconds
    bool RightOriented = false, ShowCharacter = false, NotTutor = false;
};
BOOST_DESCRIBE_STRUCT(DialogueData, (), (Data, Type, Position, Time, RightOriented, ShowCharacter, NotTutor))

} // namespace Tallow
