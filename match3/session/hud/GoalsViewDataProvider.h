#pragma once
#include "data/config/packs/BuildingViewData.h"
#include "data/town/BuildingsContainer.h"
#include "engine/model/Records.h"
#include "match3/session/M3GameDetails.h"
#include "platform/graphics/Sprite.h"

namespace Tallow {

/// A goal of a level, with its icon.
struct GoalViewData {
    QuillEngine::GameMode GameMode{};
    int Id = 0;
    std::shared_ptr<const Tallow::Sprite> Sprite;
    int Count = 0;
    bool IsGrowing = false;
};

/// The goals of a level as panels and windows show them.
class IGoalsViewDataProvider {
public:
    virtual ~IGoalsViewDataProvider() = default;
    virtual void Init(const std::vector<QuillEngine::GoalData>& goals) = 0;
    virtual const std::vector<GoalViewData>& Data() const = 0;
};

/// Gives each goal the picture that the thing has on the boards of one building.
class BaseGoalsViewDataProvider : public IGoalsViewDataProvider, public IDependent {
public:
    void Init(const std::vector<QuillEngine::GoalData>& goals) override;
    const std::vector<GoalViewData>& Data() const override { return _data; }

protected:
    void SetBuildingType(BuildingType building);

private:
    Dependency<Tallow::BuildingsContainer> BuildingsContainer{this};
    std::string GetSpriteName(const QuillEngine::GoalData& goal) const;

    BuildingType _buildingType = BuildingType::None;
    OrderedMap<SlotColor, std::string> _views;
    std::vector<GoalViewData> _data;
};

/// The goals that the engine has reported for the running level.
class Match3GoalsViewDataProvider : public BaseGoalsViewDataProvider {
public:
    void Init(const std::vector<QuillEngine::GoalData>& goals) override;

private:
    Dependency<Tallow::M3GameDetails> M3GameDetails{this};
};

} // namespace Tallow
