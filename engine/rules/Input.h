#pragma once
#include "engine/rules/Rule.h"

/// Gestures become moves.
namespace Tallow::QuillEngine {

/// The taps on targets of a bonus that wait to be carried out.
inline Group<InputEntity>& GetBonusTaps(Services& services) {
    return services.contexts.input.GetGroup(InputMatcher::Input.NoneOf(InputMatcher::InputDirection));
}

/// Asks the touch source for a gesture, unless the level is over or plays itself. Moves are taken only while
/// some are left and the board is quiet.
class TouchProcessSystem final : public IExecuteSystem, public ICleanupSystem {
public:
    explicit TouchProcessSystem(Services& services) : _services(services) {}
    void Execute() override;
    void Cleanup() override;

private:
    Services& _services;
    Group<InputEntity>& _swipes = _services.contexts.input.GetGroup(InputMatcher::InputDirection);
};

/// Checks a swipe: it becomes a swap, or is shown to be blocked.
class ProcessInputSystem final : public Rule<InputEntity> {
public:
    explicit ProcessInputSystem(Services& services)
        : Rule(services, services.contexts.input,
               {Added(InputMatcher::AllOf(InputMatcher::Input, InputMatcher::InputDirection))}) {}

private:
    bool Filter(const InputEntity& input) const override { return input.hasInput(); }
    void Execute(const std::vector<InputEntity*>& inputs) override;
    bool Swipe(SlotEntity& chip, Direction direction);
};

/// Uses the aimed bonus at a tapped target, as soon as the board is quiet. For half a second longer its
/// targets stay marked, and no tap counts.
class ProcessBonusInputSystem final : public IExecuteSystem {
public:
    explicit ProcessBonusInputSystem(Services& services) : _services(services) {}
    void Execute() override;

private:
    void Apply(Index2D target);

    Services& _services;
    Group<InputEntity>& _taps = GetBonusTaps(_services);
};

/// A level that plays itself goes on with its next step whenever the board has come to rest: also after a
/// swap that went back, but not between two cascades.
class ProcessAutomaticInputSystem final : public IExecuteSystem {
public:
    explicit ProcessAutomaticInputSystem(Services& services) : _services(services) {}
    void Execute() override;

private:
    Services& _services;
    RestWatch _rest{_services,
                    CommandMatcher::AnyOf(CommandMatcher::Slot, CommandMatcher::Boosters,
                                          CommandMatcher::ThrowRainbow, CommandMatcher::Advantage)};
};

/// Swaps two chips. They swap back when that makes no match and sets off no special chip.
class SwapSystem final : public Rule<SlotEntity> {
public:
    explicit SwapSystem(Services& services)
        : Rule(services, services.contexts.slot, {Added(SlotMatcher::Swap)}) {}

private:
    bool Filter(const SlotEntity& chip) const override { return chip.isSwap(); }
    void Execute(const std::vector<SlotEntity*>& chips) override;
    /// Tells whether anything goes off.
    bool SwapWithRainbow(SlotEntity& rainbow, SlotEntity& other);
    bool FindMatches(const SlotEntity& first, const SlotEntity& second);
    void SwapBack(SlotEntity& first, SlotEntity& second);
};

/// Moves a chip into an empty cell, and back when that does nothing.
class SwapWithEmptySystem final : public Rule<InputEntity> {
public:
    explicit SwapWithEmptySystem(Services& services)
        : Rule(services, services.contexts.input, {Added(InputMatcher::SwapWithEmpty)}) {}

private:
    bool Filter(const InputEntity& input) const override { return input.hasSwapWithEmpty(); }
    void Execute(const std::vector<InputEntity*>& inputs) override;
};

/// Sets off a special chip that was tapped twice.
class DoubleClickSystem final : public Rule<InputEntity> {
public:
    explicit DoubleClickSystem(Services& services)
        : Rule(services, services.contexts.input, {Added(InputMatcher::DoubleClick)}) {}

private:
    bool Filter(const InputEntity& input) const override { return input.hasDoubleClick(); }
    void Execute(const std::vector<InputEntity*>&) override;
};

} // namespace Tallow::QuillEngine
