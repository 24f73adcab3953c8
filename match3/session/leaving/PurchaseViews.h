#pragma once
#include "data/economy/PaymentConfig.h"
#include "match3/session/hud/GoalsView.h"

namespace Tallow {

/// What is left of each goal, as the level's panel has counted it.
class PurchaseGoalsView : public Component {
public:
    void Init(const GoalsView::Goals& goals);

private:
    Field<TemplateOf<GoalInfoView>> _infoView{this, "InfoView"};
};

/// One thing that comes with extra moves.
class PurchaseItemView : public Component {
public:
    void Init(const StepsContent& item, bool withPlus);

private:
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<Text>> _counter{this, "Counter"};
    Field<Handle<SceneObject>> _plusRoot{this, "Plus"};
};

/// All of them in a row, with plus signs between.
class PurchasedItemsContainer : public Component {
public:
    void Init(const std::vector<StepsContent>& items);

private:
    Field<TemplateOf<PurchaseItemView>> _itemView{this, "ItemView"};
};

} // namespace Tallow
