#pragma once
#include "data/resources/PlayerProfile.h"

namespace Tallow {

/// Grants the content of one type.
class IContentProcessor {
public:
    virtual ~IContentProcessor() = default;
    virtual void Process(const PackageContent& content) = 0;
};

class IContentProcessorsFactory {
public:
    virtual ~IContentProcessorsFactory() = default;
    /// Throws for a type that can't be granted.
    virtual IContentProcessor& Get(ContentType type) = 0;
};

class ContentProcessorFactory : public IContentProcessorsFactory, public IDependent {
public:
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    ContentProcessorFactory();
    IContentProcessor& Get(ContentType type) override;

private:
    OrderedMap<ContentType, std::unique_ptr<IContentProcessor>> _processors;
};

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
