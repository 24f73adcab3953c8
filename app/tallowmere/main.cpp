#include "analytics/notifications/LocalNotificationScheduler.h"
#include "app/Application.h"
#include "app/CommandLine.h"
#include "app/ReportsToOwner.h"
#include "devtools/match3/ReplayFile.h"
#include "framework/core/DebugBuild.h"
#include "framework/logging/LogIniter.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/graphics/Sprite.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/textures/AtlasPage.h"
#include "server/api/DeviceStorage.h"
#include "server/transport/DefaultServerSettings.h"

#include <csignal>
#include <iostream>
#include <malloc.h>
#include <sys/stat.h>
#include <unistd.h>

using namespace Tallow;

/// Before the log, which lies in it.
static void RequireDataFolder() {
    auto refusal = [](const std::filesystem::path& folder) {
        return Exception("Can't write in " + folder.string());
    };
    try {
        if (access(Files::DataFolder().c_str(), W_OK | X_OK) != 0) throw refusal(Files::DataFolder());
    } catch (const std::filesystem::filesystem_error& error) {
        throw refusal(error.path1());
    }
    Files::LockDataFolder();
}

/// It goes after all that writes at the end of the process.
static void UseThrowawayDataFolder() {
    static std::string folder = std::filesystem::temp_directory_path() / "tallowmere-XXXXXX";
    if (!mkdtemp(folder.data())) throw Exception("Can't make " + folder);
    Files::SetDataFolder(folder);
    std::atexit([] {
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
    });
}

static void OpenWindow() {
    Window::Open({.fitsDesktop = true});
    if (auto icon = FindSprite("window_icon")) { // alone on its page
        const Picture page = Picture::Load(dynamic_cast<AtlasPage&>(*icon->texture).File());
        Window::SetIcon(page.Part({icon->rect.x, float(page.size.y) - icon->rect.Top()}, icon->rect.Size()));
    }
}

int main(int count, char** arguments) try {
    const auto line = CommandLine::Read({arguments + 1, arguments + count});
    if (line.WantsHelp) {
        std::cout << CommandLine::Help;
        return 0;
    }
    std::optional<QuillEngine::GameSessionLogger> replay;
    if (line.Replay) replay = ReadReplay(*line.Replay);
    if (replay) DebugBuild::Set(true);
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // what loading a picture needs for a moment goes back to the system
    if (line.Town || line.Level || replay) UseThrowawayDataFolder();
    RequireDataFolder();
    umask(077);
    KeepReportsToOwner();
    std::signal(SIGXFSZ, SIG_IGN); // a file that may not grow is a save to be made later, not the end
    SetUpLog();
    Preferences::Reload(); // a file that can't be opened ends the start here,
    DeviceStorage();       // and so does this one
    // The sandbox lives while the pipe to it is open: a browser that is started from here must not hold it.
    close_range(STDERR_FILENO + 1, ~0u, CLOSE_RANGE_CLOEXEC);
    if (!line.IsOffline) DefaultServerSettings::Choose(line.Sandbox);
    OpenWindow();
    LocalNotificationScheduler::OpenedFrom = line.Notification;
    Application::ExpectGuest(line.Town || line.Level);
    if (line.Town)
        Application::ShowTown(line.Town);
    else if (replay)
        Application::OfferReplay(*replay);
    else if (line.Level)
        Application::Start(line.Level);
    else
        Application::Boot();
    Window::Run();
    Application::Quit();
    Window::Close();
    if (Application::Failure()) std::rethrow_exception(Application::Failure());
} catch (const std::exception& error) {
    const std::string_view why = error.what();
    std::cerr << "Tallowmere can't start. " << why.substr(0, why.find('\n')) << "\n";
    if (Application::Failure())
        std::cerr << "One of the game's own files may be damaged: 'git restore assets' and deleting the\n"
                     "folder build mend that. Your progress is safe.\n";
    return 1;
}
