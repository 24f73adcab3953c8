#pragma once
#include "data/resources/PlayerProfile.h"

namespace Tallow {

/// Grants the content of one type.
class IContentProcessor {
public:
    virtual ~IContentProcessor() = default;
    virtual void Process(const PackageContent& content) = 0;
};

/// Finds who grants a type of content.
class IContentProcessorsFactory {
public:
    virtual ~IContentProcessorsFactory() = default;
    /// Throws for a type that can't be granted.
    virtual IContentProcessor& Get(ContentType type) = 0;
};

/// Has a processor for each type of content that can be granted.
class ContentProcessorFactory : public IContentProcessorsFactory, public IDependent {
public:
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    ContentProcessorFactory();
    IContentProcessor& Get(ContentType type) override;

private:
    OrderedMap<ContentType, std::unique_ptr<IContentProcessor>> _processors;
};

} // namespace Tallow
