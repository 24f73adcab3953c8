/*
 * Shows a level's points as an object that goes away after a set time or at the first press,
 * whichever comes first. The caller sets the count and the picture, then awaits Show, which ends
 * by destroying the object.
 */
#include "events/group/FloatingPoints.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/TaskUtils.h"
#include "platform/scene/Method.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "toolkit/input/BasicInputGesters.h"

namespace Tallow {

REGISTER_COMPONENT(AddBoosterMap);
REGISTER_COMPONENT(AddMedalMap);
REGISTER_METHOD(FloatingPoints, PlayAddMedalSound);

Task<> FloatingPoints::Show() {
    const Handle<SceneObject> object = &Object(); // the icon may go meanwhile
    const auto gestures = DIContainerShell::Container().Resolve<IBasicInputGesters>();
    co_await FirstOf(Seconds(removeTime), TaskUtils::FromEvent(gestures->OnPointerDown));
    if (object) object->Destroy();
}

void FloatingPoints::PlayAddMedalSound() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::EvGoldIconAward);
}

void AddBoosterMap::SetCountAndChip(int count, std::optional<SlotType> chip) {
    SetCount(count);
    if (chip) image->SetSprite(EventPictures::Chip(*chip));
}

// A negative attempt, such as -1, picks the common medal; 0 or more is passed on as it is, so 2
// asks for Medal(2).
void AddMedalMap::SetCountAndMedal(int count, int attempt) {
    SetCount(count);
    image->SetSprite(EventPictures::Medal(attempt < 0 ? EventPictures::CommonMedal : attempt));
}

} // namespace Tallow
