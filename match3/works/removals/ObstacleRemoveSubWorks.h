#pragma once
#include "match3/works/removals/BaseDestroyWork.h"

/// The removals that no blast has caused.
namespace Tallow {

/// An ordinary match: all goes at once, as soon as the last chip has come to rest.
class DefaultRemoveSubWork : public BaseRemoveSubWork {
public:
    using BaseRemoveSubWork::BaseRemoveSubWork;
    Task<> Remove() override;

private:
    bool IsReady() const;
    void PlayMatchSound() const;
};

/// An item drops into its basket.
class BasketRemoveSubWork : public BaseRemoveSubWork {
public:
    using BaseRemoveSubWork::BaseRemoveSubWork;
    Task<> Remove() override;
    Task<> Finish() override { co_return; }
};

/// A pig takes a chip.
class PigRemoveSubWork : public BaseRemoveSubWork {
public:
    using BaseRemoveSubWork::BaseRemoveSubWork;
    Task<> Remove() override;
    Task<> Finish() override { co_return; }
};

/// The parts of a mouse's burrow fall in, one after another.
class MouseRemoveSubWork : public BaseRemoveSubWork {
public:
    using BaseRemoveSubWork::BaseRemoveSubWork;
    Task<> Remove() override;
};

/// Snails go together, once all of them rest.
class SnailRemoveSubWork : public BaseRemoveSubWork {
public:
    using BaseRemoveSubWork::BaseRemoveSubWork;
    Task<> Remove() override;

private:
    bool IsReady() const;
};

} // namespace Tallow
