#include "framework/container/DroppedServices.h"
#include "platform/core/OrderedMap.h"

namespace Tallow {

/// Services and all that they hold, each with the holders known here. One that has more holders than that is
/// used from outside, and so is all that it holds.
class DroppedServices::Graph {
public:
    explicit Graph(const std::vector<AnyReference>& roots) {
        for (const AnyReference& root : roots) Count(root);
        for (auto& [dependent, node] : _nodes)
            if (node.Object.use_count() > node.Holders) MarkUsed(dependent);
    }

    bool IsUsed(IDependent* service) const {
        const Node* node = _nodes.TryGet(service);
        return node && node->IsUsed;
    }

    /// Takes their dependencies from the unused services that are still there.
    void CutCircles() const {
        for (const auto& [dependent, node] : _nodes) {
            auto alive = node.IsUsed ? nullptr : node.Object.lock();
            if (!alive) continue;
            for (DependencyBase* dependency : dependent->_dependencies)
                std::exchange(dependency->_reference, {});
        }
    }

private:
    struct Node {
        std::weak_ptr<void> Object;
        long Holders = 0;
        bool IsUsed = false;
    };

    void Count(const AnyReference& held) {
        if (!held.Dependent || held.Alive) return; // objects of scenes end with their scene
        bool isNew = _nodes.TryAdd(held.Dependent, {held.Object});
        ++_nodes[held.Dependent].Holders;
        if (isNew)
            for (DependencyBase* dependency : held.Dependent->_dependencies) Count(dependency->_reference);
    }

    void MarkUsed(IDependent* service) {
        Node* node = _nodes.TryGet(service);
        if (!node || std::exchange(node->IsUsed, true)) return;
        for (DependencyBase* dependency : service->_dependencies) MarkUsed(dependency->_reference.Dependent);
    }

    OrderedMap<IDependent*, Node> _nodes;
};

void DroppedServices::Add(const AnyReference& service) {
    auto isSame = [&](const AnyReference& known) { return known.Object == service.Object; };
    if (service.Object && std::ranges::none_of(_services, isSame)) _services.push_back(service);
}

void DroppedServices::ReleaseUnused() {
    Graph graph(_services);
    for (const AnyReference& service : std::exchange(_services, {}))
        if (graph.IsUsed(service.Dependent)) _services.push_back(service);
    graph.CutCircles(); // the others have ended by now, with all that they depend on in place
}

} // namespace Tallow
