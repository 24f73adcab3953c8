/*
 * Shows Hazel's figure and portrait in her moods and films her clips. The two filming pages fix
 * one area around her and frame it once before their loops, so the strips of a page share a scale
 * and can be compared.
 */
#include "platform/motion/Skeleton.h"
#include "platform/scene/SceneObject.h"
#include "tests/driver/Sight.h"
#include "tests/gallery/Gallery.h"

namespace Tallow {

namespace {

constexpr std::array HazelsMoods{"friendly", "happy", "surprised", "sad", "sly"};

// Shifts an area given relative to her position into the world: with her at x 100, a reach from
// -55 starts at 45.
Rect AroundHazel(const Skeleton& hazel, const Rect& reach) {
    const glm::vec2 place = hazel.Object().Position();
    return {place.x + reach.x, place.y + reach.y, reach.width, reach.height};
}

} // namespace

GALLERY_PAGE(Moods) {
    Skeleton& hazel = *Show("Hazel/Figure").Get<Skeleton>();
    for (const char* mood : HazelsMoods) {
        hazel.SetClip(mood, true);
        PlayFor(0.5);
        Shoot(mood, hazel.Object());
    }
}

GALLERY_PAGE(Portrait) {
    Skeleton& hazel = *Show("Hazel/Portrait").Get<Skeleton>();
    const Rect reach = AroundHazel(hazel, {-340, 0, 700, 760});
    Frame(reach);
    // A std::string, because "_talk" is joined to it; two character pointers can't be added.
    for (std::string mood : HazelsMoods) {
        hazel.SetClip(mood + "_talk", true);
        PlayFor(0.95); // she is about to blink
        FilmArea(mood, *Sight::OnScreen(reach, hazel.Object()), 0.98, 8);
    }
}

GALLERY_PAGE(Clips) {
    Skeleton& hazel = *Show("Hazel/Figure").Get<Skeleton>();
    const Rect reach = AroundHazel(hazel, {-55, -12, 170, 215}); // with her tools and jumps
    Frame(reach);
    for (const char* clip : {"idle", "02_crosshands", "03_hand_on_waist", "04_hands_in_pockets",
                             "choose_decor", "pointing", "like", "greeting", "cheering", "walking",
                             "carrying", "watering", "feeding", "picking", "hammering", "log_working"}) {
        hazel.SetClip(clip, true);
        // Lasts the full clip, so the last of the 12 pictures shows its end.
        FilmArea(clip, *Sight::OnScreen(reach, hazel.Object()), hazel.ClipDuration(clip), 12);
    }
}

} // namespace Tallow
