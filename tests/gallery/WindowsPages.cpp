/*
 * Photographs windows and full screens, at rest and in motion. For still pictures OpenForAPicture
 * replaces one window by the next and waits until it is there. Motion goes without those waits,
 * since it wants the opening and closing themselves. AQuestion gives both the same message box,
 * made of text keys.
 */
#include "tests/gallery/Gallery.h"

#include "framework/events/EventsBus.h"
#include "match3/board/HighlightShapeCommand.h"
#include "platform/scene/Template.h"
#include "toolkit/fx/NightRenderer.h"
#include "town/windows/system/SystemWindowsData.h"
#include "ui/screens/Screens.h"
#include "ui/windows/CloseWindowCommand.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

template <class Model, class... Data>
static void OpenForAPicture(Driver& driver, Data... data) {
    // The window before must be gone first, so that no picture shows two. Passing true also closes
    // a popup together with the window under it, as in the page Motion.
    Driver::The<ICloseWindowCommand>().Execute(true);
    driver.AwaitNoWindow();
    Driver::The<IOpenWindowCommand>().Execute<Model>(std::move(data)...);
    driver.AwaitWindow<Model>();
}

static MessageBoxWindowModelData AQuestion() {
    return {"m_box_connection_header",
            "m_box_connection_message",
            "m_box_connection_ok_button",
            "sync_window_cancel_button",
            {},
            {},
            true,
            true};
}

GALLERY_PAGE(System) {
    OpenTown(30);
    OpenForAPicture<MessageBoxWindowModel>(*this, AQuestion());
    Shoot("message");
    OpenForAPicture<SoonWindowModel>(*this);
    Shoot("soon");
    OpenForAPicture<EnableNotificationWindowModel>(*this);
    Shoot("notifications");
    OpenForAPicture<TermOfUseWindowModel>(*this);
    Shoot("information");
    OpenForAPicture<SyncWindowModel>(*this, SyncWindowData{128, 24500, 7, 320});
    Shoot("two farms");
    Tap("Cloud/Choose");
    PlayFor(0.4);
    Shoot("one farm chosen");
    OpenForAPicture<UserNameWindowModel>(*this);
    Shoot("name");
    OpenForAPicture<LocalizationWindowModel>(*this);
    Shoot("languages");
    OpenForAPicture<ReinstallAppWindowModel>(*this);
    Shoot("reinstall");
    for (ConnectionType type : EnumValues<ConnectionType>()) {
        OpenForAPicture<NoConnectionWindowModel>(*this, type);
        Shoot("no " + EnumName(type));
    }
}

GALLERY_PAGE(Motion) {
    Start(7);
    PlayFor(1);
    The<IOpenWindowCommand>().Execute<SoonWindowModel>();
    Film("opens", 0.35, 8);
    // Opened as a popup, so the window below stays and the last film can show both closing.
    The<IOpenWindowCommand>().ExecuteAsPopup<MessageBoxWindowModel>(AQuestion());
    Film("a popup opens", 0.35, 4);
    The<ICloseWindowCommand>().Execute(true);
    Film("both close", 0.25, 4);
}

GALLERY_PAGE(Night) {
    OpenTown(30);
    EventsBus::Publish(SetNightEvent{true});
    PlayFor(3);
    Shoot();
}

GALLERY_PAGE(Screens) {
    Start(7);
    PlayFor(1);
    ShapeMask cells{};
    // Draws a plus of five cells: the first part sets (4,4), (5,4) and (6,4), the second (5,3),
    // (5,4) and (5,5). The middle cell is simply set twice.
    for (size_t x : {4, 5, 6}) cells[x][4] = cells[5][x - 1] = 1;
    CommandsExecuter::Execute<HighlightShapeCommand>(
        HighlightShapeData{.ShapeData = {ShapeType::Shadow, cells, &Find("Field/Cells")}});
    PlayFor(0.5);
    Shoot("highlight");
    CommandsExecuter::Execute<RemoveHighlightingCommand>();

    SceneObject& root = Find("ScreenSpaceUI");
    SceneObject& lock = Instantiate("LockScreen", &root);
    lock.Find("Waiting")->SetActive(true);
    PlayFor(1);
    Shoot("spinner");
    // Taken away before the next screen comes under the same root, or it would still be there in
    // the pictures of the new day.
    lock.Destroy();

    const Task<> showing =
        Instantiate(NewDayScreen::TemplatePath, &root).Get<NewDayScreen>()->ShowAwaitable();
    Film("a new day", 2.6, 8);
    Shoot("morning");
}

} // namespace Tallow
