/*
 * Gives a test a player in a known state: preferences are wiped, fixed starting data goes into the
 * registry, and a fresh container is filled with the services. Start registers those services and
 * loads the save. Restart puts a new container in place and runs Start again on reloaded
 * preferences, so a test sees only what was persisted.
 */
#pragma once
#include "data/economy/PaymentContentService.h"
#include "data/resources/LivesUpdater.h"
#include "framework/container/Container.h"
#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Preferences.h"
#include "tests/data/BuiltInPacks.h"

#include <gtest/gtest.h>

namespace Tallow {

/// The services around a new player with 500 gold and 5 lives, on a stepped clock, in a container of their
/// own.
class PlayerServices : public testing::Test {
protected:
    PlayerServices() {
        Clock::UseSteps();
        Preferences::DeleteAll();
        DataHolder::Instance().SetData(
            DefaultUserData{{{"level", 1}, {"gold", 500}, {"lives_count", 5}, {"max_lives_count", 5}}, {}});
        Start();
        // Done in the first run only: Restart leaves it out, so that the loaded save stands.
        user->SetDefaultUserData();
    }
    /// Ends the run and begins the next one.
    void Restart() {
        // The old services go with their container, so user is stale from here until Start fetches
        // it again.
        Services = std::make_unique<Container>();
        Preferences::Reload();
        Start();
    }
    template <class T>
    Reference<T> Get() {
        return Services->Resolve<T>();
    }

    // Declared before Services and so destroyed after it: the registry is reloaded once the
    // services are gone.
    BuiltInPacks packs;
    std::unique_ptr<Container> Services = std::make_unique<Container>();
    UserDataContainer* user = nullptr;

private:
    struct Garden : ICurrentBuilding {
        BuildingType GetBuildingType() const override { return BuildingType::Gardenbed; }
    };
    void Start() {
        Services->RegisterSingleton<UserDataContainer>();
        Services->RegisterSingleton<InfinityLivesHolder>();
        Services->RegisterSingleton<PlayerProfile>();
        Services->RegisterSingleton<TimerManager>();
        Services->RegisterSingleton<LivesUpdater>();
        Services->RegisterSingleton<IContentProcessorsFactory, ContentProcessorFactory>();
        Services->RegisterSingleton<ICurrentBuilding, Garden>();
        Services->RegisterSingleton<AdditionalContentProvider>();
        Services->RegisterType<IGameContentService, GameContentService>();
        Services->RegisterSingleton<PackageContents>();
        Services->RegisterType<PaymentContentService>();
        user = Get<UserDataContainer>().Get();
        user->LoadDataFromSave();
    }
};

} // namespace Tallow
