#pragma once
#include "data/story/AnyValue.h"

#include <utility>

namespace Tallow {

/// A node of an object's property tree: its simple fields, and a node for each of the others. A list is one
/// node, which is changed as a whole.
class DataNode {
public:
    DataNode(AnyValue object, std::string name) : BaseObject(object), Name(std::move(name)) {}

    AnyValue BaseObject;
    std::string Name;
    std::vector<AnyField> PrimitiveFields;
    std::vector<DataNode> Nodes;
    SerializedVector2 Position;

    /// How much room it takes besides its simple fields.
    int DataNodeHeight() const { return _height; }
    void SetDataNodeHeight(int height);
    /// Whether it is expanded.
    bool IsSelected() const { return _isSelected; }
    void SetSelected(bool isSelected);

    /// Marks of a change, which whoever asks for them takes away.
    bool NeedUpdate() { return std::exchange(_needsUpdate, false); }
    void SetNeedUpdate() { _needsUpdate = true; }
    bool NeedUpdateHeight() { return std::exchange(_needsHeight, false); }

    /// Another tree of the same object, without heights and marks.
    DataNode Clone() const;

private:
    int _height = 0;
    bool _isSelected = false, _needsUpdate = false, _needsHeight = false;
};

namespace NodeHelper {

DataNode CreateBaseNode(AnyValue object, std::string name);
/// Gives the object of a tree the values of another one of its type. What is expanded stays so.
void UpdateDataNode(DataNode& existing, const DataNode& fresh);
/// Takes the first mark that it finds in the tree.
bool CheckIfNeedUpdateNode(DataNode& node);
bool CheckIfNeedUpdateHeight(DataNode& node);
/// The heights of all expanded nodes; those of their simple fields.
int GetAllDataNodesHeight(const DataNode& node);
int GetAllSelectedElementsHeight(const DataNode& node);

} // namespace NodeHelper

/// What the editor may do with a field.
namespace UiHelper {

/// Whether it is one value, and no tree of its own.
bool CheckIfFieldPrimitive(const AnyValue& value);
bool CanRemoveField(const AnyField& field);
bool CanDrawField(const AnyField& field);

} // namespace UiHelper
} // namespace Tallow
