#pragma once
#include "data/config/packs/CharacterLayerPositionOnBuildings.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/town/BuildingsContainer.h"
#include "platform/motion/Animator.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/SerializableDictionary.h"
#include "toolkit/input/Clickable.h"
#include "toolkit/skeletons/ISkeletonAnimationHolder.h"
#include "toolkit/skeletons/SkeletonAnimationTransition.h"
#include "town/map/characters/CharacterEvents.h"

namespace Tallow {

class DecorationController;
class MapCharactersContainer;

enum class MapCharacterAnimationType { Idle, Happy, LogWorking, Walking, Greeting, ChooseDecor };
BOOST_DESCRIBE_ENUM(MapCharacterAnimationType, Idle, Happy, LogWorking, Walking, Greeting, ChooseDecor)

using AnimationsContainer = SerializableDictionary<MapCharacterAnimationType, SkeletonAnimationClipData>;

enum class LayerType { Default, Decoration, Work };

/// The building and the kind of place that decide a character's drawing order.
struct CharacterLayerData {
    Tallow::BuildingType BuildingType = Tallow::BuildingType::None;
    Tallow::LayerType LayerType = Tallow::LayerType::Default;
};

/// Knows the exceptions to the rule that a character is drawn at order 0, sorted by her foot.
class CharacterLayerManager {
public:
    CharacterLayerManager();
    int GetLayer(const CharacterLayerData& data, int level) const;

private:
    std::vector<LayerPositionOnLevels> _buildings;
};

/// A figure that lives in the town. She doesn't walk there: `CharacterMover` lets her vanish and appear.
class MapCharacter : public Component, public IDependent, public IClickable, public ISkeletonAnimationHolder {
public:
    MapCharacter();

    /// For one whose feet are there: where the camera looks, and where the tail of her bubble ends.
    static glm::vec3 CameraPositionAt(glm::vec3 feet) { return feet + glm::vec3(0, 100, 0); }
    static glm::vec2 SpeechPositionAt(glm::vec2 feet) { return feet + glm::vec2(20, 175); }

    Skeleton* SkeletonAnimation() const override { return _skeleton.Value.Get(); }
    const AnimationsContainer& Animations() const { return *_animations; }
    glm::vec3 Position() const { return Object().Position(); }
    glm::vec3 CameraPosition() const { return CameraPositionAt(Position()); }
    bool FlippedX() const { return Object().LocalScale().x < 0; }
    bool Visible() const { return _visible; }

    void Show() { SetVisible(true); }
    void Hide() { SetVisible(false); }
    /// Ends when she has vanished; at once if she is hidden.
    Task<> HideAwaitable();

    /// Her depth follows from her foot, whatever the z.
    void SetPosition(glm::vec3 position);
    void SetFlipX(bool flipped);
    /// `Default` stands for the building of the player's level, whichever is named.
    void SetCharacterLayer(BuildingType building, LayerType layer);

    void OnClick(glm::vec2) override;
    void OnCreated() override;

private:
    void SetVisible(bool visible);

    Field<CharacterType> _type{this, "Type"};
    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<Handle<Skeleton>> _skeleton{this, "Skeleton"};
    Field<AnimationsContainer> _animations{this, "Animations"};

    Dependency<MapCharactersContainer> Characters;
    Dependency<DecorationController> Decorations;
    Dependency<CurrentLevelInfoContainerWrapper> CurrentLevel{this};
    Dependency<BuildingsContainer> Buildings{this};

    CharacterLayerData _data;
    bool _visible = true, _isBuildingOnProgress = false;
    Subscription _decorationShown, _progress;
};

/// The characters of the town, one of a type. Each enters itself when it wakes.
class MapCharactersContainer {
public:
    void Add(CharacterType type, MapCharacter& character);
    /// None if the town has no such one.
    MapCharacter* GetCharacter(CharacterType type) const { return _characters.ValueOr(type, nullptr).Get(); }
    /// The same where that is an error.
    MapCharacter& Get(CharacterType type) const;

private:
    OrderedMap<CharacterType, Handle<MapCharacter>> _characters;
};

} // namespace Tallow
