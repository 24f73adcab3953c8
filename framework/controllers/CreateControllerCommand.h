#pragma once
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// Makes controllers ready to be added to a parent, which starts them.
class CreateControllerCommand {
public:
    template <class T>
    std::shared_ptr<T> Create() const {
        auto controller = std::make_shared<T>();
        controller->Initialize();
        return controller;
    }
    /// With data that its `OnInitialize` already sees.
    template <class T, class P>
    std::shared_ptr<T> Create(P data) const {
        auto controller = std::make_shared<T>();
        controller->SetData(std::move(data));
        controller->Initialize();
        return controller;
    }
};

} // namespace Tallow
