/*
 * Runs the whole game inside a test, on a stepped clock, with fixed seeds and a data folder of its
 * own, so that a script plays out the same each time. Launch sets up the device, the server and
 * the window before it starts the game; Quit and Kill both end it through EndRun and differ in
 * what is left on disk. Changes to the data folder or the player need a game that isn't running,
 * so those methods quit it first. The constructor replaces global state that the destructor puts
 * back.
 */
#include "tests/driver/Driver.h"

#include "app/Application.h"
#include "app/player/StoryPast.h"
#include "data/economy/ScriptedStore.h"
#include "data/progress/AppModel.h"
#include "data/state/UserDataContainer.h"
#include "devtools/match3/ReplayFile.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/RunningStep.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/DeviceInfo.h"
#include "framework/localization/LocalizationService.h"
#include "platform/core/Files.h"
#include "platform/core/GameRun.h"
#include "platform/core/Preferences.h"
#include "platform/core/Random.h"
#include "platform/graphics/Window.h"
#include "platform/interface/Touch.h"
#include "platform/scene/Scenes.h"
#include "platform/system/Browser.h"
#include "server/sync/DataVersionController.h"
#include "server/transport/DefaultServerSettings.h"
#include "tests/driver/TestSandbox.h"

namespace Tallow {
namespace fs = std::filesystem;
namespace {

/// A device that is always online and knows nothing of the machine that the script runs on.
DeviceInfo InfoOf(const Device& device) {
    using enum SystemLanguage;
    // In the order of LocalizationLanguage, whose value is the index; a new language has to be
    // added at the same place here.
    constexpr SystemLanguage Languages[] = {English, Russian, Spanish, French, Italian, German};
    return {.Language = Languages[size_t(device.Language)],
            .Name = "Driver",
            .Dpi = 160,
            .IsOnline = [] { return true; },
            .IsCellular = [] { return false; },
            .Model = "Driver's phone",
            .OperatingSystem = "Stepped 1.0",
            .ProcessorType = "Clockwork",
            .ProcessorCount = 1,
            .MemorySize = 1024};
}

void OpenDataFolder(const fs::path& folder) {
    // The preferences are held in memory, so they are read again whenever the folder changes.
    Files::SetDataFolder(folder);
    Preferences::Reload();
}

std::string ErrorOfBrokenStep(const std::string& name) { return "The driver broke " + name; }

} // namespace

Driver::Driver(Tallow::Device device)
    : Device(device), _dataFolderBefore(Files::DataFolder()), _home(_dataFolderBefore / "driver"),
      _assetsBefore(Files::AssetFolders()) {
    Application::Quit(); // whatever earlier tests have left
    Clock::UseSteps();
    SetTimeZone({});
    AppModel::Seed = 1;
    Random::Looks() = Random(1);
    if (const char* folder = getenv("TALLOWMERE_FRAMES")) fs::create_directories(_frames = folder);
    Complaints.Allow("payments == null");   // of a town that hasn't met its server
    Complaints.Allow("StartLevel level: "); // so each start from a window is marked in the log

    auto assets = _assetsBefore;
    // In front of the real folders, so that a file from UseAsset takes the place of the game's
    // own.
    assets.insert(assets.begin(), _home / "assets");
    Files::SetAssetFolders(assets);
    UseDataFolder("first");

    _listening.push_back(
        Browser::Opened().Subscribe([this](const std::string& address) { _addresses.push_back(address); }));
    _listening.push_back(RunningStep::Begins().Subscribe([this](const std::string& name) {
        // The name is erased before the exception, so a step breaks once and then runs normally.
        if (std::erase(_stepsToBreak, name)) throw Exception(ErrorOfBrokenStep(name));
    }));
}

Driver::~Driver() {
    // Guarded, because an exception that leaves a destructor would end the process, and the global
    // state below still has to be put back.
    Guarded("Quitting", [this] { Quit(); });
    AppModel::Seed.reset();
    DefaultServerSettings::ChooseNone();
    SetTimeZone({});
    Files::SetAssetFolders(_assetsBefore);
    OpenDataFolder(_dataFolderBefore);
    // Last, as the game's files lie in it until the folder before is back.
    fs::remove_all(_home);
}

void Driver::Launch(const std::function<void()>& start) {
    if (_isRunning) Fail("The game runs already");
    _isRunning = true;
    DeviceInfo::Current() = InfoOf(Device);
    ServerTime::Init(DateTimeExtensions::ToIntDate(Clock::UtcNow()));
    DefaultServerSettings::ChooseNone();
    // The sandbox counts only if it exists by now, so a script has to ask for Sandbox() before it
    // starts the game.
    if (!Device.StartsOffline) DefaultServerSettings::Choose(_sandbox ? _sandbox->Address() : "");
    Window::Open({.size = Device.Screen.Size,
                  .insets = Device.Screen.Insets,
                  .isDrawing = Device.CanDraw || !_frames.empty()});
    Window::SetHidden(true); // only frames that are looked at are drawn
    start();
    Await("the first scene", [] { return !Scenes::Active().Name().empty(); });
}

void Driver::Start() {
    Note("Start");
    Launch([] { Application::Start({}); });
}

void Driver::Start(int level) {
    Note(Format("Start in level {0}", level));
    // Unless the script wants the lessons, they are dropped before the launch, so that they don't
    // get in the way of the board.
    if (!TakesLessons) DropScripts();
    Launch([&] { Application::Start(level); });
    AwaitBoard();
}

void Driver::OfferReplay(const fs::path& file) {
    Note("Offer the replay of " + file.filename().string());
    Launch([&] { Application::OfferReplay(ReadReplay(file)); });
}

void Driver::EndRun() {
    _isRunning = false;
    _hush.End();
    _madeForScripts.clear();
    Application::Quit();
    Window::Close();
    Touch::Reset();
    Clock::SetTimeScale(1);
}

void Driver::Quit() {
    // Does nothing without a running game, so callers needn't check.
    if (!_isRunning) return;
    Note("Quit");
    EndRun();
    // Saved and read again, so that the next start sees what is on disk and nothing else.
    Preferences::Save(); // as the end of the process does
    Preferences::Reload();
}

void Driver::Kill() {
    Note("Kill");
    // The game has to end in order to leave this process, but whatever it writes meanwhile is taken back.
    const fs::path folder = Files::DataFolder(), remains = _home / "remains";
    fs::copy(folder, remains, fs::copy_options::recursive);
    // Offline before the end, so that the dying game can't send the server what a killed one
    // wouldn't have sent.
    DeviceInfo::Current().IsOnline = [] { return false; };
    EndRun();
    // The folder goes back to its state before the kill. The copy can take its name only once the
    // old one is gone, and the preferences are read again to forget those that were never saved.
    fs::remove_all(folder);
    fs::rename(remains, folder);
    OpenDataFolder(folder);
}

void Driver::Restart() {
    Quit();
    Start();
}

void Driver::UseDataFolder(const std::string& name) {
    // Quits first, so that the running game's preferences are still saved in the old folder.
    Quit();
    OpenDataFolder(_home / "data" / name);
}

/// He has had the chest, the question for stars and today's bonus: a script that wants one takes that back.
void Driver::PreparePlayer(int level, const std::function<void(UserDataContainer&)>& change) {
    Quit();
    Note(Format("Prepare a player of level {0}", level));
    ServerTime::Init(DateTimeExtensions::ToIntDate(Clock::UtcNow()));
    {
        UserDataContainer player;
        player.LoadDataFromSave();
        // A folder that already has a player keeps him; defaults are set just for an empty one.
        if (player.playerData.Properties().empty()) player.SetDefaultUserData();
        player.generalData.SetGdprAccept(true);
        player.playerData.SetProperty(GamePropertyNames::Level, level);
        SkipLessons(player);
        StoryPast::SettleGreetings(player);
        // After the preparations and before the save, so that a script can take back any of them.
        if (change) change(player);
        player.SaveData(UserDataContainer::All);
        if (DataVersionController versions; versions.IsRegistration()) versions.CreateData();
    }
    GameRun::End();
}

void Driver::UseAsset(const fs::path& name, std::string_view content) {
    Files::Write(_home / "assets" / name, content);
}

UserDataContainer& Driver::Player() { return The<UserDataContainer>(); }

int Driver::Gold() { return Player().playerData.GetProperty(GamePropertyNames::Gold); }

// Throws std::bad_cast if the game runs with another store.
ScriptedStore& Driver::Store() { return dynamic_cast<ScriptedStore&>(The<IStore>()); }

TestSandbox& Driver::Sandbox() {
    if (_sandbox) return *_sandbox;
    for (const char* routine : TestSandbox::RoutineWarnings) Complaints.Allow(routine);
    _sandbox = std::make_unique<TestSandbox>();
    return *_sandbox;
}

void Driver::AllowServerErrors() {
    for (const char* caller : TestSandbox::Callers) Complaints.Allow(Format("{0}: ", caller));
}

void Driver::Pass(std::chrono::seconds time) {
    Note(Format("{0} s pass", time.count()));
    // The time passes in one jump, and a running game sees it in a single frame.
    Clock::Pass(double(time.count()));
    if (_isRunning) PlayFrame();
}

void Driver::SetTimeZone(std::chrono::minutes offset) {
    const auto minutes = std::abs(offset.count());
    // The system counts westwards.
    setenv("TZ",
           Format("LOCAL{0}{1}:{2:00}", offset.count() > 0 ? "-" : "+", minutes / 60, minutes % 60).c_str(),
           1);
    // Makes the C library read TZ again.
    tzset();
}

void Driver::LoseFocus() {
    Note("Lose the focus");
    // Fingers still down are cancelled first, so that none stays pressed while the game is away.
    for (const Finger& finger : Touch::Fingers()) Touch::Cancel(finger.Id);
    Scenes::SetFocus(false);
    PlayFrame();
}

void Driver::GainFocus() {
    Note("Gain the focus");
    Scenes::SetFocus(true);
    PlayFrame();
}

void Driver::BreakStep(const std::string& name) {
    _stepsToBreak.push_back(name);
    // Breaking a step promises an error in the log: if the step never begins, Take reports it as
    // expected in vain.
    Complaints.Expect(ErrorOfBrokenStep(name));
}

} // namespace Tallow
