#pragma once
#include "data/progress/GameScope.h"
#include "data/story/LevelEventData.h"
#include "framework/container/Dependency.h"
#include "platform/core/Delegate.h"

namespace Tallow {

/// The level that the player will play next. All zeros until a map has told it.
struct LevelInfoData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    Tallow::LevelType LevelType{};
    int Level = 0;

    std::string ToString() const {
        return Format("(BuildingType: {0}, LevelType{1}, Level: {2})", EnumName(BuildingType),
                      EnumName(LevelType), Level);
    }
};

/// What the start window shows as that level's reward.
struct AdditionalLevelInfoData {
    LevelWindowContentType ContentType = LevelWindowContentType::Default;
    std::string AwardImageName;
};

/// What is known of the next level of one line of levels. It outlives the scenes.
class LevelInfoStore {
public:
    const LevelInfoData& Info() const { return _info; }
    const AdditionalLevelInfoData& AdditionalInfo() const { return _additionalInfo; }
    /// Raised by each `SetInfo`, also when nothing has changed.
    Event<>& InfoUpdated() { return _infoUpdated; }

    void SetInfo(const LevelInfoData& info) {
        _info = info;
        _infoUpdated.Raise();
    }
    void SetAdditionalInfo(AdditionalLevelInfoData info) { _additionalInfo = std::move(info); }

private:
    LevelInfoData _info;
    AdditionalLevelInfoData _additionalInfo;
    Event<> _infoUpdated;
};

/// The town's next level.
class CurrentLevelInfoContainer : public LevelInfoStore {};
/// The kitchen's next level.
class CurrentEventLevelInfoContainer : public LevelInfoStore {};

/// The next level of the line that is being played. A subscription stays with the line it was made in.
class CurrentLevelInfoContainerWrapper : public GameScopeSwitch, public IDependent {
public:
    const LevelInfoData& Info() const { return Store().Info(); }
    const AdditionalLevelInfoData& AdditionalInfo() const { return Store().AdditionalInfo(); }
    Event<>& InfoUpdated() { return Store().InfoUpdated(); }
    void SetInfo(const LevelInfoData& info) { Store().SetInfo(info); }
    void SetAdditionalInfo(AdditionalLevelInfoData info) { Store().SetAdditionalInfo(std::move(info)); }

private:
    LevelInfoStore& Store() const { return Selected<LevelInfoStore>(*MainInfo, *EventInfo); }

    Dependency<CurrentLevelInfoContainer> MainInfo{this};
    Dependency<CurrentEventLevelInfoContainer> EventInfo{this};
};

} // namespace Tallow
