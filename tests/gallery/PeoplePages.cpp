/*
 * Takes a picture of the people together, then films three clips of each worker, on a rig that is
 * shown once and used for all three.
 */
#include "platform/motion/Skeleton.h"
#include "tests/gallery/Gallery.h"

namespace Tallow {

GALLERY_PAGE(Together) {
    Show("PeopleTogether");
    PlayFor(0.5);
    Shoot();
}

GALLERY_PAGE(Workers) {
    for (const char* worker :
         {"barnaby", "plum", "tom", "iris", "weaver", "trainer", "sweeper", "ned", "mechanic"}) {
        Skeleton& figure = ShowRig(std::string("Workers/") + worker);
        for (const char* clip : {"idle", "working", "appear"}) FilmClip(figure, clip);
    }
}

} // namespace Tallow
