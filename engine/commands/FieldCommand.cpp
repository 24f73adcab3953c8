/*
 * Answers what a composite removes by asking its members, nested composites included, until one
 * says yes; an empty composite says no.
 */
#include "engine/commands/FieldCommand.h"

#include <algorithm>

namespace Tallow::QuillEngine {

namespace {
template <class Test>
bool AnyTriggered(const ICompositeCommand& composite, Test test) {
    return std::ranges::any_of(composite.Commands, [&](const FieldCommandPtr& command) {
        // Members that can't wait for a trigger have no such questions to answer, so they count as
        // a no.
        auto* triggered = command->AsTriggered();
        return triggered && test(*triggered);
    });
}
} // namespace

bool ICompositeCommand::HasIndex(Index2D index) const {
    return AnyTriggered(*this, [=](auto& member) { return member.HasIndex(index); });
}
bool ICompositeCommand::HasCreationIndex(int creationIndex) const {
    return AnyTriggered(*this, [=](auto& member) { return member.HasCreationIndex(creationIndex); });
}
bool ICompositeCommand::HasSlotId(int id) const {
    return AnyTriggered(*this, [=](auto& member) { return member.HasSlotId(id); });
}

} // namespace Tallow::QuillEngine
