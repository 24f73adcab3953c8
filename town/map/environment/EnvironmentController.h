#pragma once
#include "data/town/BuildingsContainer.h"
#include "town/map/buildings/BuildingEvents.h"
#include "town/map/environment/AmbientSounds.h"
#include "town/map/environment/DayNight.h"
#include "town/map/land/TreesAnimation.h"
#include "town/map/lockers/LockerAreas.h"

namespace Tallow {

/// The sprites below it stand where a stage of a building will spread.
class BuildingEnvironmentPlaceholder : public Component {
public:
    std::vector<Handle<Renderer>> Objects() const;
    /// Lets the pieces shrink away, unless they are gone or going.
    void FadeOut();

    Field<std::shared_ptr<Material>> PlaceholderDisablingMaterial{
        this, "PlaceholderDisablingMaterial", Material::Load("Materials/LevelUpDisappear")};

private:
    bool _hasFaded = false;
};

/// The valley around the buildings. It is hidden until `Init`, and from then on clears away what they
/// outgrow.
class EnvironmentController : public Component, public IDependent {
public:
    /// By the stage that removes them; some may be none.
    using Placeholders = std::vector<Handle<BuildingEnvironmentPlaceholder>>;

    void Init();
    Placeholders GetEnvironmentObjects(BuildingType type) const { return _environmentObjects->Get(type); }

    void OnCreated() override { Object().SetActive(false); }

private:
    void OnBuild(const BuildingBuildEvent& event);
    void OnSilentBuild(const BuildingSilentBuildEvent& event);
    void OnHideLocker(const HideLockerEvent& event);

    Dependency<BuildingsContainer> Buildings{this};
    Dependency<LockersContainer> Lockers{this};
    Dependency<LightRaysEffectController> LightRays{this};
    Field<SerializableDictionary<BuildingType, Placeholders>> _environmentObjects{this, "EnvironmentObjects"};
    Field<LockerObjectsDictionary> _lockerObjects{this, "LockerObjects"};
    Field<Handle<TreesAnimationController>> _trees{this, "TreesAnimationController"};
    Field<std::vector<Handle<AmbientSoundController>>> _soundControllers{this, "SoundControllers"};
};

} // namespace Tallow
