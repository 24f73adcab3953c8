/*
 * Builds and maintains the tree behind the property editor. CreateBaseNode sorts an object's
 * fields into simple ones and child nodes, setters leave marks on nodes for the NodeHelper checks
 * to collect later, and the height functions add up what expanded nodes take. UiHelper decides
 * which fields count as simple and which may be removed or drawn.
 */
#include "data/story/DataNode.h"

#include "data/story/LevelEventData.h"

#include <numeric>

namespace Tallow {

void DataNode::SetDataNodeHeight(int height) {
    _height = height;
    _needsHeight = true;
}

void DataNode::SetSelected(bool isSelected) {
    _isSelected = isSelected;
    _needsHeight = true;
}

DataNode DataNode::Clone() const {
    DataNode clone(BaseObject, Name);
    clone.PrimitiveFields = PrimitiveFields;
    for (const DataNode& node : Nodes) clone.Nodes.push_back(node.Clone());
    clone.Position = Position;
    // Set directly, since SetSelected would leave a height mark on the clone.
    clone._isSelected = _isSelected;
    return clone;
}

DataNode NodeHelper::CreateBaseNode(AnyValue object, std::string name) {
    DataNode node(object, std::move(name));
    // Lists start expanded, which also leaves a height mark; other nodes start collapsed.
    if (object.GetKind() == AnyValue::Kind::List) node.SetSelected(true);
    for (AnyField& field : object.Fields()) {
        if (UiHelper::CheckIfFieldPrimitive(field.Value))
            node.PrimitiveFields.push_back(std::move(field));
        else
            node.Nodes.push_back(CreateBaseNode(field.Value, field.Value.GetTypeName()));
    }
    return node;
}

void NodeHelper::UpdateDataNode(DataNode& existing, const DataNode& fresh) {
    // The nodes aren't rebuilt, so their expansion, heights and marks outlast the new values.
    existing.BaseObject.Set(fresh.BaseObject.Get());
}

bool NodeHelper::CheckIfNeedUpdateNode(DataNode& node) {
    // The search stops at the first mark and takes just that one: two marked nodes answer true on
    // two calls.
    return node.NeedUpdate() || std::ranges::any_of(node.Nodes, CheckIfNeedUpdateNode);
}

bool NodeHelper::CheckIfNeedUpdateHeight(DataNode& node) {
    return node.NeedUpdateHeight() || std::ranges::any_of(node.Nodes, CheckIfNeedUpdateHeight);
}

static int SumOfExpanded(const DataNode& node, int (*heightOf)(const DataNode& node)) {
    // A collapsed node hides its whole subtree, expanded children included.
    if (!node.IsSelected()) return 0;
    return std::accumulate(
        node.Nodes.begin(), node.Nodes.end(), heightOf(node),
        [&](int sum, const DataNode& child) { return sum + SumOfExpanded(child, heightOf); });
}

int NodeHelper::GetAllDataNodesHeight(const DataNode& node) {
    return SumOfExpanded(node, [](const DataNode& own) { return own.DataNodeHeight(); });
}

int NodeHelper::GetAllSelectedElementsHeight(const DataNode& node) {
    return SumOfExpanded(node, [](const DataNode& own) {
        // Two numbers and a vector take 35 + 35 + 50 = 120.
        constexpr int Field = 35, Vector = 50;
        int height = 0;
        for (const AnyField& field : own.PrimitiveFields)
            height += field.Value.GetKind() == AnyValue::Kind::Vector ? Vector : Field;
        return height;
    });
}

// Rests on the order of Kind: the single values must be declared before List.
bool UiHelper::CheckIfFieldPrimitive(const AnyValue& value) { return value.GetKind() < AnyValue::Kind::List; }

bool UiHelper::CanRemoveField(const AnyField& field) {
    return field.Value.GetKind() == AnyValue::Kind::Text && field.Name != "Data";
}

bool UiHelper::CanDrawField(const AnyField& field) {
    switch (field.Value.GetKind()) {
    case AnyValue::Kind::Text: return !field.Value.Get().as_string().empty();
    case AnyValue::Kind::Int:
    case AnyValue::Kind::Enumeration: return true;
    default: return field.Value.GetTypeName() == TypeName<CharacterAnimationName>();
    }
}

} // namespace Tallow
