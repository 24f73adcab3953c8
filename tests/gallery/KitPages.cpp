/*
 * Shows the building pieces of the interface, the native dialog with one and with three buttons,
 * and the raccoon's walk.
 */
#include "platform/system/NativeDialog.h"
#include "tests/gallery/Gallery.h"

namespace Tallow {

GALLERY_PAGE(Pieces) {
    Show("KitPieces");
    Shoot();
}

GALLERY_PAGE(NativeDialog) {
    Start(1);
    PlayFor(1);
    NativeDialog::Show("No connection", "The post isn't getting through. Try again in a moment.", {{"OK"}});
    Film("appears", 0.3, 8);
    Shoot("one button");
    // Answered before the next one is shown, so the two don't meet.
    Answer("OK");

    std::string letter;
    // Five copies of the sentence, to make the dialog run out of room.
    for (int i = 0; i < 5; ++i)
        letter += "A long message makes the sheet grow, until its letters have to shrink. ";
    NativeDialog::Show("Enjoying Tallowmere?", letter, {{"Rate"}, {"Remind me later"}, {"No, thanks"}});
    PlayFor(0.5);
    Shoot("three buttons");
}

GALLERY_PAGE(Rig) {
    Skeleton& raccoon = ShowRig("raccoon");
    FilmClip(raccoon, "walk");
}

} // namespace Tallow
