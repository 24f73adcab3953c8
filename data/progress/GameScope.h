#pragma once
#include <boost/describe.hpp>

namespace Tallow {

/// Which line of levels is being played: the town's or the kitchen's. `Preloader` lies between the two.
enum class GameScope { Simple = 0, CookingEvent = 1, Preloader = 2 };
BOOST_DESCRIBE_ENUM(GameScope, Simple, CookingEvent, Preloader)

/// The base of what has a part for each line of levels and answers from one: the town's at first, and in
/// `Preloader` the one from before.
class GameScopeSwitch {
public:
    GameScope Scope() const { return _scope; }
    void SetScope(GameScope scope) {
        _scope = scope;
        if (scope != GameScope::Preloader) _isEventSelected = scope == GameScope::CookingEvent;
    }

protected:
    template <class Part>
    Part& Selected(Part& main, Part& event) const {
        return _isEventSelected ? event : main;
    }

private:
    GameScope _scope = GameScope::Simple;
    bool _isEventSelected = false;
};

} // namespace Tallow
