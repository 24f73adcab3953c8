#pragma once
#include "data/economy/PackageContent.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Tallow {

/// "x3", or the hours of endless lives.
std::string TextOfCount(ContentType type, int count);

/// One thing of a package: its picture and its count.
class ItemContentView : public Component {
public:
    void SetContent(const PackageContent& content);

private:
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<Text>> _count{this, "Count"};
};

/// The same as one of an offer's slots.
using OfferContentItem = ItemContentView;

/// All but the gold.
std::vector<PackageContent> GoodsOf(std::vector<PackageContent> content);
/// Spare slots are hidden; too few are an error.
void FillSlots(const std::vector<Handle<OfferContentItem>>& slots, const std::vector<PackageContent>& goods);

/// The goods of a big tile, in two columns; an odd one stands in the middle.
class BankItemContentContainer : public Component {
public:
    /// `index` is the tile's place in its strip.
    void Draw(const std::vector<PackageContent>& content, int index);

private:
    Field<std::vector<int>> _packageOffset{this, "PackageOffset"}; // the left padding at each place
    std::vector<Handle<ItemContentView>> _views;
};

} // namespace Tallow
