#pragma once
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// Something in the town that steps out of sight while a window is open.
class IAutoShowingObject {
public:
    virtual ~IAutoShowingObject() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};

class AutoShowingObjectsContainer {
public:
    void Add(IAutoShowingObject& object) { _container.emplace_back(&object); }
    void Remove(IAutoShowingObject& object) { std::erase(_container, Handle(&object)); }
    bool Contains(IAutoShowingObject& object) const {
        return std::find(_container.begin(), _container.end(), Handle(&object)) != _container.end();
    }
    std::vector<Handle<IAutoShowingObject>> Container() const { return _container; }

private:
    std::vector<Handle<IAutoShowingObject>> _container;
};

/// Hides them when a window opens, and shows them shortly after any has closed.
class AutoShowingObjectsController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _opening.End(), _closing.End(); }
    void OnDispose() override {}
    Task<> ShowSoon();

    Dependency<AutoShowingObjectsContainer> Objects{this};
    Subscription _opening, _closing;
};

} // namespace Tallow
