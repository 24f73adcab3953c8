#pragma once
#include "data/economy/ContentProcessorFactory.h"

namespace Tallow {

/// The one door through which every reward and purchase reaches the player.
class IGameContentService {
public:
    virtual ~IGameContentService() = default;
    /// Grants the content and saves.
    virtual void AddContent(const PackageContent& content) = 0;
    /// The same, and notes where it came from.
    virtual void AddContentWithSource(const PackageContent& content, std::string_view source,
                                      std::string_view achievementId = "", std::string_view packId = "",
                                      std::string_view price = "") = 0;
};

/// Tells the bus of a grant, has its processor make it, and saves.
class GameContentService : public IGameContentService, public IDependent {
public:
    Dependency<IContentProcessorsFactory> ContentProcessorsFactory{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    void AddContent(const PackageContent& content) override;
    void AddContentWithSource(const PackageContent& content, std::string_view source,
                              std::string_view achievementId, std::string_view packId,
                              std::string_view price) override;
};

} // namespace Tallow
